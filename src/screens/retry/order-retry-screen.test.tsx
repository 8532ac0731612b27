import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { mockServer } from '#test/mock-server';
import { leaveAndReturn } from '#test/visibility';
import { store } from '@/core/atoms';
import { getCartMutation } from '@/features/cart/cart-api';
import { CartModel } from '@/features/cart/cart-model';
import { confirmPayment } from '@/features/payments/confirmations';
import { setOrderOfPayment } from '@/features/payments/order-of-payment';
import { onBackPress } from '@/platform/back-press';
import { remoteConfig } from '@/platform/remote-config';
import { cartReadAtom, cartWriteAtom } from '@/state/cart';
import { globalErrorReadAtom } from '@/state/global-error';
import { queryClient, runMutation } from '@/state/query-client';
import { clearUnconfirmedOrder, acceptedOrderReadAtom, acceptedOrderWriteAtom } from '@/state/unconfirmed-order';

import { OrderRetryScreen } from './order-retry-screen';

const statusOfOrder = (order_id: string | undefined, status: number | undefined = 0) => ({
  status,
  order_id,
  order_details: '[]',
  show_edit_cart: 1,
});
/** Error response of `getOrderConfirmation` for an order that was not placed. */
const UNPAID = { status: 'error', message: 'Order not found' };

test('after midnight, the first tap on the retry button shows the new delivery day, and the second tap pays', async () => {
  const times = ['Tomorrow : 30 minutes', 'Today : 30 minutes', 'Today : 29 minutes'];
  const statusOf = (time = '') => ({
    status: 0,
    order_details: JSON.stringify([{ type: 'express', delivery_slot: time, order_items: [] }]),
  });
  const { requestsTo } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '735' },
    responses: {
      '/paymentStatus': () => statusOf(times.shift()),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/retry/sid/735': { url: 'http://shop/checkout/onepage/cancelled/' },
    },
  });
  const tap = () => act(async () => void fireEvent.click(screen.getByTestId('retryPaymentButton')));
  await screen.findByText('Tomorrow : 30 minutes');
  await tap();
  await screen.findByText('Your delivery time is now Today : 30 minutes. Please check it and try again.');
  expect([screen.queryAllByText('Today : 30 minutes').length, requestsTo('/retry/sid/735').length]).toEqual([1, 0]);
  await tap();
  expect(requestsTo('/retry/sid/735')).toHaveLength(1);
});

test.each([
  ['934.50', '1934.5', '1934.50'],
  ['1,199.00', '1,934.50', '1,934.50'],
])('does not charge more than the %s on the screen if another device has changed the order', async (...amounts) => {
  const sums = [...amounts];
  const { requestsTo } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '735' },
    responses: {
      '/paymentStatus': () => ({
        ...statusOfOrder('100007001'),
        order_details: JSON.stringify([{ type: 'parent', amount_pending: sums.shift() }]),
      }),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/retry/sid/735': { url: 'http://shop/checkout/onepage/cancelled/' },
    },
  });
  const tap = async () => act(async () => void fireEvent.click(await screen.findByTestId('retryPaymentButton')));
  await screen.findByText(new RegExp(amounts[0]));
  await tap();
  await screen.findByText(new RegExp(amounts[1]));
  await screen.findByText(/Your order has changed/);
  expect(requestsTo('/retry/sid/735')).toEqual([]);
  await tap();
  expect(requestsTo('/retry/sid/735')).toHaveLength(1);
});

test('after a connection error, the next tap on the retry button pays the order', async () => {
  const statuses = [
    new Error('No connection'),
    { ...statusOfOrder('100007001'), order_details: JSON.stringify([{ type: 'parent', amount_pending: '934.50' }]) },
  ];
  const { requestsTo } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '746' },
    responses: {
      '/paymentStatus': () => statuses.shift(),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/retry/sid/746': { url: 'http://shop/checkout/onepage/cancelled/' },
    },
  });
  fireEvent.click(await screen.findByTestId('retryPaymentButton'));
  expect(store.get(globalErrorReadAtom)?.message).toBe('Unable to connect to network');
  await waitFor(() => expect(requestsTo('/retry/sid/746')).toHaveLength(1));
});

