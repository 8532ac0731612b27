import { act, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/cells';
import { activeOrdersWriteAtom } from '@/state/active-orders';
import { customerInfoWriteAtom } from '@/state/customer';

import { OrderListScreen } from './order-list-screen';

const order = { entity_id: '7001', number: '100007001', created_timestamp: '2026-12-22T10:15:00', status: 'pending' };

test('a link opens its order once, and again when it is pressed again', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const { navigation, route } = await openScreen(OrderListScreen, 'Orders', {
    params: { orderId: '7001' },
    answers: { '/offset/0': { '@attributes': { orders_count: '1' }, item: order } },
    others: ['Order'],
  });
  const opened = { name: 'Order', params: { orderId: '7001', createdTimeStamp: order.created_timestamp, downloadInvoice: true } };
  await waitFor(() => expect(route()).toMatchObject(opened));

  await act(async () => navigation.goBack());
  await screen.findByTestId('orderedItem-7001');
  expect(route()?.name).toBe('Orders');

  await act(async () => navigation.navigate('Order', { orderId: '7001' }));
  await act(async () => navigation.navigate('Orders', { orderId: '7001' }, { pop: true }));
  expect(route()).toMatchObject(opened);
});

test('an order that another phone has placed can be followed', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(activeOrdersWriteAtom, []);
  const { answer } = await openScreen(OrderListScreen, 'Orders', { answers: { '/offset/0': { '@attributes': { orders_count: '0' } }, '/activeorders': { active_orders: [] } } });
  await screen.findByText('No orders available');
  answer({ '/offset/0': { '@attributes': { orders_count: '1' }, item: order }, '/activeorders': { active_orders: [{ entity_id: '7001' }] } });
  await act(async () => screen.getByTestId('refreshView').click());
  await screen.findByTestId('trackOrder');
});
