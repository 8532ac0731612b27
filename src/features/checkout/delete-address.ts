import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import { showErrorToast, showInfoToast } from '@/design-system/toasts';
import { deleteAddress, getAddressesMutation, removeUnsyncedAddressWriteAtom } from '@/state/addresses';
import { defaultAddressReadAtom, lastUsedAddressReadAtom, lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { runMutation, runQuietly } from '@/state/query-client';

export const deleteAddressApi = ({ addressId }: { addressId: string }) =>
  Api.post({ baseURL: apiEndpoints.getCustomerUrl(), endpoint: '/deleteAddress', postData: { addressid: addressId } });

function removeFromDevice(id: string): void {
  deleteAddress(id);
  store.set(removeUnsyncedAddressWriteAtom, id);
  if (store.get(lastUsedAddressReadAtom)?.entity_id === id) store.set(lastUsedAddressWriteAtom, null);
}

/**
 * Deletes an address on the server, then refetches the address list. After a failed request, the address still counts as
 * deleted if it is missing from that list.
 */
const deleteAddressMutation = mutationOptions({
  async mutationFn({ addressId }: { addressId: string }): Promise<void> {
    const [error] = await to(deleteAddressApi({ addressId }));
    const [, remaining] = await to(runQuietly(getAddressesMutation));
    if (error && (!remaining || remaining.some(({ entity_id }) => entity_id === addressId))) throw error;
    removeFromDevice(addressId);
  },
});
export const useDeleteAddressMutation = () => useMutation(deleteAddressMutation);

/** Returns whether the address is only stored on the device, not on the server. */
export const isOnlyOnDevice = ({ placeId, isSavedAddress }: AddressModel): boolean => Boolean(placeId) && !isSavedAddress;

/** Returns true and shows a message if the current order uses the address. Such an address must not be deleted. */
export function showErrorIfInUse(address: AddressModel): boolean {
  if (store.get(defaultAddressReadAtom)?.entity_id !== address.entity_id) return false;
  showErrorToast({ message: AppStrings.address.CAN_NOT_DELETE });
  return true;
}

/** Deletes an address and shows the result in a toast. */
export async function removeAddress(address: AddressModel): Promise<void> {
  if (showErrorIfInUse(address)) return;
  const [error] = isOnlyOnDevice(address)
    ? [removeFromDevice(address.entity_id)]
    : await to(runMutation(deleteAddressMutation, { addressId: address.entity_id }));
  if (error) showErrorToast({});
  else showInfoToast({ message: 'Address Removed' });
}
