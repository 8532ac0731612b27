import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { isUnanswered } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { getCartMutation } from '@/features/cart/cart-api';
import { addressesReadAtom } from '@/state/checkout-address';
import { runMutation, runQuietly } from '@/state/query-client';
import { isCartEmptied } from '@/state/unanswered-order';

import { canCartBeOrdered } from './cart-check';
import { checkoutAddressesMutation } from './checkout-addresses';
import { saveAddressMutation, type SaveConfig, type SavedAddress } from './save-address';

const LINES = [
  'address_label',
  'firstname',
  'telephone',
  'flat_no',
  'block_name',
  'street1',
  'street2',
  'street3',
  'street4',
  'postcode',
] as const;
const isSame = (one: AddressModel, other: AddressModel): boolean => LINES.every((field) => (one[field] || '') === (other[field] || ''));

/** The address that was sent last, those from before, and its id once the shop has told that. */
let lastSent: { typed: AddressModel; former: readonly AddressModel[]; id?: string } | null = null;

/**
 * Sent again, after a lost answer or a way back, an address would stand in the book twice. The shop may have corrected it,
 * so it is known by its id, or as the one at its place that was not there before.
 */
async function findSent(address: AddressModel): Promise<string | undefined> {
  if (!lastSent || !isSame(lastSent.typed, address)) return undefined;
  const { former, id } = lastSent;
  const isNew = ({ entity_id, street4 }: AddressModel) =>
    street4 === address.street4 && !former.some((known) => known.entity_id === entity_id);
  // Until the saved addresses can be read nobody knows, so the next press asks again.
  const book = await runMutation(checkoutAddressesMutation);
  return book.find((saved) => (id ? saved.entity_id === id : isNew(saved)))?.entity_id;
}

async function send(address: AddressModel, config: SaveConfig): Promise<SavedAddress> {
  const knownId = await findSent(address);
  if (knownId) {
    const change = { ...config, newAddress: false, saveInAddressBook: false, oldAddressSave: true };
    return runMutation(saveAddressMutation, { address: { ...address, entity_id: knownId }, config: change, isAddressUpdate: true });
  }
  const sent: typeof lastSent = { typed: address, former: store.get(addressesReadAtom) ?? [] };
  lastSent = sent;
  const [error, saved] = await to(runMutation(saveAddressMutation, { address, config, isAddressUpdate: true }));
  if (error && !isUnanswered(error)) lastSent = null;
  if (error) throw error;
  sent.id = saved.address_id;
  return saved;
}

type SubmittedAddress =
  | { status: 'saved'; addressId: string }
  /** The shopper has read why, and finds the cart as it is. */
  | { status: 'cartProblem' }
  /** The shopper has read why; nothing that was typed is lost. */
  | { status: 'failed' };

/** Saves an address as it was typed, and sees to it that the cart can come there. `onSaved` is told of the one whatever becomes of the other. */
export async function submitAddress(address: AddressModel, config: SaveConfig, onSaved?: () => void): Promise<SubmittedAddress> {
  const [error, saved] = await to(send(address, config));
  if (!error) {
    onSaved?.();
    // The door was marked under the id that the phone had made up.
    if (appData.checkAddressIdForRecentlyShownMap(address.entity_id)) appData.setAddressIdForRecentlyShownMap(saved.address_id);
    return (await canCartBeOrdered()) ? { status: 'saved', addressId: saved.address_id } : { status: 'cartProblem' };
  }
  // An emptied cart explains the failure better than its own words.
  const [, cart] = await to(runQuietly(getCartMutation));
  if (cart && isCartEmptied(cart)) {
    showErrorToast({ message: AppStrings.cart.CART_IS_EMPTY });
    return { status: 'cartProblem' };
  }
  showErrorToast({ error });
  return { status: 'failed' };
}
