/*
 * Lets the customer choose a delivery point by moving the map under a fixed pin. The outer
 * component turns the route params into an opening point and mounts the inner map, which holds the
 * `center` state. Drags go to the map interactions hook, and the place that it finds goes on to
 * the confirmation hook, which starts the delivery. The state of that lookup also decides which
 * card stands at the bottom: failed check, area not served, or address preview. If the device
 * location can't be used, a permission notice or a popup appears on top.
 */
import { CommonActions, useNavigation, usePreventRemove, useRoute, type NavigationAction, type RouteProp } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { LocationObstaclePopup } from '@/components/location-prompts/location-obstacle-popup';
import { NoLocationPermission } from '@/components/location-prompts/no-location-permission';
import { useLocateDevice } from '@/components/location-prompts/use-locate-device';
import { CheckFailedCard, NotServedCard } from '@/components/map-provider/bottom-card';
import { CentrePin } from '@/components/map-provider/centre-pin';
import { MapProviderFactory } from '@/components/map-provider/map-provider-factory';
import { showNonServiceable } from '@/components/state-routes';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { CURRENT_LOCATION_ID } from '@/core/constants';
import { logSentry } from '@/core/crash-log';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { ScreenSpacing, colors } from '@/design-system';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { useMapInteractions } from '@/features/location/map-interactions';
import type { MapCenter } from '@/features/location/map-provider-config';
import { nonServiceableLocationWriteAtom } from '@/features/location/location-state';
import { useSavedAddressById } from '@/state/addresses';

import { AddressPreview } from './address-preview';
import { SearchLink } from './search-link';
import { useConfirmLocation } from './use-confirm-location';

const SCREEN_NAME = 'DeliveryLocationMapScreen';
/**
 * Shared by the back guard, the search link and the change button, so that all three open the
 * address search in the same way.
 */
const SEARCH = { focusSearchInput: true, skipLocationAutoSelect: true };

const { map } = Analytics.onboarding;

type Navigation = NativeStackNavigationProp<RouteParams>;

/** While `isOn`, back navigation opens the address search, so that the customer can't skip the location that the home screen requires. */
function useLeaveGuard(navigation: Navigation, isOn: boolean): void {
  // The hook blocks the removal of the screen and hands over the blocked action. A back action is
  // swapped for a reset that leaves the search as the sole route, so there is no map to go back
  // to. Other actions, such as a replace, are dispatched again unchanged, which lets them through.
  usePreventRemove(isOn, ({ data }: { data: { action: NavigationAction } }) => {
    const isBack = data.action.type === 'GO_BACK' || data.action.type === 'POP';
    const toSearch = CommonActions.reset({ routes: [{ name: 'SelectAddressScreen', params: SEARCH }] });
    navigation.dispatch(isBack ? toSearch : data.action);
  });
}

/** Map on which the customer moves the pin to the delivery location and confirms it. */
export function DeliveryLocationMapScreen() {
  const navigation = useNavigation<Navigation>();
  const { params } = useRoute<RouteProp<RouteParams, 'DeliveryLocationMapScreen'>>();
  // A location needs an ID. Without one, the checkout would send it as a complete address, although it has no recipient.
  const { existingAddressId = '', unsyncedAddressId = CURRENT_LOCATION_ID, cameFromModal = false } = params ?? {};
  // Route params may be missing or not numeric: `Number(undefined)` is NaN, which becomes 0. A 0
  // in either coordinate counts as "no point given", so lat 12.9 without lng yields a null opening
  // point, and the map starts from the device location.
  const [lat, lng] = [Number(params?.lat) || 0, Number(params?.lng) || 0];
  useLeaveGuard(navigation, cameFromModal);

  const addressToEdit = useSavedAddressById(existingAddressId);
  const editedId = addressToEdit?.entity_id;
  // Depends on the ID and not on the address object, so a refreshed copy of the same address isn't
  // tracked as another view.
  useEffect(() => map.trackExistingAddressView(), [editedId]);

  // The key remounts the map for a new initial location, so that it doesn't use the data of the previous location.
  return (
    <PinMap
      key={[lat, lng, unsyncedAddressId].join()}
      openingPoint={lat && lng ? { lat, lng } : null}
      placeId={unsyncedAddressId}
      addressToEdit={addressToEdit}
    />
  );
}

interface PinMapProps {
  /**
   * Null if the route gave no usable coordinates. The device location is then requested instead.
   */
  openingPoint: MapCenter | null;
  placeId: string;
  addressToEdit: AddressModel | null;
}

