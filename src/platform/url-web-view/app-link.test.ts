import { toAppLink } from './app-link';

test.each([
  ['intent://pay?pa=shop@bank&am=7.50#Intent;scheme=upi;package=com.pay.app;end', 'upi://pay?pa=shop@bank&am=7.50'],
  [
    'intent://pay?pa=shop@bank#Intent;package=com.pay.app;scheme=upi;S.browser_fallback_url=https%3A%2F%2Fpay.test;end;',
    'upi://pay?pa=shop@bank',
  ],
  ['phonepe://pay?pa=shop@bank', 'phonepe://pay?pa=shop@bank'],
])('toAppLink() turns %s into %s', (url, expected) => {
  expect(toAppLink(url)).toBe(expected);
});
