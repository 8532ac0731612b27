import { store } from '@/core/cells';
import type { CartModel } from '@/core/records/cart';

import { cartWriteAtom } from './cart';
import { currentWishesAtom, keepOrderWishes, orderWishesWriteAtom } from './order-wishes';

const cart = (itemCount: number, coupon = '') => ({ itemCount, coupon, errorMessage: '' }) as CartModel;
const isCardPromotion = () => store.get(currentWishesAtom).isCardPromotion;

test.each([
  ['ordered with its coupon', 'CARD15', true],
  ['ordered after the coupon was taken off', '', false],
  ['ordered with another coupon', 'FISH50', false],
])('a card promotion, %s', (_, coupon, isExpected) => {
  store.set(cartWriteAtom, cart(1, 'CARD15'));
  store.set(orderWishesWriteAtom, { cardCoupon: 'CARD15' });
  expect(isCardPromotion()).toBe(true);
  store.set(cartWriteAtom, cart(1, coupon));
  expect(isCardPromotion()).toBe(isExpected);
  keepOrderWishes();
  store.set(cartWriteAtom, cart(0));
  expect(isCardPromotion()).toBe(isExpected);
});
