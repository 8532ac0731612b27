import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { clearOrderedCart } from '@/features/cart/cart-api';
import { customerInfoWriteAtom } from '@/state/customer';
import { globalErrorReadAtom } from '@/state/global-error';

import { asOrderConfirmation } from './order-confirmation';
import { refetchAfterRefund } from './refetch-after-refund';

const order = { order_id: '1', savings: '12.50', shipping_amount: '40.00', shipping_discount: '5' };
const parent = { order_id: '9', type: 'parent', savings: 30, shipping_amount: '80' };
const NOTHING = { savings: 0, shippingCharges: 0, shippingDiscount: 0 };

test.each([
  {
    name: 'a single order has its own amounts',
    orders: [order],
    expected: { savings: '12.50', shippingCharges: 40, shippingDiscount: 5, isSplitOrder: false },
  },
  {
    name: 'a split order has the amounts of its parent order',
    orders: [order, parent, order],
    expected: { savings: 30, shippingCharges: 80, shippingDiscount: 0, isSplitOrder: true },
  },
  { name: 'a single order with a parent order is not split', orders: [order, parent], expected: { savings: 30, isSplitOrder: false } },
  { name: 'a split order without a parent order has no amounts', orders: [order, order], expected: { ...NOTHING, isSplitOrder: true } },
  { name: 'an empty list of orders has no amounts', orders: [], expected: { ...NOTHING, isSplitOrder: false } },
])('order confirmation: $name', ({ orders, expected }) => {
  expect(asOrderConfirmation({ orders: JSON.stringify(orders) })).toMatchObject(expected);
});

test('invalid fields of an order are ignored', () => {
  const invalid = {
    order_id: null,
    type: 7,
    savings: {},
    shipping_amount: '40 INR',
    delivery_info: [],
    order_items: [null, { name: {}, qty: '2.000' }],
  };
  expect(asOrderConfirmation({ orders: JSON.stringify([null, invalid]) })).toMatchObject({
    savings: 0,
    shippingCharges: 40,
    orders: [{ order_items: [{ qty: '2.000' }] }],
  });
  expect(asOrderConfirmation({ orders: JSON.stringify([{ order_items: null }]) })?.orders).toEqual([{}]);
});

test.each([
  ['{"id":"77"}', '77'],
  ['{}', null],
  ['null', null],
  ['', null],
  ['{"id":', null],
  [undefined, null],
])('the trackedId from redirect_to_tracking %p is %p', (redirect_to_tracking, trackedId) => {
  expect(asOrderConfirmation({ orders: '[]', redirect_to_tracking })?.trackedId).toBe(trackedId);
});

test('an order confirmation with an invalid list of orders is an error, not an empty purchase', () => {
  for (const orders of ['[{"order_id"', '{}', undefined]) expect(asOrderConfirmation({ orders })).toBeUndefined();
});

test('refetching data after a paid or cancelled order opens no error popup when the connection fails', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const lost = new Error('lost');
  const { requestsTo } = mockServer({ '/info': lost, '/activeorders': lost, '/freeshipping': lost, '/resetCart': lost });
  clearOrderedCart();
  await refetchAfterRefund();
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(['/info', '/activeorders', '/freeshipping', '/resetCart'].map((end) => requestsTo(end).length)).toEqual([1, 1, 1, 1]);
  expect(store.get(globalErrorReadAtom)).toBeNull();
});
