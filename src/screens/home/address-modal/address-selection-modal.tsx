import { StackActions, useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { memo, useEffect, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { SavedAddressItem } from '@/components/address-search/saved-address-item';
import { UseCurrentLocationButton } from '@/components/address-search/use-current-location-button';
import { useDeliverToCurrentLocation } from '@/components/address-search/use-deliver-to-current-location';
import { useOnSelectSavedAddress } from '@/components/address-search/use-on-select-saved-address';
import { AppStrings } from '@/core/app-strings';
import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { CENTROID_LOCATION_ID } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { nullSafeToString } from '@/core/texts';
import { BorderRadius, CustomIconNames, FontWeights, Icon, ScreenSpacing, Spinner, Text, colors, typography } from '@/design-system';
import { BACKDROP_COLOR } from '@/design-system/backdrop';
import { useBottomInset } from '@/design-system/bottom-inset';
import { FullScreenLoader } from '@/design-system/full-screen-loader';
import { runWithLoader } from '@/design-system/loader';
import { Modal } from '@/design-system/modal';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { getCentroidMutation } from '@/features/location/location-api';
import { useGetAddressesQuery, useSavedAddresses, useSelectedAddress } from '@/state/addresses';
import { useIsLoggedIn } from '@/state/customer';
import { useCityAlias, useIsGCC, useLocality, usePincode, useSubcity } from '@/state/location-info';
import { canShowAddressModalWriteAtom, disableAddressModalWriteAtom } from '@/state/onboarding-config';
import { runMutation } from '@/state/query-client';

import { GrantLocationPermission } from './grant-location-permission';
import { useIsAddressModalOpen } from './use-is-address-modal-open';

const screenName = 'AddressSelectionModal';
const MAX_SHOWN_ADDRESSES = 2;
const events = Analytics.onboarding.addressBottomSheet;
const texts = AppStrings.selectAddress;

/** Keeps the modal closed until the next launch. */
const keepModalClosed = () => store.set(disableAddressModalWriteAtom, true);

function SearchRow({ onPress }: { onPress: () => void }) {
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={styles.search} testID="searchLocation">
      <Icon name="search" size={20} color={colors.gray.dark} />
      <Text style={styles.searchText}>{texts.SEARCH_FOR_LOCATION}</Text>
    </Pressable>
  );
}

interface AddressChoiceProps {
  addresses: AddressModel[];
  onSearch: () => void;
}

function SavedAddressChoice({ addresses, onSearch }: AddressChoiceProps) {
  const selectAddress = useOnSelectSavedAddress();
  function select(address: AddressModel): void {
    events.trackAddressSelect();
    store.set(canShowAddressModalWriteAtom, false);
    keepModalClosed();
    void selectAddress(address, true);
  }
  function viewAll(): void {
    events.trackClickViewAllButton();
    onSearch();
  }
  return (
    <>
      <View style={styles.titleRow}>
        <Text accessibilityRole="header" style={styles.title}>
          {texts.SELECT_DELIVERY_ADDRESS}
        </Text>
        {addresses.length > MAX_SHOWN_ADDRESSES && (
          <Pressable accessibilityRole="button" onPress={viewAll} style={styles.viewAll} testID="viewAllAddresses">
            <Text style={styles.viewAllText}>{AppStrings.home.VIEW_ALL}</Text>
            <Icon name="chevron-forward-circle" size={18} color={colors.accent.primary} />
          </Pressable>
        )}
      </View>
      {addresses.slice(0, MAX_SHOWN_ADDRESSES).map((address) => (
        <Pressable
          key={address.entity_id}
          accessibilityRole="button"
          onPress={() => select(address)}
          style={styles.choice}
          testID="selectAddress"
        >
          <SavedAddressItem hideSelectedLabel address={address} />
        </Pressable>
      ))}
    </>
  );
}

/** Shows the current delivery area. A tap opens the map, at the centre of the area if the server knows it. */
function CurrentArea() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const isGCC = useIsGCC();
  const [subcity, pincode, city, locality] = [useSubcity(), usePincode(), useCityAlias(), useLocality()];
  const heading = (isGCC ? subcity : pincode) || city;

  async function openMap(): Promise<void> {
    const request = { locality, city: isGCC ? subcity : city, pincode, cc: getAppInfo()?.country ?? '', screenName };
    const [, response] = await to(runWithLoader(() => runMutation(getCentroidMutation, request)));
    const point = response?.data && {
      lat: nullSafeToString(response.data.lat),
      lng: nullSafeToString(response.data.lng),
      unsyncedAddressId: CENTROID_LOCATION_ID,
    };
    keepModalClosed();
    navigation.navigate('DeliveryLocationMapScreen', { ...point, cameFromModal: true });
  }
  return (
    <Pressable accessibilityRole="button" onPress={() => void openMap()} style={styles.choice} testID="currentArea">
      <Icon name={CustomIconNames.LOCATION} size={24} />
      <View style={styles.area}>
        {heading ? (
          <Text numberOfLines={1} style={styles.heading}>
            {heading}
          </Text>
        ) : null}
        {locality ? (
          <Text numberOfLines={2} style={styles.text}>
            {locality}
          </Text>
        ) : null}
      </View>
    </Pressable>
  );
}

