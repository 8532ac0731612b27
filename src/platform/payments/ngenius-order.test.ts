import { hasPaymentLinks } from './ngenius-order';

const payment = { href: 'https://pay.test/?code=7&slim=1' };
const authorisation = { href: 'https://pay.test/authorise' };

test.each([
  [true, { payment, 'payment-authorization': authorisation }],
  [false, undefined],
  [false, { payment }],
  [false, { payment: null, 'payment-authorization': authorisation }],
  [false, { payment: { href: 'https://pay.test/?code=' }, 'payment-authorization': authorisation }],
])('hasPaymentLinks() is %s for an order with the links %j', (expected, links) => {
  expect(hasPaymentLinks({ reference: '7', _links: links })).toBe(expected);
});
