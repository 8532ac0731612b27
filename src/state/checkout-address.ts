import { cellFamily, reading, store, writing } from '@/core/cells';
import type { AddressModel } from '@/core/records/address';

/** The addresses of the checkout in progress. */
export const [__addressesAtom, addressesReadAtom, addressesWriteAtom] = cellFamily<AddressModel[] | null>(null);

/** Last saved as billing address in this run; it need not be saved again. */
export const [__lastUsedAddressAtom, lastUsedAddressReadAtom, lastUsedAddressWriteAtom] = cellFamily<AddressModel | null>(null);
export const useGetLastUsedAddressAtom = reading(lastUsedAddressReadAtom);
export const useSetLastUsedAddressAtom = writing(lastUsedAddressWriteAtom);

/** Confirmed for the current checkout. */
export const [__defaultAddressAtom, defaultAddressReadAtom, defaultAddressWriteAtom] = cellFamily<AddressModel | null>(null);
export const useGetDefaultAddressAtom = reading(defaultAddressReadAtom);
export const useSetDefaultAddressAtom = writing(defaultAddressWriteAtom);

/** They belong to the place that the app delivered to. */
export function forgetCheckoutAddresses(): void {
  store.set(lastUsedAddressWriteAtom, null);
  store.set(defaultAddressWriteAtom, null);
}

/** The saved address whose pin counts as cleared. */
export const [__addressWithGeolocationResetAtom, addressWithGeolocationResetReadAtom, addressWithGeolocationResetWriteAtom] =
  cellFamily('');

/** Addresses whose pin was put right in this run. */
export const [__correctedAddressIdsAtom, correctedAddressIdsReadAtom, correctedAddressIdsWriteAtom] = cellFamily<
  ReadonlySet<string>,
  { action: 'add' | 'clear'; addressId?: string }
>(new Set(), ({ action, addressId }, get, set, cell) => {
  if (action === 'clear') set(cell, new Set());
  else if (addressId) set(cell, new Set([...get(cell), addressId]));
});
