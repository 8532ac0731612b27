import { serve } from '#test/serve';
import { store } from '@/core/atoms';
import { clearOrderedCart } from '@/features/cart/cart-api';
import { customerInfoWriteAtom } from '@/state/customer';
import { globalErrorReadAtom } from '@/state/global-error';

import { asOrderConfirmation } from './order-confirmation';
import { readRefund } from './read-refund';

const order = { order_id: '1', savings: '12.50', shipping_amount: '40.00', shipping_discount: '5' };
const parent = { order_id: '9', type: 'parent', savings: 30, shipping_amount: '80' };
const NOTHING = { savings: 0, shippingCharges: 0, shippingDiscount: 0 };

test.each([
  {
    name: 'one order speaks for itself',
    orders: [order],
    expected: { savings: '12.50', shippingCharges: 40, shippingDiscount: 5, isSplitOrder: false },
  },
  {
    name: 'a split one is summed up by its parent',
    orders: [order, parent, order],
    expected: { savings: 30, shippingCharges: 80, shippingDiscount: 0, isSplitOrder: true },
  },
  { name: 'one order with a parent is not split', orders: [order, parent], expected: { savings: 30, isSplitOrder: false } },
  { name: 'several without a parent have no sum', orders: [order, order], expected: { ...NOTHING, isSplitOrder: true } },
  { name: 'no order at all', orders: [], expected: { ...NOTHING, isSplitOrder: false } },
])('$name', ({ orders, expected }) => {
  expect(asOrderConfirmation({ orders: JSON.stringify(orders) })).toMatchObject(expected);
});

test('odd fields of an order are left out', () => {
  const odd = {
    order_id: null,
    type: 7,
    savings: {},
    shipping_amount: '40 INR',
    delivery_info: [],
    order_items: [null, { name: {}, qty: '2.000' }],
  };
  expect(asOrderConfirmation({ orders: JSON.stringify([null, odd]) })).toMatchObject({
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
])('redirect_to_tracking %p leads to %p', (redirect_to_tracking, trackedId) => {
  expect(asOrderConfirmation({ orders: '[]', redirect_to_tracking })?.trackedId).toBe(trackedId);
});

test('orders that can not be read are a failure, not a purchase of nothing', () => {
  for (const orders of ['[{"order_id"', '{}', undefined]) expect(asOrderConfirmation({ orders })).toBeUndefined();
});

test('what is read anew once an order was paid or given up opens no popup over its page when the connection is lost', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const lost = new Error('lost');
  const { asked } = serve({ '/info': lost, '/activeorders': lost, '/freeshipping': lost, '/resetCart': lost });
  clearOrderedCart();
  await readRefund();
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(['/info', '/activeorders', '/freeshipping', '/resetCart'].map((end) => asked(end).length)).toEqual([1, 1, 1, 1]);
  expect(store.get(globalErrorReadAtom)).toBeNull();
});
