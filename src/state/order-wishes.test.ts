import { store } from '@/core/cells';
import type { CartModel } from '@/core/records/cart';

import { cartWriteAtom } from './cart';
import { currentWishesAtom, keepOrderWishes, orderWishesWriteAtom } from './order-wishes';

const cart = (itemCount: number, coupon = '') => ({ itemCount, coupon, errorMessage: '' }) as CartModel;
const isCardsOnly = () => store.get(currentWishesAtom).isCardsOnly;

test.each([
  ['ordered with its coupon', 'CARD15', true],
  ['ordered after the coupon was taken off', '', false],
  ['ordered with another coupon', 'FISH50', false],
])('cards only, %s', (_, coupon, isExpected) => {
  store.set(cartWriteAtom, cart(1, 'CARD15'));
  store.set(orderWishesWriteAtom, { cardCoupon: 'CARD15' });
  expect(isCardsOnly()).toBe(true);
  store.set(cartWriteAtom, cart(1, coupon));
  expect(isCardsOnly()).toBe(isExpected);
  keepOrderWishes();
  store.set(cartWriteAtom, cart(0));
  expect(isCardsOnly()).toBe(isExpected);
});
