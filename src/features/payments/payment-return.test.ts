import { getPaymentReturn } from './payment-return';

test.each([
  [
    'the payment result from the path of the URL',
    'https://shop.test/checkout/return/success/order/100/?src=app',
    { isPaid: true, orderId: '100' },
  ],
  [
    'null if only the query of the URL contains a result',
    'https://bank.test/pay?then=https://shop.test/checkout/return/success/order/100/',
    null,
  ],
])('getPaymentReturn returns %s', (_, url, end) => expect(getPaymentReturn(url, '7')).toEqual(end));
