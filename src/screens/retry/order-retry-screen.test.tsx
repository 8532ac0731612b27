import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { leaveAndReturn } from '#test/visibility';
import { noteOrder } from '@/features/payments/order-of-payment';
import { remoteConfig } from '@/platform/remote-config';

import { OrderRetryScreen } from './order-retry-screen';

test('nobody pays for a delivery on another day than the page says, also after midnight', async () => {
  const days = ['Tomorrow', 'Today', 'Today'];
  const statusOf = (day = '') => ({ status: 0, order_details: JSON.stringify([{ type: 'standard', delivery_slot: `${day} : 7:00 am - 9:00 am`, order_items: [] }]) });
  const { asked } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '735' },
    answers: {
      '/paymentStatus': () => statusOf(days.shift()),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/retry/sid/735': { url: 'http://shop/checkout/onepage/cancelled/' },
    },
  });
  const press = () => act(async () => void fireEvent.click(screen.getByTestId('retryPaymentButton')));
  await screen.findByText('Tomorrow : 7:00 am - 9:00 am');
  await press();
  await screen.findByText('Your order now comes: Today : 7:00 am - 9:00 am');
  expect([screen.queryAllByText('Today : 7:00 am - 9:00 am').length, asked('/retry/sid/735').length]).toEqual([1, 0]);
  await press();
  expect(asked('/retry/sid/735')).toHaveLength(1);
});

test.each([
  ['wants to change an order', async () => void fireEvent.click(screen.getByTestId('editCartButton'))],
  ['comes back to an order', leaveAndReturn],
])('whoever %s that was paid elsewhere is led to the thanks', async (_, turn) => {
  remoteConfig.setDefaults({ edit_cart_experiment: '1' });
  const states = [0, 1];
  const { route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '735' },
    answers: {
      '/paymentStatus': () => ({ status: states.shift(), order_id: '100007001', show_edit_cart: 1 }),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/reviewCart/': { status: 'error', message: 'This order is paid for' },
    },
    others: ['Success'],
  });
  await screen.findByTestId('editCartButton');
  await act(turn);
  await waitFor(() => expect(route()).toMatchObject({ name: 'Success', params: { orderId: '100007001' } }));
});

test.each(['retryPaymentButton', 'cashOnDeliveryButton', 'editCartButton'])('an order that another phone is paying just now is left alone by %s', async (button) => {
  remoteConfig.setDefaults({ edit_cart_experiment: '1' });
  const states = [0, 3];
  const { asked } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '735' },
    answers: {
      '/paymentStatus': () => ({ status: states.shift(), order_id: '100007001', show_edit_cart: 1 }),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"},{"code":"cashondelivery","name":"Cash on Delivery"}]' },
    },
  });
  fireEvent.click(await screen.findByTestId(button));
  await screen.findByText(/while we confirm your payment/);
  expect([...asked('/retry/sid/735'), ...asked('/reviewCart/')]).toEqual([]);
});

test.each([
  ['the order that its payment was begun for', '100007001', '/retry/sid/736'],
  ['a newer one, which another phone has left unpaid', '100007002', '/retry/sid/'],
])('what is settled is what the page shows: %s', async (_, order_id, called) => {
  noteOrder('736', '100007001');
  const { asked } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '736' },
    answers: { '/paymentStatus': { status: 0, order_id }, '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' } },
  });
  fireEvent.click(await screen.findByTestId('retryPaymentButton'));
  await waitFor(() => expect(asked(called)).toHaveLength(1));
});

test('an order that another phone has begun since is neither given up nor paid in place of the one on the page', async () => {
  remoteConfig.setDefaults({ edit_cart_experiment: '1' });
  noteOrder('737', '100007001');
  const orders = ['100007001', '100007002', '100007002', '100007001', '100007002'];
  const statusOf = (order_id = '') => ({
    status: 0,
    order_id,
    show_edit_cart: 1,
    order_details: JSON.stringify([{ type: 'standard', delivery_slot: `Slot of ${order_id}`, order_items: [] }]),
  });
  const { asked } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '737' },
    answers: {
      '/paymentStatus': () => statusOf(orders.shift()),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/reviewCart/': { status: 'error', message: 'No' },
      '/retry/sid/737': { url: 'http://shop/checkout/onepage/cancelled/' },
    },
  });
  const press = (button: string) => act(async () => void fireEvent.click(screen.getByTestId(button)));
  await screen.findByText('Slot of 100007001');
  await press('editCartButton');
  await screen.findByText(/another order that awaits its payment/);
  await screen.findByText('Slot of 100007002');
  expect(asked('/reviewCart/')).toHaveLength(0);
  await press('editCartButton');
  await waitFor(() => expect(asked('/reviewCart/')).toHaveLength(1));
  // What the shop refuses is asked for again: the first order is back on the page.
  await screen.findByText('Slot of 100007001');
  await press('retryPaymentButton');
  await waitFor(() => expect(asked('/retry/sid/737')).toHaveLength(1));
});

test('whoever leaves a payment that nobody can confirm finds its order on the home page, should it be paid', async () => {
  const { asked, route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '738' },
    answers: { '/paymentStatus': new Error('No connection'), '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' } },
  });
  fireEvent.click(await screen.findByTestId('goBackButton'));
  await waitFor(() => expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Home' } }));
  expect(asked('/activeorders')).toHaveLength(1);
});
