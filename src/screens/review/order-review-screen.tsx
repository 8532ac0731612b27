import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { useLeaveWhenCartIsEmpty } from '@/components/checkout/use-leave-when-cart-is-empty';
import { DeliveryAddress } from '@/components/delivery/delivery-address';
import { DeliveryNotice } from '@/components/delivery/delivery-notice';
import { Divider } from '@/components/divider';
import { LoadingFailed } from '@/components/loading-failed';
import { SubscriptionCartItem } from '@/components/membership/subscription-cart-item';
import { openRoute } from '@/components/open-route';
import { NgeniusPayments } from '@/components/payments/ngenius-payments';
import { DescriptionSheet } from '@/components/product-description/description-sheet';
import { useProductDescriptionSheet } from '@/components/product-description/use-product-description-sheet';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { PaymentCodes } from '@/core/constants';
import { to } from '@/core/result';
import { BorderRadius, Button, ButtonSize, ButtonTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { showErrorToast, showInfoToast } from '@/design-system/toasts';
import { useMethodsForCart } from '@/features/checkout/cards-only-coupon';
import { useOrderReview, type PayableReview } from '@/features/checkout/order-review';
import type { ReviewProduct } from '@/features/checkout/order-review-model';
import { getPaymentChoice } from '@/features/checkout/payment-choice';
import { paymentMethodsOptions, useGePaymentMethodsQuery, type PaymentMethod } from '@/features/checkout/payment-methods';
import { getTotal } from '@/features/checkout/price-rows';
import { refreshReview, useReviewRestarts } from '@/features/checkout/review-check';
import { createShipmentGroup, type ShipmentGroups } from '@/features/checkout/shipment-groups';
import { useApplyKelcoinQuery, useStoreCredits } from '@/features/checkout/store-credit';
import { ORDER_HAS_CHANGED } from '@/features/payments/send-order';
import { otherWindows } from '@/platform/other-windows';
import { useOrderAddress } from '@/state/addresses';
import { useCurrency } from '@/state/app-init';
import { useCartData } from '@/state/cart';
import { giftChoiceWriteAtom, useIsGift } from '@/state/gift-choice';
import { planAddedFromSheetReadAtom, planAddedFromSheetWriteAtom } from '@/state/membership-sheet';
import { runWithBlockingLoader, waitUntilLinksCanOpen } from '@/state/payment-lock';
import { queryClient } from '@/state/query-client';
import { useShipment } from '@/state/shipments';

import { ApplyKelcoin, GiftRow, Heading, MiscItems, PaymentOption } from './choices';
import { CouponBlock } from './coupon-block';
import { orderExtras } from './order-extras';
import { OrderFailure } from './order-failure';
import { OrderReviewSkeleton } from './order-review-skeleton';
import { OrderSummary } from './order-summary';
import { PriceBreakup } from './price-breakup';
import { ReviewAdvert, ReviewMembership } from './review-membership';
import { usePlaceOrder } from './use-place-order';

const { ORDER_SUMMARY, PAYMENT, PLACE_ORDER, PROCEED_TO_PAY, PlEASE_CHOOSE_A_PAYMENT_METHOD } = AppStrings.orderReview;

/**
 * Returns the payment methods for this order and the selected one. The customer's selection is reset if the review restarts,
 * or if the customer changes whether the order is a gift.
 */
function usePaymentMethod() {
  const isGift = useIsGift();
  const methods = useGePaymentMethodsQuery({ isGiftOrder: isGift });
  const offered = useMethodsForCart(methods.data);
  const restarts = useReviewRestarts();
  const [choice, setChoice] = useState<{ code: string | null; restarts: number }>({ code: null, restarts });
  const select = (code: string | null) => setChoice({ code, restarts });
  const hasFailed = methods.isLoadingError && !methods.isFetching;

  /** Sets whether the order is a gift. Reverts the change if the payment methods for it can't be loaded. */
  async function setGift(isGiftOrder: boolean): Promise<void> {
    store.set(giftChoiceWriteAtom, isGiftOrder);
    const [error] = await to(runWithBlockingLoader(() => queryClient.fetchQuery({ ...paymentMethodsOptions(isGiftOrder), retry: false })));
    if (!error) return select(null);
    store.set(giftChoiceWriteAtom, !isGiftOrder);
    showErrorToast({ error });
  }

  return {
    offered,
    selected: getPaymentChoice(offered, choice.restarts === restarts ? choice.code : null),
    isGift,
    setGift,
    hasFailed,
    retry: methods.refetch,
    selectPaymentMethod: ({ code }: PaymentMethod) => select(code),
  };
}

/**
 * Returns whether any product is in no shipment, and therefore has no delivery slot. Ignores products that need no slot of their
 * own: membership plans, add-ons and free gifts.
 */
function hasProductWithoutSlot({ products, miscItems }: PayableReview, groups: ShipmentGroups): boolean {
  const shipped = Object.values(groups).flatMap(({ data }) => data);
  const isAddOn = ({ entity_id: id }: ReviewProduct) => miscItems.some(({ isAdded, productId }) => isAdded && productId === id);
  const isFree = ({ cart_subtotal: price }: ReviewProduct) => !/[1-9]/.test(price);
  const isExtra = (product: ReviewProduct) => product.entity_type === 'virtual' || isAddOn(product) || isFree(product);
  return products.some((product) => !shipped.includes(product) && !isExtra(product));
}

/**
 * Opens the cart if another device or browser tab has added products to an order that contained only a membership plan, or
 * has added or moved products to a shipment without a selected delivery.
 */
function useLeaveWithoutDelivery(review: PayableReview, groups: ShipmentGroups): void {
  const navigation = useNavigation();
  const hasOnlyPlan = review.isVirtualProductOnlyPurchase;
  const isSlotMissing = hasProductWithoutSlot(review, groups);
  // If products have no slot from the start, the order needs none.
  const [first] = useState({ hasOnlyPlan, isSlotMissing });
  const lacksDelivery = (isSlotMissing && !first.isSlotMissing) || (first.hasOnlyPlan && !hasOnlyPlan);
  useFocusEffect(
    useCallback(() => {
      if (!lacksDelivery) return;
      // Wait until a running payment has ended: the new products belong to the next order.
      void waitUntilLinksCanOpen().then(() => {
        if (!navigation.isFocused()) return;
        showErrorToast({ message: ORDER_HAS_CHANGED });
        openRoute(navigation, 'Cart');
      });
    }, [lacksDelivery, navigation]),
  );
}

interface PageProps {
  review: PayableReview;
  payment: ReturnType<typeof usePaymentMethod>;
  orderPlacement: ReturnType<typeof usePlaceOrder>;
}
function ReviewPage({ review, payment, orderPlacement }: PageProps) {
  const page = useRef<ScrollView>(null);
  const bottomInset = useBottomInset();
  const currency = useCurrency();
  const address = useOrderAddress();
  const shipments = useShipment();
  const wallet = useStoreCredits()?.kelcoin;
  const walletMessage = useStoreCredits()?.kelmeritMessage;
  const restarts = useReviewRestarts();
  const { offered, selected, isGift, setGift, hasFailed, retry, selectPaymentMethod } = payment;
  const { order, failure, closeFailure } = orderPlacement;
  const { descriptionData, openDescriptionSheet, closeDescriptionSheet } = useProductDescriptionSheet();
  const groups = useMemo(() => createShipmentGroup(review.products, shipments), [review.products, shipments]);

  const { isVirtualProductOnlyPurchase: hasOnlyPlan, products, miscItems } = review;
  useLeaveWithoutDelivery(review, groups);
  const canSelectMethod = offered.length > 1;
  const isOnline = !canSelectMethod || selected?.code === PaymentCodes.ONLINE;

  function place(): void {
    if (selected) return void order({ review, groups, method: selected, isGiftOrder: isGift });
    showInfoToast({ message: PlEASE_CHOOSE_A_PAYMENT_METHOD });
    page.current?.scrollToEnd();
  }

  return (
    <View style={styles.page}>
      {review.notice !== '' && (
        <View style={styles.section}>
          <DeliveryNotice isFloating notice={review.notice} />
        </View>
      )}
      <ScrollView
        ref={page}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingBottom: LARGE_BUTTON_HEIGHT + bottomInset + 32 }}
      >
        <ReviewAdvert review={review} />
        {address && !hasOnlyPlan && (
          <View style={styles.section}>
            <DeliveryAddress address={address} />
          </View>
        )}
        <Divider />
        <CouponBlock onRemove={orderExtras.removeCoupon} />
        <Divider />
        <View style={styles.section}>
          <Heading>{ORDER_SUMMARY}</Heading>
          <OrderSummary groups={groups} onProductPress={openDescriptionSheet} />
          <View style={styles.membership}>
            <SubscriptionCartItem hidePromotion hideDeleteButton={hasOnlyPlan} />
            <ReviewMembership review={review} />
          </View>
          <PriceBreakup key={restarts} reviewData={review} selectedPaymentMethod={selected} />
          {walletMessage ? <Text style={styles.walletMessage}>{walletMessage}</Text> : null}
        </View>
        <Divider />
        {!hasOnlyPlan && miscItems.map((item) => <MiscItems key={item.id} item={item} onToggle={orderExtras.toggleMiscItem} />)}
        <Divider />
        {wallet && Number(wallet.kelcoin_applicable) > 0 && (
          <>
            <ApplyKelcoin wallet={wallet} onApply={orderExtras.applyWallet} onRemove={orderExtras.removeWallet} />
            <Divider />
          </>
        )}
        {review.canGiftOrder && (
          <>
            <GiftRow label={review.giftOrderLabel} isGift={isGift} onChange={(isGiftOrder) => void setGift(isGiftOrder)} />
            <Divider />
          </>
        )}
        {hasFailed && (
          <View style={styles.section}>
            <LoadingFailed retry={retry} />
          </View>
        )}
        {canSelectMethod && (
          <View style={styles.section}>
            <Heading>{PAYMENT}</Heading>
            {offered.map((method) => (
              <PaymentOption key={method.code} method={method} isSelected={method.code === selected?.code} onSelect={selectPaymentMethod} />
            ))}
          </View>
        )}
        {review.sellerInfo !== '' && <Text style={styles.seller}>{review.sellerInfo}</Text>}
      </ScrollView>
      <View style={[styles.footer, { bottom: bottomInset }]}>
        <Button
          size={ButtonSize.LARGE}
          type={ButtonTypes.FILL}
          disableTextTransform
          leftText={`${products.length} ${products.length > 1 ? 'Items' : 'Item'} | ${currency}${getTotal(review, selected)}`}
          rightText={isOnline ? PROCEED_TO_PAY : PLACE_ORDER}
          onPress={place}
          testID="placeOrderButton"
        />
      </View>
      <OrderFailure failure={failure} onClose={closeFailure} />
      <NgeniusPayments />
      <DescriptionSheet descriptionData={descriptionData} onClose={closeDescriptionSheet} />
    </View>
  );
}