test.each([
  ['wants to edit the cart', async () => void fireEvent.click(screen.getByTestId('editCartButton'))],
  ['returns to the app', leaveAndReturn],
])('an order that was paid on another device opens the success screen when the customer %s', async (_, turn) => {
  remoteConfig.setDefaults({ edit_cart_experiment: '1' });
  const states = [0, 1];
  const { route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '735' },
    responses: {
      '/paymentStatus': () => statusOfOrder('100007001', states.shift()),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/reviewCart/': { status: 'error', message: 'This order is paid for' },
    },
    otherRoutes: ['Success'],
  });
  await screen.findByTestId('editCartButton');
  await act(turn);
  await waitFor(() => expect(route()).toMatchObject({ name: 'Success', params: { orderId: '100007001' } }));
});

test.each(['retryPaymentButton', 'cashOnDeliveryButton', 'editCartButton'])(
  'an order that another device is currently paying is not changed by a tap on %s',
  async (button) => {
    remoteConfig.setDefaults({ edit_cart_experiment: '1' });
    const states = [0, 3];
    const { requestsTo } = await openScreen(OrderRetryScreen, 'Retry', {
      params: { sid: '735' },
      responses: {
        '/paymentStatus': () => statusOfOrder('100007001', states.shift()),
        '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"},{"code":"cashondelivery","name":"Cash on Delivery"}]' },
      },
    });
    fireEvent.click(await screen.findByTestId(button));
    await screen.findByText(/while we confirm your payment/);
    expect([...requestsTo('/retry/sid/735'), ...requestsTo('/reviewCart/')]).toEqual([]);
  },
);

test('offers only online payment and cash on delivery for an unpaid order, in the sequence of the response', async () => {
  await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '735' },
    responses: {
      '/paymentStatus': statusOfOrder('100007001'),
      '/source/app': { payment_methods: '[{"code":"cashondelivery"},{"code":"card"},{"code":"pg"}]' },
    },
  });
  await screen.findByTestId('retryPaymentButton');
  expect(screen.getAllByTestId(/PaymentButton|DeliveryButton/).map(({ dataset }) => dataset.testid)).toEqual([
    'cashOnDeliveryButton',
    'retryPaymentButton',
  ]);
});

test.each([
  ['the order for which the payment was started', '100007001', '/retry/sid/736'],
  ['a newer order that another device has left unpaid', '100007002', '/retry/sid/'],
])('pays the order on the screen if it is %s', async (_, order_id, called) => {
  setOrderOfPayment('736', '100007001');
  const { requestsTo } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '736' },
    responses: {
      '/paymentStatus': statusOfOrder(order_id),
      '/order_id/100007001': UNPAID,
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
  });
  fireEvent.click(await screen.findByTestId('retryPaymentButton'));
  await waitFor(() => expect(requestsTo(called)).toHaveLength(1));
});

test('if another device has started a new order, the buttons still edit and pay only the order on the screen', async () => {
  remoteConfig.setDefaults({ edit_cart_experiment: '1' });
  setOrderOfPayment('737', '100007001');
  const orders = ['100007001', '100007002', '100007002', '100007001', '100007002'];
  const detailed = (order_id = '') => ({
    ...statusOfOrder(order_id),
    order_details: JSON.stringify([{ type: 'standard', delivery_slot: `Slot of ${order_id}`, order_items: [] }]),
  });
  const { requestsTo } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '737' },
    responses: {
      '/paymentStatus': () => detailed(orders.shift()),
      '/order_id/100007001': UNPAID,
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/reviewCart/': { status: 'error', message: 'No' },
      '/retry/sid/737': { url: 'http://shop/checkout/onepage/cancelled/' },
    },
  });
  const tap = (button: string) => act(async () => void fireEvent.click(screen.getByTestId(button)));
  await screen.findByText('Slot of 100007001');
  await tap('editCartButton');
  await screen.findByText(/another unpaid order/);
  await screen.findByText('Slot of 100007002');
  expect(requestsTo('/reviewCart/')).toHaveLength(0);
  await tap('editCartButton');
  await waitFor(() => expect(requestsTo('/reviewCart/')).toHaveLength(1));
  // The server rejects the request to edit the cart. The app then fetches the payment status again, and gets that of the first order.
  await screen.findByText('Slot of 100007001');
  await tap('retryPaymentButton');
  await waitFor(() => expect(requestsTo('/retry/sid/737')).toHaveLength(1));
});

