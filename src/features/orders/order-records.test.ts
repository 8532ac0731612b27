import dayjs from 'dayjs';

import { getPhoneFromAddress, sanitizeAddress } from './order-address';
import { OrderDetailsModel } from './order-details';
import { OrderListModel, asOrderList } from './order-list';
import { getFormattedOrderDate, getIsOrderTrackable, getOrderStatus, getShownStatus } from './order-rules';

const hoursAgo = (hours: number) => dayjs().subtract(hours, 'hour').format('YYYY-MM-DDTHH:mm:ss');

test.each([
  ['Pending', 'confirmed', true],
  ['QUEUED', 'queued', true],
  ['Processing', 'processing', false],
  ['PENDING_PAYMENT', 'Pending Payment', false],
  ['Pending Payment', 'Pending Payment', false],
  ['Canceled', 'canceled', false],
])('an order with status "%s" is shown as "%s" (can be cancelled: %p)', (status, shown, canCancel) => {
  const [row] = OrderListModel({ item: { entity_id: 7, status } }).items;
  expect(getOrderStatus(status)).toBe(shown);
  expect(row).toMatchObject({ entityId: '7', orderedStatus: shown, orderCancelable: canCancel, totalProductCount: 0, productName: '' });
});

// With a limit of N days, customers can report an issue for N - 1 days.
test.each([
  [10, 'shipped', '2', true],
  [30, 'shipped', '2', false],
  [10, 'Processing', '2', false],
  [1, 'shipped', '1', false],
  [1, 'shipped', '', false],
])(
  '%p hours after an order (status: %s, report_issue_timelimit: %p), orderIssueReportable is %p',
  (hours, status, report_issue_timelimit, expected) => {
    const created = hoursAgo(hours);
    const order = { '@attributes': { number: '9', label: `Order #9 - 2 - ${status}` } };
    const list = {
      '@attributes': { report_issue_timelimit },
      item: [{ entity_id: '7', status, created_timestamp: created, is_delivered: '1' }],
    };
    expect(OrderListModel(list).items[0]).toMatchObject({ orderIssueReportable: expected, orderedStatus: 'Delivered' });
    expect(OrderDetailsModel({ order, report_issue_timelimit }, created).orderIssueReportable).toBe(expected);
    expect(OrderDetailsModel({ order, report_issue_timelimit })).toMatchObject({
      orderIssueReportable: false,
      canUseHelp: false,
      orderedOn: '',
    });
  },
);

test.each([
  ['shipped', 'Delivered', 'Delivered'],
  ['processing', 'Delivered', 'Delivered'],
  ['canceled', 'Delivered', 'canceled'],
  ['shipped', 'confirmed', 'confirmed'],
  ['shipped', '', 'shipped'],
  ['', 'confirmed', 'confirmed'],
])('an order with status "%s", opened from a screen that showed "%s", is shown as "%s"', (status, known, shown) =>
  expect(getShownStatus(status, known)).toBe(shown),
);

test.each([
  [
    { otp: 4711, title: 'Your code' },
    { otp: '4711', title: 'Your code' },
  ],
  [{}, null],
  [[], null],
])('delivery code %j is read as %j', (delivery_otp, deliveryOtp) =>
  expect(OrderListModel({ item: { entity_id: '7', delivery_otp } }).items[0]?.deliveryOtp).toEqual(
    deliveryOtp && expect.objectContaining(deliveryOtp),
  ),
);

test('an order list is valid if its items are missing, null or empty', () => {
  for (const none of [{ status: 'success' }, { item: null }, { item: '' }, { item: [] }]) expect(asOrderList(none)).toBe(none);
  for (const invalid of ['a page', { item: 'none' }, { item: [7] }]) expect(asOrderList(invalid)).toBeUndefined();
});

test('products are listed before the membership plan that was bought with them', () => {
  const plan = { name: 'Orvane', entity_type: 'virtual' };
  const fish = { name: 'Pomfret', imageURL: 'fish.png' };
  const rowOf = (itemList: unknown) => OrderListModel({ item: { entity_id: '7', itemList } }).items[0];
  expect(rowOf([plan, fish])).toMatchObject({ productName: 'Pomfret', imageURI: 'fish.png', totalProductCount: 2 });
  expect(rowOf(plan)).toMatchObject({ productName: 'Orvane', totalProductCount: 1 });
  const line = {
    ...fish,
    '@attributes': { product_id: '3' },
    qty: { value: ['2', '1'] },
    price: { excluding_tax: { '@attributes': { value: 'INR9' } } },
  };
  const [first] = OrderDetailsModel({ ordered_items: { item: [plan, line] } }).items;
  expect(JSON.stringify(first)).toBe(
    '{"productId":"3","name":"Pomfret","price":"INR9","qty":"2","subTotal":"","entityType":"","imageURL":"fish.png"}',
  );
});

test.each([
  ['Asha\n12 Lake View\nBengaluru\nT: 98765', 'Asha, 12 Lake View, Bengaluru', '98765'],
  ['Asha\n12 Lake View\nT: +91: 98765\nLand Mark: Metro', 'Asha, 12 Lake View, Land Mark: Metro', '98765'],
  [' Asha\n12 Lake View\n', ' Asha\n12 Lake View\n', ''],
  ['Asha\nLand Mark: Metro', 'Asha\nLand Mark: Metro', ''],
  ['Asha\nt: 98765', 'Asha\nt: 98765', ''],
])('address %j is formatted as %j, with phone number %j', (text, address, phone) => {
  expect([sanitizeAddress(text), getPhoneFromAddress(text)]).toEqual([address, phone]);
});

test('order details contain the total, the store credit and the amount due as the server sends them', () => {
  const totals = { grand_total: 'INR500', amount_storecredit: 'INR100', amount_due: 'INR400' };
  expect(OrderDetailsModel({ totals })).toMatchObject({ grandTotal: 'INR500', amountStorecredit: 'INR100', amountDue: 'INR400' });
});

test('only an active order that was not cancelled can be tracked', () => {
  const active = [{ entity_id: 7 }];
  expect([
    getIsOrderTrackable(active, 'shipped', '7'),
    getIsOrderTrackable(active, 'Canceled', '7'),
    getIsOrderTrackable(active, 'shipped', '8'),
  ]).toEqual([true, false, false]);
  expect(getIsOrderTrackable(null, 'shipped', '7')).toBe(false);
});

test('getFormattedOrderDate formats a valid date and returns an empty string for an invalid one', () => {
  const date = '2026-03-05T16:07:00';
  expect(getFormattedOrderDate({ date })).toBe('05 Mar 2026 at 04:07 PM');
  expect(getFormattedOrderDate({ date, hideTime: true })).toBe('05 Mar 2026');
  for (const none of [undefined, '', 'yesterday']) expect(getFormattedOrderDate({ date: none })).toBe('');
});
