import { store } from '@/core/atoms';
import type { GeocodedLocation } from '@/core/records/location';
import { toLocation } from '@/features/location/geocoded-location';
import { mapReverseGeocodeToAddress } from '@/state/address-model';
import { unsyncedAddressWriteAtom } from '@/state/addresses';

import { useDeliverWithTracking } from './use-deliver-with-tracking';

/** Like useDeliverWithTracking(), but also stores the location on the device as an address that is not saved on the server yet. */
export function useDeliverToGeocodedLocation() {
  const deliverTo = useDeliverWithTracking();
  return async (place: GeocodedLocation): Promise<void> => {
    await deliverTo({ address: mapReverseGeocodeToAddress(place), location: toLocation(place) });
    store.set(unsyncedAddressWriteAtom, place);
  };
}
