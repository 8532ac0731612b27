import { store } from '@/core/atoms';
import type { ServiceablePlace } from '@/core/records/place';
import { toLocation } from '@/features/location/confirmed-place';
import { mapReverseGeocodeToAddress } from '@/state/address-model';
import { unsyncedAddressWriteAtom } from '@/state/addresses';

import { useDeliverByMap } from './use-deliver-by-map';

/** Sets a serviceable place as the delivery location. The app keeps the place until the customer saves it as an address. */
export function useDeliverToPlace() {
  const deliverTo = useDeliverByMap();
  return async (place: ServiceablePlace): Promise<void> => {
    await deliverTo({ address: mapReverseGeocodeToAddress(place), location: toLocation(place) });
    store.set(unsyncedAddressWriteAtom, place);
  };
}
