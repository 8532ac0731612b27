import { atom } from 'jotai';

import { cellFamily, reading, store } from '@/core/cells';

import { cartReadAtom } from './cart';

interface Wishes {
  isGift: boolean;
  /** The coupon that holds for card payments only. */
  cardCoupon: string;
}
const NONE: Wishes = { isGift: false, cardCoupon: '' };

/** What was chosen for the order on the review; it holds until the order has ended. */
export const [, orderWishesReadAtom, orderWishesWriteAtom] = cellFamily<Wishes, Partial<Wishes>>(NONE, (given, get, set, cell) =>
  set(cell, { ...get(cell), ...given }),
);
export const useOrderWishes = reading(
  atom((get) => {
    const { isGift, cardCoupon } = get(orderWishesReadAtom);
    return { isGift, isCardsOnly: cardCoupon !== '' && get(cartReadAtom)?.coupon === cardCoupon };
  }),
);
export const forgetOrderWishes = (): void => store.set(orderWishesWriteAtom, NONE);
