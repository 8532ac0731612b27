import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { activeOrdersWriteAtom } from '@/state/active-orders';
import { customerInfoWriteAtom } from '@/state/customer';

import { OrderListScreen } from './order-list-screen';

const order = { entity_id: '7001', number: '100007001', created_timestamp: '2026-12-22T10:15:00', status: 'pending' };

test('a deep link opens its order once, and again after the next tap on the link', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const { navigation, respondWith, route } = await openScreen(OrderListScreen, 'Orders', {
    params: { orderId: '7001' },
    responses: { '/offset/0': { '@attributes': { orders_count: '1' }, item: order } },
    otherRoutes: ['Order'],
  });
  const opened = { name: 'Order', params: { orderId: '7001', createdTimeStamp: order.created_timestamp, downloadInvoice: true } };
  await waitFor(() => expect(route()).toMatchObject(opened));

  await act(async () => navigation.goBack());
  await screen.findByTestId('orderedItem-7001');
  respondWith({ '/offset/0': { '@attributes': { orders_count: '1' }, item: { ...order, status: 'Delivered' } } });
  fireEvent.click(screen.getByTestId('refreshView'));
  await screen.findByText(/delivered/i);
  expect(route()?.name).toBe('Orders');

  await act(async () => navigation.navigate('Order', { orderId: '7001' }));
  await act(async () => navigation.navigate('Orders', { orderId: '7001' }, { pop: true }));
  expect(route()).toMatchObject(opened);
});

test.each([
  ['an active order can be tracked', {}, [{ entity_id: '7001' }], 1],
  ['an order that is no longer active cannot be tracked', {}, [], 0],
  ['a membership plan cannot be tracked', { is_virtual: '1' }, [{ entity_id: '7001' }], 0],
])('%s, even if the active orders load after the order list', async (_, more, active, count) => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(activeOrdersWriteAtom, null);
  await openScreen(OrderListScreen, 'Orders', {
    responses: { '/offset/0': { '@attributes': { orders_count: '1' }, item: { ...order, ...more } } },
  });
  await screen.findByTestId('orderedItem-7001');
  await act(async () => store.set(activeOrdersWriteAtom, active));
  expect(screen.queryAllByTestId('trackOrder')).toHaveLength(count);
});
