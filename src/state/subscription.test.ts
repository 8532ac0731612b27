import { renderHook } from '@testing-library/react';

import { store } from '@/core/atoms';

import { appDataWriteAtom } from './app-init';
import { getCartSubscriptionState, useIsVIPPlanPurchased } from './subscription';

const guest = {
  isEnabled: true,
  isLoggedIn: false,
  isMember: false,
  isResubscription: false,
  isPlanInCart: false,
  isUpdating: false,
  canExtend: null,
};
const customer = { ...guest, isLoggedIn: true };
const member = { ...customer, isMember: true, canExtend: false };

it.each([
  ['a guest', { ...guest, isPlanInCart: true }, 'none'],
  ['a customer where there is no membership', { ...customer, isEnabled: false }, 'none'],
  ['a customer', customer, 'promotion'],
  ['a former member', { ...customer, isResubscription: true }, 'resubscribe'],
  ['a member', member, 'none'],
  ['a member in the last days', { ...member, canExtend: true, isResubscription: true }, 'extend'],
  ['a member who has put the next plan into the cart', { ...member, canExtend: true, isPlanInCart: true }, 'in-cart'],
  ['whoever waits for the cart', { ...customer, isPlanInCart: true, isUpdating: true }, 'updating'],
])('returns the membership state of %s', (_, standing, state) => expect(getCartSubscriptionState(standing)).toBe(state));

it.each([
  [900, true],
  ['900', true],
  [901, false],
  [undefined, false],
])('detects whether an order with product %p contains a membership plan: %p', (product_id, isPlan) => {
  store.set(appDataWriteAtom, { data: { subscription_plans: { plans: [{ product_id: 900 }] } }, merge: false });
  const orderData = { orders: [{}, { order_items: [{ product_id }] }] };
  expect(renderHook(() => useIsVIPPlanPurchased({ orderData })).result.current).toBe(isPlan);
});
