import { atom } from 'jotai';

import { cellFamily, reading, store } from '@/core/cells';
import { StorageKeys } from '@/core/constants';
import { asBoolean, asRecord, asText } from '@/core/records/readers';
import { getObjectFromStorage, saveObjectToStorage } from '@/core/storage';

import { cartReadAtom } from './cart';
import { customerInfoReadAtom, getCustomerId } from './customer';
import { isEmptied } from './unanswered-order';

interface Wishes {
  isGift: boolean;
  /** The coupon that holds for card payments only. */
  cardCoupon: string;
  customerId: string;
}
const NONE: Wishes = { isGift: false, cardCoupon: '', customerId: '' };

const { ORDER_WISHES } = StorageKeys;
const asWishes = asRecord<Wishes>({ isGift: asBoolean, cardCoupon: asText, customerId: asText }, ['isGift', 'cardCoupon', 'customerId']);

/** What was chosen for the order on the review; it holds until the order has ended. */
export const [, orderWishesReadAtom, orderWishesWriteAtom] = cellFamily<Wishes, Partial<Wishes>>(
  asWishes(getObjectFromStorage(ORDER_WISHES)) ?? NONE,
  (given, get, set, cell) => {
    const customerId = getCustomerId(get(customerInfoReadAtom));
    const former = get(cell).customerId === customerId ? get(cell) : NONE;
    set(cell, { ...former, ...given, customerId });
  },
);

export const currentWishesAtom = atom((get) => {
  const { isGift, cardCoupon, customerId } = get(orderWishesReadAtom);
  if (customerId !== getCustomerId(get(customerInfoReadAtom))) return { isGift: false, isCardPromotion: false };
  const cart = get(cartReadAtom);
  // The cart of a placed order is empty, and has no coupon any more.
  return { isGift, isCardPromotion: cardCoupon !== '' && (!cart || isEmptied(cart) || cart.coupon === cardCoupon) };
});
export const useOrderWishes = reading(currentWishesAtom);

/** The order goes out. Should the app be closed before it is paid, the page of its payment still knows them. */
export function keepOrderWishes(): void {
  if (!store.get(currentWishesAtom).isCardPromotion) store.set(orderWishesWriteAtom, { cardCoupon: '' });
  saveObjectToStorage(ORDER_WISHES, store.get(orderWishesReadAtom));
}
/** The order is a cart again, and may become another order. Its coupon came back with it; whether it is a present is asked anew. */
export function reopenOrderWishes(): void {
  store.set(orderWishesWriteAtom, { isGift: false });
  saveObjectToStorage(ORDER_WISHES, store.get(orderWishesReadAtom));
}
export function forgetOrderWishes(): void {
  store.set(orderWishesWriteAtom, NONE);
  saveObjectToStorage(ORDER_WISHES, null);
}
