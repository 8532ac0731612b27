/*
 * Ties the delivery step of the checkout together. `useDeliveryChoice` holds the selected option
 * and slots, and `useContinue` takes that selection through its checks to the review. The cards
 * report taps back to these hooks, and the sheets and popups open from nullable or boolean state
 * kept here. The geolocation flag switches between two layouts: with it, the address is in the
 * footer and changes in a sheet on this screen; without it, the address is at the top and changes
 * on the `AddressList` route.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { Experiment } from '@/analytics/feature-flags';
import { AddressMap } from '@/components/checkout/address-map';
import { useLeaveWhenCartIsEmpty } from '@/components/checkout/use-leave-when-cart-is-empty';
import { DeliveryAddress } from '@/components/delivery/delivery-address';
import { DeliveryNotice } from '@/components/delivery/delivery-notice';
import { DescriptionSheet } from '@/components/product-description/description-sheet';
import { useProductDescriptionSheet } from '@/components/product-description/use-product-description-sheet';
import { AppStrings } from '@/core/app-strings';
import type { CartItemModel } from '@/core/records/cart';
import type { Id } from '@/core/records/server-values';
import type { StoreKey } from '@/core/records/slot';
import { Button, ButtonSize, ButtonTypes, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { InfoPopup } from '@/design-system/info-popup';
import { useOrderAddress } from '@/state/addresses';
import { useCartData, useIsVirtualProductOnlyPurchase } from '@/state/cart';
import { areSlotsLoaded, useDeliverySlotsMap, useGetDeliveryNoticeAtom } from '@/state/delivery-slots';
import { useIsGeolocationOnboardingActive } from '@/state/onboarding-config';

import { AddressChange } from './address-change';
import { DeliveryOptionsFooter } from './delivery-options-footer';
import { DeliveryProblem, useDeliveryProblem } from './delivery-problem';
import { DeliverySlotSheet } from './delivery-slot-sheet';
import { CommonCard, SplitCard, getTitle } from './option-cards';
import { ShipmentItemsPopup } from './shipment-items-popup';
import { useContinue } from './use-continue';
import { useDeliveryChoice } from './use-delivery-choice';
import { useSyncOrderAddress } from './use-sync-order-address';

/** Delay between closing the popup with all items of a shipment and opening the sheet with a product. */
const POPUP_FADE_MS = 100;

