import { store } from '@/core/atoms';
import type { ServiceablePlace } from '@/core/records/place';
import { toLocation } from '@/features/location/confirmed-place';
import { mapReverseGeocodeToAddress } from '@/state/address-model';
import { unsyncedAddressWriteAtom } from '@/state/addresses';

import { useDeliverByMap } from './use-deliver-by-map';

/** Delivers to a found place, and keeps it among the addresses until it is saved. */
export function useDeliverToPlace() {
  const deliverTo = useDeliverByMap();
  return async (place: ServiceablePlace): Promise<void> => {
    await deliverTo({ address: mapReverseGeocodeToAddress(place), location: toLocation(place) });
    store.set(unsyncedAddressWriteAtom, place);
  };
}
