import { act, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import type * as Cells from '@/core/cells';
import { store } from '@/core/cells';
import type { CartModel } from '@/core/records/cart';
import { Text } from '@/design-system';
import { cartWriteAtom } from '@/state/cart';
import type * as CouponMark from '@/state/coupon-mark';
import { keepOrderWishes } from '@/state/order-wishes';
import { runMutation } from '@/state/query-client';

import { applyCouponMutation } from './apply-coupon';
import { useMethodsForCart, useMethodsForOrder } from './cards-only-coupon';
import type { PaymentMethod } from './payment-methods';

const METHODS: PaymentMethod[] = [{ code: 'pg', name: 'Pay online' }, { code: 'cashondelivery', name: 'Cash on Delivery' }];
const [ONLINE, BOTH] = ['pg', 'pg,cashondelivery'];
const FOR_CARDS = { success: 1, is_card_promotion: 1 };

const codesOf = (methods: PaymentMethod[]) => methods.map(({ code }) => code).join();
const Review = () => <Text testID="methods">{codesOf(useMethodsForCart(METHODS).allowed)}</Text>;
const Retry = () => <Text testID="methods">{codesOf(useMethodsForOrder(METHODS))}</Text>;
const offered = () => screen.getByTestId('methods').textContent;
const cartHas = (itemCount: number, coupon = '') => store.set(cartWriteAtom, { itemCount, coupon, errorMessage: '' } as CartModel);

/** What an app that starts now knows of the coupon. */
function readAtStart(): unknown {
  let coupon: unknown;
  jest.isolateModules(() => {
    const cells = jest.requireActual<typeof Cells>('@/core/cells');
    coupon = cells.store.get(jest.requireActual<typeof CouponMark>('@/state/coupon-mark').orderCouponAtom);
  });
  return coupon;
}

test.each([
  ['for cards', FOR_CARDS, ONLINE],
  ['for everybody', { success: 1 }, BOTH],
  ['of which nobody tells', new Error('The connection broke'), ONLINE],
])('a coupon %s that another phone has applied', async (kind, answer, expected) => {
  cartHas(1, kind);
  const { asked } = await openScreen(Review, 'Review', { answers: { [`/${encodeURIComponent(kind)}`]: answer, '/cart': new Error('lost') } });
  await waitFor(() => expect(offered()).toBe(expected));
  expect(asked(`/${encodeURIComponent(kind)}`)).toHaveLength(1);
});

test('a coupon for cards holds from the lost answer to its application until it is taken off, and goes along with the order', async () => {
  const lost = [new Error('The connection broke')];
  cartHas(1);
  const review = await openScreen(Review, 'Review', {
    answers: { '/CARD15': () => lost.shift() ?? FOR_CARDS, '/cart': { '@attributes': { has_coupon_code: '1', coupon_code: 'CARD15' }, products: { item: { entity_id: '1', name: 'Fish' } } } },
  });
  expect(offered()).toBe(BOTH);
  await act(() => runMutation(applyCouponMutation, { couponCode: 'CARD15' }));
  expect(offered()).toBe(ONLINE);
  await act(async () => cartHas(1));
  expect(offered()).toBe(BOTH);
  await act(async () => cartHas(1, 'CARD15'));
  expect(offered()).toBe(ONLINE);
  expect(readAtStart()).toMatchObject({ code: 'CARD15', isForCards: true });

  keepOrderWishes();
  cartHas(0);
  review.unmount();
  const retry = await openScreen(Retry, 'Retry');
  expect(offered()).toBe(ONLINE);
  cartHas(1);
  keepOrderWishes();
  retry.unmount();
  await openScreen(Retry, 'Retry');
  expect(offered()).toBe(BOTH);
});
