import { canCancelUnpaidOrder } from './can-cancel-unpaid-order';
import { asPaymentStatus } from './payment-status';
import { INITIAL_STATE, applyPaymentStatus, type UnpaidOrder } from './unpaid-order';

function response(status: unknown, more = {}) {
  const read = asPaymentStatus({ status, order_details: '[]', ...more });
  if (!read) throw new Error('Invalid response');
  return read;
}
const applyAll = (statuses: (ReturnType<typeof response> | null)[]): UnpaidOrder =>
  statuses.reduce((order: UnpaidOrder, each, index) => applyPaymentStatus({ ...order, polls: index }, each), INITIAL_STATE);

test.each([
  ['waits while the server expects the payment', [response(3)], 'waiting', false],
  ['stops waiting after the maximum number of requests', [response(3), response(3), response(3), response(3)], 'gaveUp', false],
  [
    'stops waiting after the second request if the server allows only one more',
    [response('3', { polling_count: 1 }), response(3, { polling_count: 1 })],
    'gaveUp',
    false,
  ],
  ['stops waiting with an unknown status if the requests get no response', [response(3), null, null, null], 'gaveUp', true],
  [
    'has an unknown status if a request after the wait gets no response',
    [response(3), response(3), response(3), response(3), null],
    'gaveUp',
    true,
  ],
  ['has an unknown status if the first request gets no response', [null], 'main', true],
  ['has a known status again once a response arrives', [null, response(2)], 'main', false],
  ['shows the order as unpaid if the response has no status', [response(undefined)], 'main', false],
  ['shows the order as paid once the payment has arrived', [response(3), response('1')], 'paid', false],
  ['shows a cancelled order as cancelled, even if it was paid', [response(1, { cancelled: '1' })], 'cancelled', false],
])('the screen for an unpaid order %s', (_, statuses, view, isUnknown) => {
  expect(applyAll(statuses)).toMatchObject({ view, isUnknown });
});

test('an unpaid order keeps its message and its permissions if the next response for the same order omits them', () => {
  const first = response(3, { order_id: '7', msg: 'Your bank is slow', pay_on_delivery: 1, show_edit_cart: 1, allow_cancel: '0' });
  const texts = { message: 'Your bank is slow', isPayOnDelivery: true, canEditCart: true, canCancel: false };
  expect(applyAll([first, response(2, { order_id: '7' })]).status).toMatchObject(texts);
  expect(applyAll([first, response(2, { order_id: '8' })]).status).toMatchObject({
    message: '',
    isPayOnDelivery: false,
    canEditCart: false,
    canCancel: null,
  });
});

test('the payment status lists the shipments in a fixed sequence', () => {
  const parts = [
    { type: 'express', delivery_slot: 'Today : 30 minutes - Express Delivery', order_items: [{ name: 'Prawns' }], amount_pending: '10' },
    { type: 'standard', delivery_slot: 'Tomorrow', order_items: [{ name: 'Rice' }] },
    { type: 'parent', amount_pending: '240.00' },
  ];
  const status = response(2, { order_details: JSON.stringify(parts) });
  expect(status.shipments.map(({ kind, slot }) => [kind, slot])).toEqual([
    ['standard', 'Tomorrow'],
    ['express', 'Today : 30 minutes'],
  ]);
  expect(status.amountPending).toBe('240.00');
});

test('does not read a payment status from a response without valid order details', () => {
  for (const invalid of [{ status: 0 }, { status: 1, order_details: 'no list' }, { data: { products: 'many' }, item: 7 }])
    expect(asPaymentStatus(invalid)).toBeUndefined();
});

test.each([
  [
    'is the amount of the parent order',
    [
      ['express', '10'],
      ['parent', '240.00'],
      ['standard', '5'],
    ],
    '240.00',
  ],
  [
    'is the amount of the parent order, even if it contains a comma',
    [
      ['parent', '1,199.00'],
      ['standard', '5'],
    ],
    '1,199.00',
  ],
  [
    'is the first amount above 0, except for the mini factory, if there is no parent order',
    [
      ['mini_factory', '7'],
      ['standard', '0'],
      ['express', '10'],
      ['klvdaily', '5'],
    ],
    '10',
  ],
  ['is 0 if nothing is left to pay', [['standard', '0.00']], '0.00'],
])('the amount to pay %s', (_, parts, amount) => {
  const details = parts.map(([type, amount_pending]) => ({ type, amount_pending }));
  expect(response(2, { order_details: JSON.stringify(details) }).amountPending).toBe(amount);
});

test('pay_on_delivery and show_edit_cart count as true if they have any truthy value, even the text "0"', () => {
  expect(response(2, { pay_on_delivery: 'yes', show_edit_cart: '0' })).toMatchObject({ isPayOnDelivery: true, canEditCart: true });
  expect(response(2, { pay_on_delivery: 0, show_edit_cart: '' })).toMatchObject({ isPayOnDelivery: false, canEditCart: false });
});

test.each([
  ['can be cancelled if the setting for all orders allows it', [response(2)], true, false, true],
  ["can't be cancelled if its own setting forbids it", [response(2, { allow_cancel: '0' })], true, false, false],
  ['can be cancelled if only its own setting allows it', [response(2, { allow_cancel: '1' })], false, false, true],
  [
    "can't be cancelled once a later response forbids it",
    [response(2, { allow_cancel: '1' }), response(2, { allow_cancel: '0' })],
    true,
    false,
    false,
  ],
  ["can't be cancelled if its products can go back into the cart", [response(2)], true, true, false],
  [
    "can't be cancelled after the app has given up waiting for the payment",
    [response(3, { polling_count: 1 }), response(3, { polling_count: 1 })],
    true,
    false,
    false,
  ],
])('an unpaid order %s', (_, statuses, canCancelAnyOrder, canEditCart, expected) => {
  expect(canCancelUnpaidOrder(applyAll(statuses), { canCancelAnyOrder, canEditCart })).toBe(expected);
});
