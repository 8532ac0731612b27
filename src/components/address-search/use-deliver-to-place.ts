import { store } from '@/core/cells';
import type { ServiceablePlace } from '@/core/records/place';
import { toLocation } from '@/features/location/confirmed-place';
import { mapReverseGeocodeToAddress } from '@/state/address-model';
import { unsyncedAddressWriteAtom } from '@/state/addresses';

import { useDeliverTo } from './use-deliver-to';

/** Delivers to a found place, and keeps it among the addresses until it is saved. */
export function useDeliverToPlace() {
  const deliverTo = useDeliverTo();
  return async (place: ServiceablePlace): Promise<void> => {
    await deliverTo({ address: mapReverseGeocodeToAddress(place), location: toLocation(place) });
    store.set(unsyncedAddressWriteAtom, place);
  };
}
