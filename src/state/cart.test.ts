/*
 * Writes a configuration and a cart into the real store, then reads the total and the current plan
 * through the hooks.
 */
import { renderHook } from '@testing-library/react';

import { store } from '@/core/atoms';
import type { CartModel } from '@/core/records/cart';

import { appDataWriteAtom } from './app-init';
import { cartWriteAtom, useGetCartTotal, useGetSubscriptionProductInCart } from './cart';

const plan = (entity_id: string, cart_subtotal: number) => ({ entity_id, cart_subtotal });

it.each([
  ['a membership plan at its current price', [plan('90', 500), plan('91', 120)], 598.5, '91'],
  [
    'a discontinued plan at the price of its cart item, although it no longer counts as a membership plan',
    [plan('80', 149)],
    648.5,
    undefined,
  ],
  ['only the products if there is no membership plan', [], 499.5, undefined],
])('the cart total includes %s', (_, invisibleProducts, total, planId) => {
  // The first case skips plan 90 and adds the configured 99, not the subtotal of 120: 499.5 + 99 =
  // 598.5. Plan 80 is not configured, so its subtotal counts: 499.5 + 149 = 648.5. The numeric ID
  // must match the string ID of the cart item.
  const plans = [{ product_id: 91, price: '99' }];
  store.set(appDataWriteAtom, { data: { subscription_plans: { plans } }, merge: false });
  store.set(cartWriteAtom, { _cartTotal: 499.5, invisibleProducts } as unknown as CartModel);
  expect(renderHook(useGetCartTotal).result.current).toBe(total);
  expect(renderHook(useGetSubscriptionProductInCart).result.current?.entity_id).toBe(planId);
});
