import { waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { getSubscriptionCartCleanupDone } from '@/core/storage';
import { CartModel } from '@/features/cart/cart-model';
import { appDataWriteAtom } from '@/state/app-init';
import { cartWriteAtom } from '@/state/cart';
import { globalErrorReadAtom } from '@/state/global-error';

import { SubscriptionCartCleanup } from './subscription-cart-cleanup';

const plan = (entity_id: string) => ({ item_id: `line-${entity_id}`, entity_id, entity_type: 'virtual', name: 'Plan', qty: '1' });

it.each([
  ['removes a membership plan that is no longer sold', '9000', {}, ['line-9000'], true],
  ['runs again after the next launch if the request fails', '9000', new Error('lost'), ['line-9000'], false],
  ['keeps a membership plan that is still sold', '9001', {}, [], true],
])('the cart cleanup %s', async (_, planId, response, removed, isDone) => {
  localStorage.clear();
  store.set(appDataWriteAtom, { data: { subscription_plans: { is_v2: true, active: 1, old_vip_products: ['9000'] } }, merge: false });
  store.set(cartWriteAtom, CartModel({ products: { item: [plan(planId)] } }));
  const { requestsTo } = await openScreen(SubscriptionCartCleanup, 'Orders', { responses: { '/cart/delete': response } });
  await waitFor(() => expect(getSubscriptionCartCleanupDone()).toBe(isDone));
  expect(requestsTo('/cart/delete').map(({ form }) => form.item_id)).toEqual(removed);
  expect(store.get(globalErrorReadAtom)).toBeNull();
});
