import { atom } from 'jotai';

import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { StorageKeys } from '@/core/constants';
import { asBoolean, asRecord, asText } from '@/core/records/readers';
import { getObjectFromStorage, saveObjectToStorage } from '@/core/storage';

import { customerInfoReadAtom, getCustomerId } from './customer';

interface GiftChoice {
  isGift: boolean;
  customerId: string;
}
const NONE: GiftChoice = { isGift: false, customerId: '' };

const { GIFT_CHOICE } = StorageKeys;
const asGiftChoice = asRecord<GiftChoice>({ isGift: asBoolean, customerId: asText }, ['isGift', 'customerId']);

/** Whether the order is a gift, as selected in the order review. */
export const [, giftChoiceReadAtom, giftChoiceWriteAtom] = readWriteAtoms<GiftChoice, boolean>(
  asGiftChoice(getObjectFromStorage(GIFT_CHOICE)) ?? NONE,
  (isGift, get, set, baseAtom) => set(baseAtom, { isGift, customerId: getCustomerId(get(customerInfoReadAtom)) }),
);

/** Returns true if the order is a gift. The choice of a previous customer doesn't count. */
export const useIsGift = createValueHook(
  atom((get) => {
    const { isGift, customerId } = get(giftChoiceReadAtom);
    return isGift && customerId === getCustomerId(get(customerInfoReadAtom));
  }),
);

/** Saves the gift choice when the order is sent. The Retry screen needs it even if the app was closed before the payment. */
export function saveGiftChoice(): void {
  saveObjectToStorage(GIFT_CHOICE, store.get(giftChoiceReadAtom));
}
/**
 * Resets the gift choice when an unpaid order was put back into the cart. The customer may change the cart before
 * ordering again, so they have to decide again.
 */
export function resetGiftChoice(): void {
  store.set(giftChoiceWriteAtom, false);
  saveObjectToStorage(GIFT_CHOICE, store.get(giftChoiceReadAtom));
}
export function clearGiftChoice(): void {
  store.set(giftChoiceWriteAtom, false);
  saveObjectToStorage(GIFT_CHOICE, null);
}
