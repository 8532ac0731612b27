import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { hasNoResponse } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import { showErrorToast } from '@/design-system/toasts';
import { getCartMutation } from '@/features/cart/cart-api';
import { addressesReadAtom } from '@/state/checkout-address';
import { runMutation, runQuietly } from '@/state/query-client';
import { isCartEmptied } from '@/state/unconfirmed-order';

import { refetchAndCheckCart } from './cart-check';
import { checkoutAddressesMutation } from './checkout-addresses';
import { saveAddressMutation, type SaveConfig, type SavedAddress } from './save-address';

const ADDRESS_FIELDS = [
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
const isSame = (one: AddressModel, other: AddressModel): boolean =>
  ADDRESS_FIELDS.every((field) => (one[field] || '') === (other[field] || ''));

interface Submission {
  /** A new ID for each opened form. Everything that the same form submits is the same address, even if the customer corrects it. */
  formId: string;
  typed: AddressModel;
  /** The addresses that were saved before this one. */
  previousAddresses: readonly AddressModel[];
  /** The ID that the server assigned to the address. */
  id?: string;
}
let lastSubmitted: Submission | null = null;

/**
 * Returns the ID of the saved address if the customer submits it again, for example after a lost response, a failed next step or back
 * navigation. The address is then updated instead of saved twice.
 */
async function findIdOfResubmitted(address: AddressModel, formId: string): Promise<string | undefined> {
  if (!lastSubmitted || (lastSubmitted.formId !== formId && !isSame(lastSubmitted.typed, address))) return undefined;
  const { typed, previousAddresses, id } = lastSubmitted;
  const isNew = ({ entity_id, street4 }: AddressModel) =>
    street4 === typed.street4 && !previousAddresses.some((known) => known.entity_id === entity_id);
  // If the saved addresses can't be loaded, this throws, and the next tap tries again.
  const savedAddresses = await runMutation(checkoutAddressesMutation);
  // After a lost response, the ID is unknown. Look for a new address in the same locality then, because the server may have
  // corrected the other fields.
  return savedAddresses.find((saved) => (id ? saved.entity_id === id : isNew(saved)))?.entity_id;
}

async function send(address: AddressModel, config: SaveConfig, formId: string): Promise<SavedAddress> {
  const knownId = await findIdOfResubmitted(address, formId);
  const request = knownId
    ? {
        address: { ...address, entity_id: knownId },
        config: { ...config, newAddress: false, saveInAddressBook: false, oldAddressSave: true },
      }
    : { address, config };
  const sent: Submission = { formId, typed: address, previousAddresses: store.get(addressesReadAtom) ?? [], id: knownId };
  lastSubmitted = sent;
  const [error, saved] = await to(runMutation(saveAddressMutation, { ...request, isAddressUpdate: true }));
  if (error && !knownId && !hasNoResponse(error)) lastSubmitted = null;
  if (error) throw error;
  sent.id = saved.address_id;
  return saved;
}

type SubmittedAddress =
  | { status: 'saved'; addressId: string }
  /** The cart can't be ordered. The reason was shown to the customer. */
  | { status: 'cartProblem' }
  /** An error message was shown. The form keeps its input. */
  | { status: 'failed' };

/** Saves an address from the form, calls `onSaved`, and then checks whether the cart can still be ordered. */
export async function submitAddress(
  address: AddressModel,
  config: SaveConfig,
  formId: string,
  onSaved?: () => void,
): Promise<SubmittedAddress> {
  const [error, saved] = await to(send(address, config, formId));
  if (!error) {
    onSaved?.();
    // The map was marked as shown under the temporary ID of the address. Mark it under the new ID, too.
    if (appData.checkAddressIdForRecentlyShownMap(address.entity_id)) appData.setAddressIdForRecentlyShownMap(saved.address_id);
    return (await refetchAndCheckCart()) ? { status: 'saved', addressId: saved.address_id } : { status: 'cartProblem' };
  }
  // If the cart was emptied in the meantime, show this as the reason, because it explains the failure better than the original error.
  const [, cart] = await to(runQuietly(getCartMutation));
  if (cart && isCartEmptied(cart)) {
    showErrorToast({ message: AppStrings.cart.CART_IS_EMPTY });
    return { status: 'cartProblem' };
  }
  showErrorToast({ error });
  return { status: 'failed' };
}
