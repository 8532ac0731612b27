import { atom } from 'jotai';

import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { StorageKeys } from '@/core/constants';
import { asBoolean, asRecord, asText } from '@/core/records/readers';
import { getObjectFromStorage, saveObjectToStorage } from '@/core/storage';

import { customerInfoReadAtom, getCustomerId } from './customer';

interface Wishes {
  isGift: boolean;
  customerId: string;
}
const NONE: Wishes = { isGift: false, customerId: '' };

const { ORDER_WISHES } = StorageKeys;
const asWishes = asRecord<Wishes>({ isGift: asBoolean, customerId: asText }, ['isGift', 'customerId']);

/** What was chosen for the order on the review; it holds until the order has ended. */
export const [, orderWishesReadAtom, orderWishesWriteAtom] = readWriteAtoms<Wishes, Partial<Wishes>>(
  asWishes(getObjectFromStorage(ORDER_WISHES)) ?? NONE,
  (given, get, set, baseAtom) => {
    const customerId = getCustomerId(get(customerInfoReadAtom));
    const former = get(baseAtom).customerId === customerId ? get(baseAtom) : NONE;
    set(baseAtom, { ...former, ...given, customerId });
  },
);

const currentWishesAtom = atom((get) => {
  const { isGift, customerId } = get(orderWishesReadAtom);
  return { isGift: isGift && customerId === getCustomerId(get(customerInfoReadAtom)) };
});
export const useOrderWishes = createValueHook(currentWishesAtom);

/** The order goes out. Should the app be closed before it is paid, the page of its payment still knows them. */
export function keepOrderWishes(): void {
  saveObjectToStorage(ORDER_WISHES, store.get(orderWishesReadAtom));
}
/** The order is a cart again, and may become another order. Whether it is a present is asked anew. */
export function reopenOrderWishes(): void {
  store.set(orderWishesWriteAtom, { isGift: false });
  saveObjectToStorage(ORDER_WISHES, store.get(orderWishesReadAtom));
}
export function forgetOrderWishes(): void {
  store.set(orderWishesWriteAtom, NONE);
  saveObjectToStorage(ORDER_WISHES, null);
}
