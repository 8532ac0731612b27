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
  ['"none" for a guest, even with a membership plan in the cart', { ...guest, isPlanInCart: true }, 'none'],
  ['"none" if memberships are switched off', { ...customer, isEnabled: false }, 'none'],
  ['"promotion" for a customer without a membership', customer, 'promotion'],
  ['"resubscribe" for a former member', { ...customer, isResubscription: true }, 'resubscribe'],
  ['"none" for a member who cannot extend the membership', member, 'none'],
  ['"extend" for a member who can extend the membership', { ...member, canExtend: true, isResubscription: true }, 'extend'],
  ['"in-cart" for a member with the next plan in the cart', { ...member, canExtend: true, isPlanInCart: true }, 'in-cart'],
  ['"updating" while the cart is being updated', { ...customer, isPlanInCart: true, isUpdating: true }, 'updating'],
])('getCartSubscriptionState returns %s', (_, status, state) => expect(getCartSubscriptionState(status)).toBe(state));

it.each([
  [900, true],
  ['900', true],
  [901, false],
  [undefined, false],
])('if a plan has the ID 900 and an order contains the product %p, useIsVIPPlanPurchased returns %p', (product_id, isPlan) => {
  store.set(appDataWriteAtom, { data: { subscription_plans: { plans: [{ product_id: 900 }] } }, merge: false });
  const orderData = { orders: [{}, { order_items: [{ product_id }] }] };
  expect(renderHook(() => useIsVIPPlanPurchased({ orderData })).result.current).toBe(isPlan);
});
