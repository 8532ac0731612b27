import { act, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/cells';
import { to } from '@/core/result';
import { useCreditInfoQuery } from '@/features/account/credit-info';
import { customerInfoWriteAtom } from '@/state/customer';
import { runMutation } from '@/state/query-client';

import { orderCancellation } from './cancel-order';

function Page() {
  useCreditInfoQuery();
  return null;
}

test.each([
  ['is done', { status: 'success', text: 'Your order has been cancelled.' }],
  ['was done before', { status: 'error', message: 'The order is cancelled already' }],
  ['has no answer', new Error('The connection broke')],
])('a cancellation that %s shows what came back', async (_, answer) => {
  const customer = { logged_in: 1, id: '7' };
  store.set(customerInfoWriteAtom, customer);
  const answers = { '/cancelOrder': answer, '/customer/info': customer, '/activeorders': { active_orders: [] }, '/freeshipping': { subscriptions: [] } };
  const { asked } = await openScreen(Page, 'Orders', { answers });
  const countOf = (...ends: string[]) => ends.map((end) => asked(end).length);
  expect(countOf('/getCreditInfo')).toEqual([1]);
  await act(async () => void (await to(runMutation(orderCancellation, { entityId: '7001' }))));
  await waitFor(() => expect(countOf('/getCreditInfo', '/customer/info', '/activeorders', '/freeshipping')).toEqual([2, 1, 1, 1]));
});
