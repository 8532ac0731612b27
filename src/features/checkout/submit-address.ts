import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import { isUnanswered } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { quietCartSync } from '@/features/cart/cart-api';
import { savedAddressesSync } from '@/state/addresses';
import { runMutation } from '@/state/query-client';
import { isEmptied } from '@/state/unanswered-order';

import { canCartBeOrdered } from './cart-check';
import { saveAddress, type SaveConfig, type SavedAddress } from './save-address';

const LINES = ['firstname', 'flat_no', 'block_name', 'street1', 'street2', 'street3', 'street4', 'postcode'] as const;
const isSame = (one: AddressModel, other: AddressModel): boolean => LINES.every((field) => (one[field] || '') === (other[field] || ''));

/** The new address that was sent last. Sent again, after a lost answer or a way back, it would stand in the book twice. */
let lastSent: AddressModel | null = null;

async function addOnce(address: AddressModel, config: SaveConfig): Promise<SavedAddress> {
  if (lastSent && isSame(lastSent, address)) {
    // Until the saved addresses can be read nobody knows, so the next press asks again.
    const saved = await runMutation(savedAddressesSync, undefined);
    const known = saved.find((each) => isSame(each, address));
    if (known) {
      const change = { ...config, newAddress: false, saveInAddressBook: false, oldAddressSave: true };
      return runMutation(saveAddress, { address: { ...address, entity_id: known.entity_id }, config: change, isAddressUpdate: true });
    }
  }
  const [error, saved] = await to(runMutation(saveAddress, { address, config, isAddressUpdate: true }));
  lastSent = error && !isUnanswered(error) ? null : address;
  if (error) throw error;
  return saved;
}

type SubmittedAddress =
  | { status: 'saved'; addressId: string }
  /** The shopper has read why, and finds the cart as it is. */
  | { status: 'cartProblem' }
  /** The shopper has read why; nothing that was typed is lost. */
  | { status: 'failed' };

/** Saves an address as it was typed, and sees to it that the cart can come there. */
export async function submitAddress(address: AddressModel, config: SaveConfig): Promise<SubmittedAddress> {
  const [error, saved] = await to(config.newAddress ? addOnce(address, config) : runMutation(saveAddress, { address, config, isAddressUpdate: true }));
  if (!error) {
    // The door was marked under the id that the phone had made up.
    if (appData.checkAddressIdForRecentlyShownMap(address.entity_id)) appData.setAddressIdForRecentlyShownMap(saved.address_id);
    return (await canCartBeOrdered()) ? { status: 'saved', addressId: saved.address_id } : { status: 'cartProblem' };
  }
  // An emptied cart explains the failure better than its own words.
  const [, cart] = await to(runMutation(quietCartSync, undefined));
  if (cart && isEmptied(cart)) {
    showErrorToast({ message: AppStrings.cart.CART_IS_EMPTY });
    return { status: 'cartProblem' };
  }
  showErrorToast({ error });
  return { status: 'failed' };
}
