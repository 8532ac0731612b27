import { createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import type { AddressModel } from '@/core/records/address';

/** The customer's addresses in the current checkout. */
export const [__addressesAtom, addressesReadAtom, addressesWriteAtom] = readWriteAtoms<AddressModel[] | null>(null);

/** The address that was last saved for the order. `isCheckoutAddress()` checks whether the server still uses it. */
export const [__lastUsedAddressAtom, lastUsedAddressReadAtom, lastUsedAddressWriteAtom] = readWriteAtoms<AddressModel | null>(null);
export const useGetLastUsedAddressAtom = createValueHook(lastUsedAddressReadAtom);
export const useSetLastUsedAddressAtom = createSetterHook(lastUsedAddressWriteAtom);

/** The address that is selected in the checkout, by the customer or automatically. */
export const [__defaultAddressAtom, defaultAddressReadAtom, defaultAddressWriteAtom] = readWriteAtoms<AddressModel | null>(null);
export const useGetDefaultAddressAtom = createValueHook(defaultAddressReadAtom);
export const useSetDefaultAddressAtom = createSetterHook(defaultAddressWriteAtom);

/** Clears the last saved and the selected address of the checkout, which belong to the previous delivery location. */
export function clearCheckoutAddresses(): void {
  store.set(lastUsedAddressWriteAtom, null);
  store.set(defaultAddressWriteAtom, null);
}

/**
 * ID of a saved address with a wrong map pin. `useGetAddressesQuery` returns the address without this pin until the customer
 * confirms a location on the map.
 */
export const [__addressWithGeolocationResetAtom, addressWithGeolocationResetReadAtom, addressWithGeolocationResetWriteAtom] =
  readWriteAtoms('');

/** IDs of the addresses whose map pin was corrected since the launch. */
export const [__correctedAddressIdsAtom, correctedAddressIdsReadAtom, correctedAddressIdsWriteAtom] = readWriteAtoms<
  ReadonlySet<string>,
  { action: 'add' | 'clear'; addressId?: string }
>(new Set(), ({ action, addressId }, get, set, baseAtom) => {
  if (action === 'clear') set(baseAtom, new Set());
  else if (addressId) set(baseAtom, new Set([...get(baseAtom), addressId]));
});
