import { createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import type { AddressModel } from '@/core/records/address';

/** The addresses of the checkout in progress. */
export const [__addressesAtom, addressesReadAtom, addressesWriteAtom] = readWriteAtoms<AddressModel[] | null>(null);

/** Last saved as billing address in this run; it need not be saved again. */
export const [__lastUsedAddressAtom, lastUsedAddressReadAtom, lastUsedAddressWriteAtom] = readWriteAtoms<AddressModel | null>(null);
export const useGetLastUsedAddressAtom = createValueHook(lastUsedAddressReadAtom);
export const useSetLastUsedAddressAtom = createSetterHook(lastUsedAddressWriteAtom);

/** Confirmed for the current checkout. */
export const [__defaultAddressAtom, defaultAddressReadAtom, defaultAddressWriteAtom] = readWriteAtoms<AddressModel | null>(null);
export const useGetDefaultAddressAtom = createValueHook(defaultAddressReadAtom);
export const useSetDefaultAddressAtom = createSetterHook(defaultAddressWriteAtom);

/** They belong to the place that the app delivered to. */
export function forgetCheckoutAddresses(): void {
  store.set(lastUsedAddressWriteAtom, null);
  store.set(defaultAddressWriteAtom, null);
}

/** The saved address whose pin counts as cleared. */
export const [__addressWithGeolocationResetAtom, addressWithGeolocationResetReadAtom, addressWithGeolocationResetWriteAtom] =
  readWriteAtoms('');

/** Addresses whose pin was put right in this run. */
export const [__correctedAddressIdsAtom, correctedAddressIdsReadAtom, correctedAddressIdsWriteAtom] = readWriteAtoms<
  ReadonlySet<string>,
  { action: 'add' | 'clear'; addressId?: string }
>(new Set(), ({ action, addressId }, get, set, baseAtom) => {
  if (action === 'clear') set(baseAtom, new Set());
  else if (addressId) set(baseAtom, new Set([...get(baseAtom), addressId]));
});
