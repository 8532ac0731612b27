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

/** Whether the order is a present, as its review has it; the choice holds until the order has ended. */
export const [, giftChoiceReadAtom, giftChoiceWriteAtom] = readWriteAtoms<GiftChoice, boolean>(
  asGiftChoice(getObjectFromStorage(GIFT_CHOICE)) ?? NONE,
  (isGift, get, set, baseAtom) => set(baseAtom, { isGift, customerId: getCustomerId(get(customerInfoReadAtom)) }),
);

export const useIsGift = createValueHook(
  atom((get) => {
    const { isGift, customerId } = get(giftChoiceReadAtom);
    return isGift && customerId === getCustomerId(get(customerInfoReadAtom));
  }),
);

/** The order goes out. Should the app be closed before it is paid, the page of its payment still knows it. */
export function saveGiftChoice(): void {
  saveObjectToStorage(GIFT_CHOICE, store.get(giftChoiceReadAtom));
}
/** The order is a cart again, and may become another order. Whether it is a present is asked anew. */
export function resetGiftChoice(): void {
  store.set(giftChoiceWriteAtom, false);
  saveObjectToStorage(GIFT_CHOICE, store.get(giftChoiceReadAtom));
}
export function forgetGiftChoice(): void {
  store.set(giftChoiceWriteAtom, false);
  saveObjectToStorage(GIFT_CHOICE, null);
}
