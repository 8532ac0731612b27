import { store } from '@/core/atoms';
import type { GeocodedLocation } from '@/core/records/location';
import { toLocation } from '@/features/location/geocoded-location';
import { mapReverseGeocodeToAddress } from '@/state/address-model';
import { unsyncedAddressWriteAtom } from '@/state/addresses';

import { useDeliverWithTracking } from './use-deliver-with-tracking';

/** Sets a serviceable place as the delivery location. The app keeps the place until the customer saves it as an address. */
export function useDeliverToGeocodedLocation() {
  const deliverTo = useDeliverWithTracking();
  return async (place: GeocodedLocation): Promise<void> => {
    await deliverTo({ address: mapReverseGeocodeToAddress(place), location: toLocation(place) });
    store.set(unsyncedAddressWriteAtom, place);
  };
}