/** Returns true if there is no saved address and none is loading. The modal then requests the device location without a tap. */
function useHasNoAddress(addresses: AddressModel[]): boolean {
  const isLoggedIn = useIsLoggedIn();
  const { isPending, isFetching } = useGetAddressesQuery();
  return !addresses.length && !isFetching && (!isLoggedIn || !isPending);
}

function AddressModalContent() {
  const navigation = useNavigation();
  const addresses = useSavedAddresses();
  const address = useSelectedAddress();
  const { isFetching } = useGetAddressesQuery();
  const paddingBottom = useBottomInset();
  const { deliverToCurrentLocation, popup } = useDeliverToCurrentLocation({ screenName, mapParams: { cameFromModal: true } });
  const hasNoAddress = useHasNoAddress(addresses);
  useEffectOnce(() => events.trackViewBottomSheet({ address: addresses.length ? (address ?? undefined) : null }));

  async function selectCurrentLocation(): Promise<void> {
    events.trackClickUseCurrentLocation();
    if (await deliverToCurrentLocation()) keepModalClosed();
  }
  const hasDetected = useRef(false);
  useEffect(() => {
    if (!hasNoAddress || hasDetected.current) return;
    hasDetected.current = true;
    void selectCurrentLocation();
  });

  function goToAddressSearchScreen(): void {
    keepModalClosed();
    const params = { focusSearchInput: true, skipLocationAutoSelect: true };
    navigation.dispatch(StackActions.replace('SelectAddressScreen', params));
  }
  function search(): void {
    events.trackClickSearchButton();
    goToAddressSearchScreen();
  }

  return (
    <Modal visible transparent animationType="slide">
      <View style={styles.backdrop} testID="closeBackdrop">
        <View style={[styles.sheet, { paddingBottom }]} testID="addressModal">
          <GrantLocationPermission />
          {isFetching ? (
            <View style={styles.loading}>
              <Spinner />
            </View>
          ) : (
            <>
              {addresses.length ? (
                <SavedAddressChoice addresses={addresses} onSearch={goToAddressSearchScreen} />
              ) : (
                <>
                  <Text accessibilityRole="header" style={styles.title}>
                    {texts.SELECT_DELIVERY_ADDRESS}
                  </Text>
                  <CurrentArea />
                  <UseCurrentLocationButton
                    showWithBorder
                    accentColor={colors.accent.primary}
                    onPress={() => void selectCurrentLocation()}
                  />
                </>
              )}
              <SearchRow onPress={search} />
            </>
          )}
        </View>
      </View>
      {popup}
      <FullScreenLoader />
    </Modal>
  );
}

/** Modal that asks for the exact delivery address, at most once per launch. The customer can't dismiss it. */
export const AddressSelectionModal = memo(function AddressSelectionModal() {
  return useIsAddressModalOpen() ? <AddressModalContent /> : null;
});

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end', backgroundColor: BACKDROP_COLOR },
  sheet: {
    gap: 12,
    paddingTop: 20,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    borderTopLeftRadius: 10,
    borderTopRightRadius: 10,
    backgroundColor: colors.neutral.white,
  },
  loading: { minHeight: 120, justifyContent: 'center' },
  titleRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...typography.title.bold, color: colors.neutral.black },
  viewAll: { minHeight: 44, marginVertical: -12, flexDirection: 'row', alignItems: 'center', gap: 4 },
  viewAllText: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.accent.primary },
  choice: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  area: { flex: 1 },
  heading: { ...typography.subtitle.default, color: colors.neutral.black },
  text: { ...typography.body.small, color: colors.gray.dark },
  search: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    borderRadius: BorderRadius.LARGE,
  },
  searchText: { ...typography.body.default, color: colors.gray.dark },
});
