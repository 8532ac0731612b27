import { store } from '@/core/atoms';
import { ServiceabilityCheckEvents } from '@/core/constants';
import type { AddressSearchResult, GeoPoint } from '@/core/records/location';
import { to, withTimeout } from '@/core/result';
import { nullSafeToString } from '@/core/texts';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { recentAddressWriteAtom } from '@/state/addresses';
import { runMutation, runQuietly } from '@/state/query-client';

import { checkServiceabilityMutation, getLocationDetailsMutation } from './location-api';

/** Time limit for the serviceability check of a search result. After that, the map opens without waiting for the check. */
const CHECK_TIMEOUT_MS = 10_000;

const pointOf = (place: Partial<AddressSearchResult> | undefined): GeoPoint => ({
  lat: nullSafeToString(place?.lat),
  lng: nullSafeToString(place?.lng),
});

/** Returns the coordinates of a search result. If it has none, fetches them. */
async function fetchCoordinates(result: AddressSearchResult, screenName: string): Promise<GeoPoint> {
  const point = pointOf(result);
  if ((point.lat && point.lng) || !result.placeId) return point;
  const details = await runMutation(getLocationDetailsMutation, { placeId: result.placeId, screenName });
  return pointOf(details.data);
}

/** Adds a search result to the recent search results if a store delivers to it. */
async function addToRecentIfServiceable(result: AddressSearchResult, point: GeoPoint, screenName: string): Promise<void> {
  const [, response] = await to(
    runQuietly(checkServiceabilityMutation, {
      ...point,
      serviceability_check_only: true,
      event: ServiceabilityCheckEvents.SERVICEABILITY_CHECK_ONLY,
      screenName,
    }),
  );
  if (response?.isServiceableLocation) store.set(recentAddressWriteAtom, result);
}

/**
 * Returns the coordinates of the selected search result. If there are none, shows an error and returns undefined. Adds a
 * serviceable result to the recent searches.
 */
export async function getCoordinatesOfSearchResult(result: AddressSearchResult, screenName: string): Promise<GeoPoint | undefined> {
  const [error, point] = await to(
    runWithLoader(async () => {
      const found = await fetchCoordinates(result, screenName);
      if (!found.lat || !found.lng) return undefined;
      await to(withTimeout(CHECK_TIMEOUT_MS, addToRecentIfServiceable(result, found, screenName)));
      return found;
    }),
  );
  if (!point) showErrorToast(error ? { error } : {});
  return point;
}