/** Last step of the checkout: the customer reviews the order and places it. */
export function OrderReviewScreen() {
  useLeaveWhenCartIsEmpty();
  useApplyKelcoinQuery();
  // Load the payment methods in parallel with the order, so that they are usually ready when the order appears.
  const payment = usePaymentMethod();
  // This hook also initialises the payment SDK. That takes time, so call the hook before the order has loaded.
  const orderPlacement = usePlaceOrder();
  const { review, hasFailed } = useOrderReview();
  const cart = useCartData();
  const restarts = useReviewRestarts();
  useEffect(() => otherWindows.onChange(() => void refreshReview()), []);
  useEffect(() => {
    if (!store.get(planAddedFromSheetReadAtom)) return;
    store.set(planAddedFromSheetWriteAtom, false);
    void runWithBlockingLoader(() => refreshReview({ withWallet: true }));
  }, []);
  useEffect(() => {
    // Placing the order empties the cart while this screen is still mounted below the success screen. Don't log a page view then.
    if (cart?.itemCount) AdjustAnalytics.trackReviewPageView({ cart, route: 'Review' });
  }, [cart, restarts]);

  if (review) return <ReviewPage review={review} payment={payment} orderPlacement={orderPlacement} />;
  if (hasFailed) {
    return (
      <View style={[styles.page, styles.section]}>
        <LoadingFailed retry={() => void runWithBlockingLoader(refreshReview)} />
      </View>
    );
  }
  return <OrderReviewSkeleton />;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  section: { padding: ScreenSpacing.DEFAULT },
  membership: { gap: 12, marginTop: 8 },
  walletMessage: {
    ...typography.title.semiBold,
    fontSize: 14,
    marginTop: 12,
    padding: 12,
    textAlign: 'center',
    color: colors.neutral.black,
    backgroundColor: colors.wallet.message,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.wallet.messageBorder,
    borderRadius: BorderRadius.SMALL,
  },
  seller: {
    ...typography.body.small,
    margin: ScreenSpacing.DEFAULT,
    padding: 12,
    color: colors.gray.medium,
    backgroundColor: colors.line.extraLight,
    borderRadius: BorderRadius.LARGE,
  },
  footer: { position: 'absolute', left: ScreenSpacing.DEFAULT, right: ScreenSpacing.DEFAULT },
});