function PinMap({ openingPoint, placeId, addressToEdit }: PinMapProps) {
  const navigation = useNavigation<Navigation>();

  // Takes the prop as its initial value only, which is why a new opening point needs a remount.
  // While it is null, neither the map nor the pin is rendered.
  const [center, setCenter] = useState(openingPoint);
  const point = useMapInteractions({ placeId, screenName: SCREEN_NAME });
  // This hook alone receives `setCenter`, so dragging doesn't write `center`. The position after a
  // drag is kept by `point`.
  const { locate, ...deviceLocation } = useLocateDevice(setCenter);
  // With reverse geocoding disabled there is no place to confirm yet. The bare coordinates are
  // passed instead, and the hook requests the details when the customer confirms.
  const { confirm, question, isPopupOpen, accept, reject } = useConfirmLocation({
    screenName: SCREEN_NAME,
    placeId,
    addressToEdit,
    place: point.reverseGeocodedData,
    pointWithoutDetails: point.isReverseGeocodeDisabled ? point.latestLatLng : undefined,
  });

  // Runs once per mount. A given point is looked up at once, since no drag has happened that could
  // trigger the lookup.
  useEffectOnce(() => {
    if (openingPoint) void point.fetchLocationDetails({ ...openingPoint, placeId });
    else void locate();
  });

  function handleMapDragEvent(moved: MapCenter): void {
    // The result of `onMapDrag` decides whether the movement is tracked as a drag, so not every
    // map event has to count.
    if (point.onMapDrag(moved)) map.trackMapDrag();
  }

  async function openSettings(): Promise<void> {
    // A failure to open the settings is only logged. The caller discards the promise, so a
    // rejection would otherwise go unhandled.
    const [error] = await to(deviceLocation.enableLocationPermissionFromSettings());
    if (error) logSentry({ message: `Cannot open the settings: ${error.message}`, level: 'info' });
  }

  function searchInstead(): void {
    // Replaces the map, so going back from the search doesn't return here. If the leave guard is
    // on, it intercepts this action first and then dispatches it again.
    navigation.replace('SelectAddressScreen', SEARCH);
    map.trackClickMapSearch();
  }

  function changeAddress(): void {
    // Navigates instead of replacing, so a newly opened search has this map beneath it.
    navigation.navigate('SelectAddressScreen', SEARCH);
    map.trackClickChangeButton();
  }

  function confirmNonServiceable(): void {
    map.trackConfirmNonServiceableLocation();
    // The same object is stored and passed to the next screen, so both work with the same place.
    // The fallback gives them a locality even if no place is known.
    const address = point.nonServiceablePlace ?? { locality: 'Unserviceable Area' };
    store.set(nonServiceableLocationWriteAtom, address);
    showNonServiceable(navigation, { address });
  }

  // The order of the cards matters: if the check failed, its card wins, even if `isNonServiceable`
  // is also set. During a check the preview gets no address, so the customer doesn't see the
  // previous address for the new pin position.
  const { hasReverseGeocodingFailed, isNonServiceable, checkingLocationServiceability } = point;
  return (
    <View style={styles.page} testID="deliveryLocationMap">
      {center && (
        <View style={StyleSheet.absoluteFill}>
          <MapProviderFactory center={center} onMapDrag={handleMapDragEvent} />
          <CentrePin isSavedAddress={Boolean(addressToEdit)} isTipShown={!hasReverseGeocodingFailed && !isNonServiceable} />
        </View>
      )}
      <SearchLink onPress={searchInstead} />

      {deviceLocation.isPermissionMissing && (
        <View style={styles.permission}>
          <NoLocationPermission onPress={() => void openSettings()} />
        </View>
      )}
      <View style={styles.bottom}>
        {hasReverseGeocodingFailed ? (
          <CheckFailedCard onRetry={point.retryReverseGeocoding} />
        ) : isNonServiceable ? (
          <NotServedCard onUseCurrentLocation={() => void locate()} onConfirm={confirmNonServiceable} />
        ) : (
          <AddressPreview
            addressData={checkingLocationServiceability ? undefined : point.reverseGeocodedData}
            addressToEdit={addressToEdit}
            isReverseGeocodeDisabled={point.isReverseGeocodeDisabled}
            checkingLocationServiceability={checkingLocationServiceability}
            canShowLocateMe={!deviceLocation.isPermissionMissing && !deviceLocation.isServiceOff}
            onConfirmLocationPress={() => void confirm()}
            setCurrentLocationOfUser={() => void locate()}
            onChangeAddressPress={changeAddress}
          />
        )}
      </View>

      <LocationObstaclePopup obstacle={deviceLocation.isServiceOff ? 'service' : null} onClose={deviceLocation.closeServicePopup} />
      <ConfirmationPopup
        visible={isPopupOpen}
        title="Confirm Address"
        message={question}
        okText={AppStrings.confirmation.YES}
        cancelText={AppStrings.confirmation.NO}
        onOkPress={() => void accept()}
        onClose={reject}
      />
    </View>
  );
}

/**
 * `box-none` lets touches beside the bottom card reach the map, while the card itself still reacts
 * to them.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background.light },
  permission: { position: 'absolute', bottom: '35%', left: ScreenSpacing.DEFAULT, right: ScreenSpacing.DEFAULT },
  bottom: { position: 'absolute', bottom: 0, left: 0, right: 0, pointerEvents: 'box-none' },
});