const confirmed = (...numbers: string[]) => ({ orders: JSON.stringify(numbers.map((order_id) => ({ order_id }))) });
const listed = (number: string, status: string, more = {}) => ({ item: [{ entity_id: '7', number, status, itemList: [], ...more }] });

test.each([
  ['listed as unpaid keeps the retry screen open', confirmed('200'), listed('200', 'pending_payment'), 'Retry'],
  ['that was not placed keeps the retry screen open', UNPAID, {}, 'Retry'],
  ['cancelled on another device keeps the retry screen open', confirmed('200'), listed('200', 'Canceled'), 'Retry'],
  ['with a delayed payment opens the success screen', confirmed('200'), listed('200', 'pending'), 'Success'],
  ['with only a membership plan opens the success screen', confirmed('200'), listed('200', 'delivered', { is_virtual: '1' }), 'Success'],
  ['split into two deliveries opens the success screen', confirmed('200', '201', '202'), listed('202', 'Pending'), 'Success'],
])('while the server reports an older unpaid order, a newer order %s', async (_, confirmation, orders, page) => {
  setOrderOfPayment('739', '200');
  const { route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '739' },
    responses: {
      '/paymentStatus': statusOfOrder('199'),
      '/order_id/200': confirmation,
      '/offset/0': orders,
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
    otherRoutes: ['Success'],
  });
  await waitFor(() =>
    expect([route()?.name, screen.queryAllByTestId('retryPaymentButton').length]).toEqual([page, page === 'Retry' ? 1 : 0]),
  );
  if (page === 'Success') expect(route()?.params).toEqual({ orderId: '200' });
});

test('does not pay an older order if the order list fails to load, because the newer order may be paid', async () => {
  setOrderOfPayment('754', '200');
  const { requestsTo } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '754' },
    responses: {
      '/paymentStatus': statusOfOrder('199'),
      '/order_id/200': confirmed('200'),
      '/offset/0': { status: 'error', message: 'Please try again later' },
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
  });
  await act(async () => void fireEvent.click(await screen.findByTestId('retryPaymentButton')));
  screen.getByText(/couldn't confirm your payment/);
  expect(requestsTo('/retry/sid/')).toEqual([]);
});

test('a failed payment does not open the success screen, even if another order is paid', async () => {
  setOrderOfPayment('743', '200');
  const { route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '743' },
    responses: {
      '/paymentStatus': statusOfOrder('201', 1),
      '/order_id/200': UNPAID,
      '/order_id/201': confirmed('201'),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
    otherRoutes: ['Success'],
  });
  await screen.findByText(/couldn't confirm your payment/);
  expect(route()?.name).toBe('Retry');
});

test('opens the success screen for a new order that keeps the payment ID of the order it replaces', async () => {
  setOrderOfPayment('745', '200');
  setOrderOfPayment('745', '201');
  const { route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '745' },
    responses: { '/paymentStatus': statusOfOrder('201', 1), '/order_id/200': UNPAID, '/order_id/201': confirmed('201') },
    otherRoutes: ['Success'],
  });
  await waitFor(() => expect(route()).toMatchObject({ name: 'Success', params: { orderId: '201' } }));
});

test('opens the success screen for an order with several shipments, even if the server reports only one of them', async () => {
  setOrderOfPayment('744', '200');
  const { route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '744' },
    responses: { '/paymentStatus': statusOfOrder('201', 1), '/order_id/200': UNPAID, '/order_id/201': confirmed('200', '201', '202') },
    otherRoutes: ['Success'],
  });
  await waitFor(() => expect(route()).toMatchObject({ name: 'Success', params: { orderId: '201' } }));
});

test('while the screen shows an older order, the payment for the newer order opens the success screen', async () => {
  setOrderOfPayment('741', '200');
  const { respondWith, route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '741' },
    responses: {
      '/paymentStatus': { ...statusOfOrder('199'), poll_interval: 0.2, polling_count: 50 },
      '/order_id/200': UNPAID,
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
    otherRoutes: ['Success'],
  });
  await screen.findByText(/This is another unpaid order/);
  respondWith({ '/order_id/200': confirmed('200'), '/offset/0': listed('200', 'pending') });
  await waitFor(() => expect(route()).toMatchObject({ name: 'Success', params: { orderId: '200' } }));
});

