import { act, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import type { CartModel } from '@/core/records/cart';
import { Text } from '@/design-system';
import { cartReadAtom, cartWriteAtom } from '@/state/cart';
import { runMutation } from '@/state/query-client';

import { applyCouponMutation } from './apply-coupon';
import { useMethodsForCart } from './cards-only-coupon';
import type { PaymentMethod } from './payment-methods';

const METHODS: PaymentMethod[] = [
  { code: 'pg', name: 'Pay online' },
  { code: 'cashondelivery', name: 'Cash on Delivery' },
];
const [ONLINE, BOTH] = ['pg', 'pg,cashondelivery'];

const Review = () => (
  <Text testID="methods">
    {useMethodsForCart(METHODS)
      .map(({ code }) => code)
      .join()}
  </Text>
);
const offered = () => screen.getByTestId('methods').textContent;
const cartHas = (coupon: string) => act(async () => store.set(cartWriteAtom, { itemCount: 1, coupon, errorMessage: '' } as CartModel));
const apply = (couponCode: string) => act(() => runMutation(applyCouponMutation, { couponCode }));

test('cash on delivery is not offered while the cart has a card-payment coupon that was applied on this device', async () => {
  await cartHas('ELSEWHERE');
  const { requestsTo } = await openScreen(Review, 'Review', {
    responses: { '/CARD15': { success: 1, is_card_promotion: 1 }, '/FISH50': { success: 1 } },
  });
  // A coupon that was applied on another device isn't applied again just to learn its type.
  expect([offered(), requestsTo('/ELSEWHERE')]).toEqual([BOTH, []]);
  await apply('CARD15');
  expect(offered()).toBe(ONLINE);
  await cartHas('');
  expect(offered()).toBe(BOTH);
  await cartHas('Card15');
  expect(offered()).toBe(ONLINE);
  await apply('FISH50');
  expect(offered()).toBe(BOTH);
});

test('a coupon request that got no response is sent again, to learn whether the coupon is for card payments', async () => {
  await cartHas('');
  const responses = [new Error('lost'), { success: 1, is_card_promotion: 1 }];
  await openScreen(Review, 'Review', { responses: { '/BANK20': () => responses.shift() } });
  await apply('BANK20');
  expect([store.get(cartReadAtom)?.coupon, offered()]).toEqual(['BANK20', ONLINE]);
});
