import { act, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/cells';
import type { CartModel } from '@/core/records/cart';
import { Text } from '@/design-system';
import { cartReadAtom, cartWriteAtom } from '@/state/cart';
import { runMutation } from '@/state/query-client';

import { applyCouponMutation } from './apply-coupon';
import { useMethodsForCart } from './cards-only-coupon';
import type { PaymentMethod } from './payment-methods';

const METHODS: PaymentMethod[] = [{ code: 'pg', name: 'Pay online' }, { code: 'cashondelivery', name: 'Cash on Delivery' }];
const [ONLINE, BOTH] = ['pg', 'pg,cashondelivery'];

const Review = () => <Text testID="methods">{useMethodsForCart(METHODS).map(({ code }) => code).join()}</Text>;
const offered = () => screen.getByTestId('methods').textContent;
const cartHas = (coupon: string) => act(async () => store.set(cartWriteAtom, { itemCount: 1, coupon, errorMessage: '' } as CartModel));
const apply = (couponCode: string) => act(() => runMutation(applyCouponMutation, { couponCode }));

test('there is no cash with a coupon that the shop has called one for cards, while the cart has it', async () => {
  await cartHas('ELSEWHERE');
  const { asked } = await openScreen(Review, 'Review', { answers: { '/CARD15': { success: 1, is_card_promotion: 1 }, '/FISH50': { success: 1 } } });
  // What another phone has applied is not applied anew to learn more of it.
  expect([offered(), asked('/ELSEWHERE')]).toEqual([BOTH, []]);
  await apply('CARD15');
  expect(offered()).toBe(ONLINE);
  await cartHas('');
  expect(offered()).toBe(BOTH);
  await cartHas('CARD15');
  expect(offered()).toBe(ONLINE);
  await apply('FISH50');
  expect(offered()).toBe(BOTH);
});

test('a coupon whose answer was lost is applied once, and the cart tells that it holds', async () => {
  await cartHas('');
  const { asked } = await openScreen(Review, 'Review', {
    answers: { '/FISH50': new Error('lost'), '/cart': { '@attributes': { has_coupon_code: '1', coupon_code: 'FISH50' }, products: { item: { entity_id: '1', name: 'Fish' } } } },
  });
  await apply('FISH50');
  expect([store.get(cartReadAtom)?.coupon, asked('/FISH50').length]).toEqual(['FISH50', 1]);
});