test('confirms a payment that was successful at the gateway instead of charging again, even if the server reports an older order', async () => {
  setOrderOfPayment('742', '200');
  const lost = { '/sid/742/src/app': new Error('No connection') };
  mockServer(lost);
  await expect(confirmPayment({ gateway: 'juspay', sid: '742' })).rejects.toThrow();
  const { respondWith, requestsTo, route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '742' },
    responses: {
      ...lost,
      '/paymentStatus': statusOfOrder('199'),
      '/order_id/200': UNPAID,
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
    otherRoutes: ['Success'],
  });
  await screen.findByText(/couldn't confirm your payment/);
  respondWith({ '/sid/742/src/app': { order_id: '200' }, '/order_id/200': confirmed('200'), '/offset/0': listed('200', 'pending') });
  fireEvent.click(screen.getByTestId('retryPaymentButton'));
  await waitFor(() => expect(route()).toMatchObject({ name: 'Success', params: { orderId: '200' } }));
  expect([requestsTo('/sid/742/src/app').length, requestsTo('/retry/sid/742').length]).toEqual([2, 0]);
});

test('after some minutes in the bank app, does not report a failed payment before all polls are done', async () => {
  const { requestsTo } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '748' },
    responses: {
      '/paymentStatus': { ...statusOfOrder('100007001', 3), poll_interval: 0.3, polling_count: 3 },
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
  });
  await waitFor(() => expect(requestsTo('/paymentStatus')).toHaveLength(1));
  const now = Date.now();
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now + 600_000);
  await act(leaveAndReturn);
  await waitFor(() => expect(requestsTo('/paymentStatus').length).toBeGreaterThan(1));
  expect(screen.queryByText('Payment Failed')).toBeNull();
  clock.mockRestore();
  await screen.findByText('Payment Failed');
  // These are the first request, the request after the return to the app, and three polls.
  expect(requestsTo('/paymentStatus')).toHaveLength(5);
  await act(leaveAndReturn);
  expect([requestsTo('/paymentStatus').length, screen.queryAllByText('Payment Failed').length]).toEqual([6, 1]);
});

test('a payment that arrives after the polling has ended is not charged again', async () => {
  const states = [3, 3, 3, 1];
  const { requestsTo, route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '740' },
    responses: {
      // The app polls only once, right after the first response.
      '/paymentStatus': () => ({ ...statusOfOrder('100007001', states.shift()), poll_interval: 0.001, polling_count: 1 }),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
    otherRoutes: ['Success'],
  });
  await screen.findByText('Payment Failed');
  // The retry button must still be there after a visit to the bank's app.
  await act(leaveAndReturn);
  await waitFor(() => expect(requestsTo('/paymentStatus')).toHaveLength(3));
  fireEvent.click(screen.getByTestId('retryPaymentButton'));
  await waitFor(() => expect(route()?.name).toBe('Success'));
  expect(requestsTo('/retry/sid/740')).toEqual([]);
});

test('leaving an unconfirmed payment opens the home screen and refetches the active orders, in case the order is paid', async () => {
  const { requestsTo, route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '738' },
    responses: { '/paymentStatus': new Error('No connection'), '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' } },
  });
  fireEvent.click(await screen.findByTestId('goBackButton'));
  await waitFor(() => expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Home' } }));
  expect(requestsTo('/activeorders')).toHaveLength(1);
});

test.each([
  [
    'if the payment status has not loaded, the "Go back" button requests it again and shows the unpaid order',
    { '/paymentStatus': new Error('No connection') },
    'Retry',
    0,
  ],
  [
    'if the payment methods have not loaded, the "Go back" button puts the items back into the cart',
    { '/source/app': new Error('No connection') },
    'HomeTab',
    1,
  ],
])('%s', async (_, lost, page, edits) => {
  queryClient.setDefaultOptions({ queries: { ...queryClient.getDefaultOptions().queries, retry: false } });
  const responses = {
    '/paymentStatus': statusOfOrder('100007001'),
    '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    '/reviewCart/': {},
  };
  const { respondWith, requestsTo, route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '749' },
    responses: { ...responses, ...lost },
  });
  const button = await screen.findByTestId('goBackButton');
  respondWith({ '/paymentStatus': responses['/paymentStatus'] });
  await act(async () => void fireEvent.click(button));
  await waitFor(() => expect(screen.queryByTestId('goBackButton')).toBeNull());
  expect([route()?.name, requestsTo('/reviewCart/').length]).toEqual([page, edits]);
});