/** Lets the customer select the delivery address, the number of shipments and the delivery slots. */
export function DeliveryOptionsScreen() {
  useLeaveWhenCartIsEmpty();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const isGeolocation = useIsGeolocationOnboardingActive();
  const bottomInset = useBottomInset();
  const address = useOrderAddress();
  const notice = useGetDeliveryNoticeAtom();
  const problem = useDeliveryProblem();
  // `selection` collects the functions that read or change the choice, while the three named
  // values are what the cards and the slot sheet render.
  const { delivery, choice, offeredSlots, ...selection } = useDeliveryChoice();
  const { descriptionData, openDescriptionSheet, closeDescriptionSheet } = useProductDescriptionSheet();
  const [isSelectingAddress, setSelectingAddress] = useState(false);
  const [listedItems, setListedItems] = useState<readonly CartItemModel[] | null>(null);
  // The flag is true only while this screen is focused, the address sheet is closed and no
  // delivery problem exists.
  const syncAddress = useSyncOrderAddress(isFocused && !isSelectingAddress && !problem);
  // Stays 0 until the floating notice reports its first layout. The scroll content adds this
  // height to its bottom padding.
  const [noticeHeight, setNoticeHeight] = useState(0);
  const slots = useDeliverySlotsMap();
  const hasOnlyPlan = useIsVirtualProductOnlyPurchase();
  // True only for a loaded cart with no items. While the cart data is undefined, the comparison
  // gives false.
  const isOrdered = useCartData()?.itemCount === 0;
  // `slots` and `hasOnlyPlan` aren't read in the callback. They are dependencies so that a change
  // of either calls the tracking again.
  useEffect(() => {
    // Placing the order empties the cart while this screen is still mounted below the success screen. Don't log the experiment then.
    if (!problem && !isOrdered) Experiment.deliverySlotGrid.trackDeliverySlotGridExperiment();
  }, [problem, slots, hasOnlyPlan, isOrdered]);

  // Also handed to `useContinue`, so continuing without an address leads to the same place as
  // tapping the change button.
  function selectAddress(): void {
    if (isGeolocation) setSelectingAddress(true);
    else navigation.navigate('AddressList');
  }
  function changeAddress(): void {
    Analytics.onboarding.checkout.trackClickChangeAddress();
    // Only the option goes back to its default. The slots already selected stay in the stored
    // choice.
    selection.resetOption();
    selectAddress();
  }
  // Needs both forms of the selection: `choice` is what the customer sees in this render, and
  // `getChoice` gives what is left of it after the latest response. The hook compares them before
  // it saves anything.
  const { proceed, map, closeMap, rejection, closeRejection } = useContinue({
    choice,
    getChoice: selection.getChoice,
    syncAddress,
    selectAddress,
  });
  function openFromList(productId: Id): void {
    // Clearing the items closes the popup. The timer keeps the product id from the tap, so it
    // doesn't depend on the list still being there.
    setListedItems(null);
    setTimeout(() => openDescriptionSheet(productId), POPUP_FADE_MS);
  }

  /** Opens the slot sheet. Refetches the slots first if they are missing or outdated. */
  async function openSlotSheet(stores: readonly StoreKey[]): Promise<void> {
    // With loaded slots, `||` skips the request and the sheet opens at once. Otherwise it opens
    // only if `syncAddress` resolves to true, and a false result leaves it closed.
    // `showDeliverySlots` reads the store itself, so it finds the slots fetched a moment ago
    // although this function belongs to an earlier render.
    if (areSlotsLoaded() || (await syncAddress())) selection.showDeliverySlots(stores);
  }

  // Empty if there is nothing to announce, and then no heading is rendered.
  const title = getTitle(delivery, choice);
  // Both cards get the same props and return null if their option doesn't exist, so the screen can
  // show either card or both without a condition here.
  const cards = {
    delivery,
    choice,
    onDeliveryOptionPress: selection.selectOption,
    onSlotPress: (stores: readonly StoreKey[]) => void openSlotSheet(stores),
    onShowAll: setListedItems,
    onProductPress: openDescriptionSheet,
  };
  // Without geolocation, the footer floats over the scroll content, so the bottom padding must
  // cover it or the last card would stay hidden behind the button. With an inset of 34 and a
  // notice 40 high, the padding is 74 plus two button heights. The problem popup gets null while
  // another screen has the focus, so it doesn't appear above that screen.
  return (
    <View style={styles.page}>
      <ScrollView
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, !isGeolocation && { paddingBottom: bottomInset + 2 * LARGE_BUTTON_HEIGHT + noticeHeight }]}
      >
        {!isGeolocation && address && <DeliveryAddress address={address} onChangePress={changeAddress} />}
        {isGeolocation && notice && <DeliveryNotice notice={notice} />}
        {title !== '' && <Text style={styles.title}>{title}</Text>}
        <CommonCard {...cards} />
        <SplitCard {...cards} />
      </ScrollView>
      {isGeolocation ? (
        <DeliveryOptionsFooter address={address} onChangePress={changeAddress} onContinuePress={() => void proceed()} />
      ) : (
        <View style={[styles.footer, { bottom: bottomInset + ScreenSpacing.DEFAULT }]}>
          {notice && (
            <DeliveryNotice isFloating notice={notice} onLayout={({ nativeEvent }) => setNoticeHeight(nativeEvent.layout.height)} />
          )}
          <Button
            size={ButtonSize.LARGE}
            type={ButtonTypes.FILL}
            title={AppStrings.deliveryOption.CONTINUE}
            onPress={() => void proceed()}
            testID="proceedToReviewButton"
          />
        </View>
      )}
      <DeliverySlotSheet
        slots={offeredSlots?.sections ?? null}
        selectedSlot={offeredSlots?.selected}
        onSelectSlot={selection.selectDeliverySlot}
        onClose={selection.closeDeliverySlotSheet}
      />
      <AddressChange isOpen={isSelectingAddress} setOpen={setSelectingAddress} selectedAddressId={address?.entity_id} />
      <ShipmentItemsPopup items={listedItems} onProductPress={openFromList} onClose={() => setListedItems(null)} />
      <DescriptionSheet descriptionData={descriptionData} onClose={closeDescriptionSheet} />
      {map && <AddressMap {...map} screenName="DeliveryOptionsScreen" onClose={(pin) => void closeMap(pin)} />}
      <InfoPopup
        visible={rejection !== null}
        title={AppStrings.cart.CHECKOUT}
        body={rejection}
        okText={AppStrings.deliveryOption.CONTINUE}
        closePopup={() => void closeRejection()}
      />
      <DeliveryProblem problem={isFocused ? problem : null} />
    </View>
  );
}

/**
 * The absolute position takes `footer` out of the layout, which is why the scroll content has to
 * reserve room for it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { padding: ScreenSpacing.DEFAULT },
  title: { ...typography.body.default, marginTop: 32, fontWeight: FontWeights.BOLD },
  footer: { position: 'absolute', left: ScreenSpacing.DEFAULT, right: ScreenSpacing.DEFAULT, gap: 16 },
});
