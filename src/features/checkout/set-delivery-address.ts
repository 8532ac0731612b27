import { store } from '@/core/atoms';
import { AddressError } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { selectedAddressReadAtom } from '@/state/addresses';
import { cartReadAtom } from '@/state/cart';
import { defaultAddressWriteAtom, lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { areSlotsLoaded } from '@/state/delivery-slots';

import { refetchAndCheckCart } from './cart-check';
import { getDeliverySlotsMutation } from './delivery-slots-mutation';
import { clearReview } from './review-check';
import { runAbortableWithLoader, type Run } from './run-abortable';
import { isCheckoutAddress, saveAddressMutation, type SavedAddress } from './save-address';

export type DeliveryAddressResult =
  | { status: 'success'; isAddressChanged: boolean }
  /** There is no delivery to select: continue with the review. */
  | { status: 'skip' }
  /** The cart can't be ordered. The reason was shown in a toast. */
  | { status: 'cartProblem' }
  /** An error message was shown, or the customer has left the screen. */
  | { status: 'error' };

async function executeSave(
  run: Run,
  address: AddressModel,
  isAddressChanged: boolean,
  previous?: SavedAddress,
): Promise<DeliveryAddressResult> {
  const [saveError, saved] = await to(run(saveAddressMutation, { address, config: { oldAddressSave: Boolean(address.isSavedAddress) } }));
  if (saveError) {
    showErrorToast({ error: saveError });
    return { status: 'error' };
  }
  const hasOnlyPlan = store.get(cartReadAtom)?.isVirtualProductOnlyPurchase;
  const hasLocationChanged = saved.hasLocationChanged || previous?.hasLocationChanged;
  if (hasLocationChanged && !hasOnlyPlan && !(await refetchAndCheckCart(run))) return { status: 'cartProblem' };

  const [slotError, slots] = await to(run(getDeliverySlotsMutation));
  if (slotError instanceof AddressError && !previous) {
    // The server has lost the address. Clear it here, too, or the next save would be skipped.
    store.set(lastUsedAddressWriteAtom, null);
    return executeSave(run, address, isAddressChanged, saved);
  }
  if (slotError) {
    showErrorToast({ error: slotError });
    return { status: 'error' };
  }
  store.set(defaultAddressWriteAtom, { ...address, entity_id: saved.address_id });
  if (!slots.skipDeliverySlot) return { status: 'success', isAddressChanged };
  clearReview();
  return { status: 'skip' };
}

/** Returns whether the server has this address for the order and its delivery slots were loaded today. */
export const isDeliveryAddressSet = (address: AddressModel): boolean => isCheckoutAddress(address) && areSlotsLoaded();

/** Sets the delivery address of the order: saves it, checks the cart if the delivery location has changed, and loads the delivery slots. */
export async function setDeliveryAddress(address: AddressModel, signal = new AbortController().signal): Promise<DeliveryAddressResult> {
  const isAddressChanged = store.get(selectedAddressReadAtom)?.id !== address.entity_id;
  const result = await runAbortableWithLoader(signal, (run) => executeSave(run, address, isAddressChanged));
  return result ?? { status: 'error' };
}
