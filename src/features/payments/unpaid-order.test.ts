import { canCancelUnpaidOrder } from './can-cancel-unpaid-order';
import { asPaymentStatus } from './payment-status';
import { UNASKED, hearOfPayment, type UnpaidOrder } from './unpaid-order';

function answer(status: unknown, more = {}) {
  const read = asPaymentStatus({ status, order_details: '[]', ...more });
  if (!read) throw new Error('Nobody can read it');
  return read;
}
const hear = (answers: (ReturnType<typeof answer> | null)[]): UnpaidOrder =>
  answers.reduce((order: UnpaidOrder, each, index) => hearOfPayment({ ...order, polls: index }, each), UNASKED);

test.each([
  ['awaited at first', [answer(3)], 'waiting', false],
  ['awaited as often as the shop asks for', [answer(3), answer(3), answer(3), answer(3)], 'gaveUp', false],
  ['one question only', [answer('3', { polling_count: 1 }), answer(3, { polling_count: 1 })], 'gaveUp', false],
  ['no answer while waiting', [answer(3), null, null, null], 'gaveUp', true],
  ['no answer after a wait in vain', [answer(3), answer(3), answer(3), answer(3), null], 'gaveUp', true],
  ['no answer at all', [null], 'main', true],
  ['known after a silence', [null, answer(2)], 'main', false],
  ['no money, without a word', [answer(undefined)], 'main', false],
  ['paid at last', [answer(3), answer('1')], 'paid', false],
  ['cancelled wins over paid', [answer(1, { cancelled: '1' })], 'cancelled', false],
])('payment status: %s', (_, answers, view, isUnknown) => {
  expect(hear(answers)).toMatchObject({ view, isUnknown });
});

test('keeps the message and the permissions if the next response for the same order omits them', () => {
  const first = answer(3, { order_id: '7', msg: 'Your bank is slow', pay_on_delivery: 1, show_edit_cart: 1, allow_cancel: '0' });
  const said = { message: 'Your bank is slow', isPayOnDelivery: true, canEditCart: true, canCancel: false };
  expect(hear([first, answer(2, { order_id: '7' })]).status).toMatchObject(said);
  expect(hear([first, answer(2, { order_id: '8' })]).status).toMatchObject({
    message: '',
    isPayOnDelivery: false,
    canEditCart: false,
    canCancel: null,
  });
});

test('lists the shipments in a fixed order, and takes the amount to pay from the parent entry', () => {
  const parts = [
    { type: 'express', delivery_slot: 'Today : 30 minutes - Express Delivery', order_items: [{ name: 'Prawns' }], amount_pending: '10' },
    { type: 'standard', delivery_slot: 'Tomorrow', order_items: [{ name: 'Rice' }] },
    { type: 'parent', amount_pending: '240.00' },
  ];
  const status = answer(2, { order_details: JSON.stringify(parts) });
  expect(status.shipments.map(({ kind, slot }) => [kind, slot])).toEqual([
    ['standard', 'Tomorrow'],
    ['express', 'Today : 30 minutes'],
  ]);
  expect(status.amountPending).toBe('240.00');
});

test('does not read a payment status from a response without order items', () => {
  for (const odd of [{ status: 0 }, { status: 1, order_details: 'no list' }, { data: { products: 'many' }, item: 7 }])
    expect(asPaymentStatus(odd)).toBeUndefined();
});

test.each([
  [
    'of the parent, which rules',
    [
      ['express', '10'],
      ['parent', '240.00'],
      ['standard', '5'],
    ],
    '240.00',
  ],
  [
    'of the parent, also when it is written for people',
    [
      ['parent', '1,199.00'],
      ['standard', '5'],
    ],
    '1,199.00',
  ],
  [
    'of the first part that has one',
    [
      ['mini_factory', '7'],
      ['standard', '0'],
      ['express', '10'],
      ['klvdaily', '5'],
    ],
    '10',
  ],
  ['nothing is left', [['standard', '0.00']], '0.00'],
])('the amount to pay: %s', (_, parts, amount) => {
  const details = parts.map(([type, amount_pending]) => ({ type, amount_pending }));
  expect(answer(2, { order_details: JSON.stringify(details) }).amountPending).toBe(amount);
});

test('any non-empty value turns a permission on, even "0"', () => {
  expect(answer(2, { pay_on_delivery: 'yes', show_edit_cart: '0' })).toMatchObject({ isPayOnDelivery: true, canEditCart: true });
  expect(answer(2, { pay_on_delivery: 0, show_edit_cart: '' })).toMatchObject({ isPayOnDelivery: false, canEditCart: false });
});

test.each([
  ['as the shop says of all orders', [answer(2)], true, false, true],
  ['but for this one', [answer(2, { allow_cancel: '0' })], true, false, false],
  ['and this one alone', [answer(2, { allow_cancel: '1' })], false, false, true],
  ['until the shop takes that back', [answer(2, { allow_cancel: '1' }), answer(2, { allow_cancel: '0' })], true, false, false],
  ['unless its goods can go back into the cart', [answer(2)], true, true, false],
  ['unless the money may still arrive', [answer(3, { polling_count: 1 }), answer(3, { polling_count: 1 })], true, false, false],
])('checks whether an unpaid order can be cancelled: %s', (_, answers, canCancelAnyOrder, canEditCart, expected) => {
  expect(canCancelUnpaidOrder(hear(answers), { canCancelAnyOrder, canEditCart })).toBe(expected);
});
