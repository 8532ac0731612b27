import { act, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { useCreditInfoQuery } from '@/features/account/credit-info';
import { customerInfoWriteAtom } from '@/state/customer';
import { runMutation } from '@/state/query-client';

import { cancelOrderMutation } from './cancel-order';
import { refreshOrders, useOrderListQuery } from './order-list';

function Page() {
  useCreditInfoQuery();
  return null;
}

test.each([
  ['succeeds', { status: 'success', text: 'Your order has been cancelled.' }],
  ['is rejected because the order is already cancelled', { status: 'error', message: 'The order is cancelled already' }],
  ['gets no response', new Error('The connection broke')],
])('a cancellation that %s refetches credit, customer, active orders and membership', async (_, response) => {
  const customer = { logged_in: 1, id: '7' };
  store.set(customerInfoWriteAtom, customer);
  const responses = {
    '/cancelOrder': response,
    '/customer/info': customer,
    '/activeorders': { active_orders: [] },
    '/freeshipping': { subscriptions: [] },
  };
  const { requestsTo } = await openScreen(Page, 'Orders', { responses });
  const countOf = (...ends: string[]) => ends.map((end) => requestsTo(end).length);
  expect(countOf('/getCreditInfo')).toEqual([1]);
  await act(async () => void (await to(runMutation(cancelOrderMutation, { entityId: '7001' }))));
  await waitFor(() => expect(countOf('/getCreditInfo', '/customer/info', '/activeorders', '/freeshipping')).toEqual([2, 1, 1, 1]));
});

test('an order list that was requested before a cancellation does not show the order as pending again', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const List = () => <>{useOrderListQuery().data?.items.map(({ status }) => status)}</>;
  const listOf = (status: string) => ({ '@attributes': { orders_count: '1' }, item: { entity_id: '7001', status } });
  const { respondWith, requestsTo } = await openScreen(List, 'Orders', {
    responses: { '/offset/0': listOf('pending'), '/cancelOrder': { status: 'success' } },
  });
  await screen.findByText('pending');
  respondWith({ '/offset/0': new Promise((resolve) => setTimeout(resolve, 400, listOf('pending'))) });
  const refreshed = to(refreshOrders());
  await waitFor(() => expect(requestsTo('/offset/0')).toHaveLength(2));
  respondWith({ '/offset/0': listOf('canceled') });
  await act(async () => {
    await runMutation(cancelOrderMutation, { entityId: '7001' });
    await refreshed;
  });
  await waitFor(() => expect(requestsTo('/offset/0')).toHaveLength(3));
  await screen.findByText('canceled');
});

test('orders that the server cancels together with the selected one are also shown as cancelled', async () => {
  const List = () => <>{useOrderListQuery().data?.items.map(({ entityId, status }) => `${entityId} ${status}. `)}</>;
  const item = ['7001', '7002', '7003'].map((entity_id) => ({ entity_id, status: 'pending' }));
  await openScreen(List, 'Orders', {
    responses: { '/offset/0': { item }, '/cancelOrder': { status: 'success', cancelled_siblings: '7002' } },
  });
  await screen.findByText(/7003 pending/);
  await act(async () => void (await runMutation(cancelOrderMutation, { entityId: '7001' })));
  await screen.findByText('7001 canceled. 7002 canceled. 7003 pending.');
});