test('does not show the previous cart if the cart request fails after the items were put back into the cart', async () => {
  remoteConfig.setDefaults({ edit_cart_experiment: '1' });
  store.set(cartWriteAtom, CartModel({}));
  const { route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '752' },
    responses: {
      '/paymentStatus': statusOfOrder('100007001'),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/reviewCart/': {},
      '/xmlconnect/cart': new Error('No connection'),
    },
  });
  fireEvent.click(await screen.findByTestId('editCartButton'));
  await waitFor(() => expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Cart' } }));
  expect(store.get(cartReadAtom)).toBeNull();
});

test('blocks back navigation while waiting for a payment, even if the server returns errors', async () => {
  const goBack = jest.fn(() => true);
  const stopListening = onBackPress(goBack);
  const responses = [{ ...statusOfOrder('100007001', 3), poll_interval: 0.1, polling_count: 50 }];
  const { requestsTo, route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '747' },
    responses: {
      '/paymentStatus': () => responses.shift() ?? { status: 'error', message: 'Not signed in' },
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
  });
  await waitFor(() => expect(requestsTo('/paymentStatus').length).toBeGreaterThan(2));
  await act(async () => void fireEvent.keyDown(document.body, { key: 'Escape' }));
  expect([route()?.name, requestsTo('/xmlconnect/cart').length]).toEqual(['Retry', 0]);
  expect(goBack).not.toHaveBeenCalled();
  stopListening();
});

test.each([
  ['the cart cannot be loaded', '750', new Error('No connection')],
  ['the cart is empty', '751', {}],
])('if the payment status never loads and %s, the retry screen reopens only once after the customer has left it', async (_, sid, cart) => {
  clearUnconfirmedOrder();
  store.set(acceptedOrderWriteAtom, null);
  const { respondWith, navigation, route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid },
    responses: {
      '/paymentStatus': new Error('No connection'),
      '/xmlconnect/cart': cart,
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
  });
  const leave = async () => {
    fireEvent.click(await screen.findByTestId('goBackButton'));
    await waitFor(() => expect(route()?.name).toBe('HomeTab'));
    expect(store.get(acceptedOrderReadAtom)).toBeNull();
    respondWith({ '/xmlconnect/cart': {} });
    await act(async () => void (await runMutation(getCartMutation)));
    const acceptedOrder = store.get(acceptedOrderReadAtom);
    store.set(acceptedOrderWriteAtom, null);
    await act(async () => navigation.navigate('Retry', { sid }));
    return acceptedOrder;
  };
  expect(await leave()).toEqual({ isOnline: true, sid });
  expect(await leave()).toBeNull();
  // Now the payment ID belongs to a new order, which has replaced the old one. The retry screen reopens once for the new order, too.
  setOrderOfPayment(sid, '301');
  expect(await leave()).toEqual({ isOnline: true, sid });
});

test('the retry screen reopens after the customer has left it, even if the payment status failed to load on one visit', async () => {
  clearUnconfirmedOrder();
  const { respondWith, navigation, route } = await openScreen(OrderRetryScreen, 'Retry', {
    params: { sid: '753' },
    responses: {
      '/paymentStatus': statusOfOrder('100007001'),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
      '/xmlconnect/cart': {},
    },
  });
  // In the last turn, the payment status fails to load from the start.
  for (const turn of [1, 2, 3]) {
    const retry = await screen.findByTestId('retryPaymentButton');
    respondWith({ '/paymentStatus': new Error('No connection') });
    if (turn < 3) await act(async () => void fireEvent.click(retry));
    fireEvent.click(await screen.findByTestId('goBackButton'));
    await waitFor(() => expect(route()?.name).toBe('HomeTab'));
    await act(async () => void (await runMutation(getCartMutation)));
    expect([turn, store.get(acceptedOrderReadAtom)]).toEqual([turn, { isOnline: true, sid: '753' }]);
    store.set(acceptedOrderWriteAtom, null);
    if (turn < 2) respondWith({ '/paymentStatus': statusOfOrder('100007001') });
    await act(async () => navigation.navigate('Retry', { sid: '753' }));
  }
});
