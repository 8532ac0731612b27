import { getPaymentReturn } from './payment-return';

test.each([
  ['has ended', 'https://shop.test/checkout/return/success/order/100/?src=app', { isPaid: true, orderId: '100' }],
  ['only names its end', 'https://bank.test/pay?then=https://shop.test/checkout/return/success/order/100/', null],
])('reads the payment result only from the path of the URL: the payment %s', (_, url, end) =>
  expect(getPaymentReturn(url, '7')).toEqual(end),
);
