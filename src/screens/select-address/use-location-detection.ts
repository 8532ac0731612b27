import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { useDeliverWithTracking } from '@/components/address-search/use-deliver-with-tracking';
import { useDeliverToGeocodedLocation } from '@/components/address-search/use-deliver-to-geocoded-location';
import { showNonServiceable } from '@/components/state-routes';
import { appData } from '@/core/app-data';
import { store } from '@/core/atoms';
import { CURRENT_LOCATION_ID, ServiceabilityCheckEvents } from '@/core/constants';
import type { GeoPoint, GeocodedLocation } from '@/core/records/location';
import { to, withTimeout } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { nullSafeToString } from '@/core/texts';
import { runWithLoader } from '@/design-system/loader';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { checkServiceabilityMutation } from '@/features/location/location-api';
import { nonServiceableLocationWriteAtom } from '@/features/location/location-state';
import { getCurrentLocation } from '@/features/location/position';
import { getLocationOfSavedAddress } from '@/features/location/saved-address-location';
import { getAddressesMutation } from '@/state/addresses';
import { useIsLoggedIn } from '@/state/customer';
import { runQuietly } from '@/state/query-client';

import { SCREEN_NAME } from './screen-name';

const events = Analytics.onboarding.addressAutoComplete;

const TIMEOUT_MS = 10_000;
/** Limits the wait for requests that the app sends on its own, so that the customer can soon search. */
const withRequestTimeout = <Response>(work: Promise<Response>): Promise<Response> => withTimeout(TIMEOUT_MS, work);

/**
 * Finds a delivery location for customers who have none yet, so that they don't have to search: the nearest saved address if
 * they are signed in, or else the device location. If no location is found, the search field gets the focus.
 */
export function useLocationDetection(isEnabled: boolean) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const deliverTo = useDeliverWithTracking();
  const deliverToPlace = useDeliverToGeocodedLocation();
  const isLoggedIn = useIsLoggedIn();
  const [isLoading, setLoading] = useState(isEnabled);
  const [mustSearch, setMustSearch] = useState(false);

  async function deliverToNearestAddress(geolocation: GeoPoint): Promise<boolean> {
    const [, addresses] = await to(withRequestTimeout(runQuietly(getAddressesMutation, { geolocation })));
    if (addresses) appData.setIsAddressFetchedDuringOnboarding();
    const address = addresses?.find(({ isNearest }) => isNearest);
    if (!address) return false;
    await deliverTo({ address, location: getLocationOfSavedAddress(address) });
    events.trackAutoSelectNearestAddress();
    return true;
  }

  function showNonServiceablePlace(address: GeocodedLocation): void {
    store.set(nonServiceableLocationWriteAtom, address);
    showNonServiceable(navigation, { address });
    const { country_id: country = '', city, locality } = address;
    events.trackAutoDetectLocationNotServiceable({
      country,
      city,
      locality,
      pincode: nullSafeToString(address.pincode),
      lat: nullSafeToString(address.lat),
      lng: nullSafeToString(address.lng),
    });
  }

  /** Resolves to false or rejects if no location was found. The customer then has to search. */
  async function detect(): Promise<boolean> {
    const position = await getCurrentLocation({
      onRequestPermission: () => events.trackRequestPermission(),
      onGrantPermission: () => events.trackPermissionGrant(),
      onRejectPermission: () => events.trackPermissionDeny(),
    });
    const point = { lat: nullSafeToString(position.coords.latitude), lng: nullSafeToString(position.coords.longitude) };
    if (!point.lat || !point.lng) return false;
    if (isLoggedIn && (await deliverToNearestAddress(point))) return true;

    const response = await withRequestTimeout(
      runQuietly(checkServiceabilityMutation, {
        ...point,
        event: ServiceabilityCheckEvents.CURRENT_LOCATION,
        screenName: SCREEN_NAME,
      }),
    );
    if (!response.data) return false;
    const place = { ...response.data, placeId: CURRENT_LOCATION_ID };
    if (response.isServiceableLocation === false) {
      showNonServiceablePlace(place);
      return true;
    }
    events.trackAutoSelectServiceableLocation();
    if (response.canRedirectToHome) {
      await deliverToPlace(place);
    } else {
      const [lat, lng] = [nullSafeToString(place.lat), nullSafeToString(place.lng)];
      navigation.replace('DeliveryLocationMapScreen', { lat, lng, unsyncedAddressId: CURRENT_LOCATION_ID });
    }
    return true;
  }

  useEffectOnce(() => {
    if (!isEnabled) return;
    void to(runWithLoader(detect)).then(([, hasOpenedScreen]) => {
      setLoading(false);
      setMustSearch(!hasOpenedScreen);
    });
  });

  return { isLoading, mustSearch };
}
