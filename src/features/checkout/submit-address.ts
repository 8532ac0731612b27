import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/cells';
import { isUnanswered } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { cartSync } from '@/features/cart/cart-api';
import { savedAddressesSync } from '@/state/addresses';
import { cartReadAtom } from '@/state/cart';
import { runMutation } from '@/state/query-client';
import { isEmptied } from '@/state/unanswered-order';

import { canCartBeOrdered } from './cart-test';
import { saveAddress, type SaveConfig } from './save-address';

const LINES = ['firstname', 'flat_no', 'block_name', 'street1', 'street2', 'street3', 'street4', 'postcode'] as const;
const isSame = (one: AddressModel, other: AddressModel): boolean => LINES.every((field) => (one[field] || '') === (other[field] || ''));

/** A new address that was sent without an answer. Sent again it could stand in the book twice. */
let unanswered: AddressModel | null = null;

async function findSentBefore(address: AddressModel): Promise<AddressModel | undefined> {
  if (!unanswered || !isSame(unanswered, address)) return undefined;
  const saved = await runMutation(savedAddressesSync, undefined);
  return saved.find((known) => isSame(known, address));
}

export type SubmittedAddress =
  | { status: 'saved'; addressId: string }
  /** The shopper has read why, and finds the cart as it is. */
  | { status: 'cartProblem' }
  /** The shopper has read why; nothing that was typed is lost. */
  | { status: 'failed' };

/** Saves an address as it was typed, and sees to it that the cart can come there. */
export async function submitAddress(address: AddressModel, config: SaveConfig): Promise<SubmittedAddress> {
  const [error, saved] = await to(
    (async () => {
      const known = config.newAddress ? await findSentBefore(address) : undefined;
      if (!known) return runMutation(saveAddress, { address, config, isAddressUpdate: true });
      const change = { ...config, newAddress: false, saveInAddressBook: false, oldAddressSave: true };
      return runMutation(saveAddress, { address: { ...address, entity_id: known.entity_id }, config: change, isAddressUpdate: true });
    })(),
  );
  unanswered = error && config.newAddress && isUnanswered(error) ? address : null;
  if (!error) {
    const hasGoods = !store.get(cartReadAtom)?.isVirtualProductOnlyPurchase;
    if (saved.hasMoved && hasGoods && !(await canCartBeOrdered())) return { status: 'cartProblem' };
    return { status: 'saved', addressId: saved.address_id };
  }
  // An emptied cart explains the failure better than its own words.
  const [, cart] = await to(runMutation({ ...cartSync, onError: () => undefined }, undefined));
  if (cart && isEmptied(cart)) {
    showErrorToast({ message: AppStrings.cart.CART_IS_EMPTY });
    return { status: 'cartProblem' };
  }
  showErrorToast({ error });
  return { status: 'failed' };
}
