import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import type { PickedResult } from '@/components/address-search/search-results';
import { store } from '@/core/cells';
import { ServiceabilityCheckEvents } from '@/core/constants';
import type { AddressSearchResult, GeoPoint } from '@/core/records/place';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { generateRandomString, nullSafeToString } from '@/core/texts';
import { useLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { locationDetailsLookup, serviceabilityCheck } from '@/features/location/location-api';
import { inGoodTime } from '@/features/location/patience';
import { recentAddressWriteAtom } from '@/state/addresses';
import { runMutation } from '@/state/query-client';

import { SCREEN_NAME } from './screen-name';

const pointOf = (place: Partial<AddressSearchResult> | undefined): GeoPoint => ({
  lat: nullSafeToString(place?.lat),
  lng: nullSafeToString(place?.lng),
});

async function findPoint(result: AddressSearchResult): Promise<GeoPoint> {
  const point = pointOf(result);
  if ((point.lat && point.lng) || !result.placeId) return point;
  const details = await inGoodTime(runMutation(locationDetailsLookup, { placeId: result.placeId, screenName: SCREEN_NAME }));
  return pointOf(details.data);
}

/** Only places that are served are worth finding again. */
async function rememberIfServed(result: AddressSearchResult, point: GeoPoint): Promise<void> {
  const [, answer] = await to(
    runMutation(serviceabilityCheck, {
      ...point,
      serviceability_check_only: true,
      event: ServiceabilityCheckEvents.SERVICEABILITY_CHECK_ONLY,
      screenName: SCREEN_NAME,
    }),
  );
  if (answer?.isServiceableLocation) store.set(recentAddressWriteAtom, result);
}

/** A found place is shown on the map, where the shopper confirms it. */
export function useOnSelectAddressSearchResult() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const { showLoader, hideLoader } = useLoader();

  return async ({ searchResult }: PickedResult): Promise<void> => {
    showLoader();
    const [error, point] = await to(findPoint(searchResult));
    if (error || !point.lat || !point.lng) {
      hideLoader();
      showErrorToast(error ? { error } : {});
      return;
    }

    void rememberIfServed(searchResult, point);
    const unsyncedAddressId = searchResult.placeId || generateRandomString(8);
    if (navigation.isFocused()) navigation.navigate('DeliveryLocationMapScreen', { ...point, unsyncedAddressId });
    hideLoader();
  };
}
