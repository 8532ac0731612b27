/*
 * Checks redact() on one event with secrets at several depths.
 */
import { redact } from './redact';

test('redact() replaces secrets in objects and URLs, without changing the original', () => {
  // `OTP` and `Authorization` show that case is ignored, and `password=x y` that a value in a URL
  // ends at a space.
  const event = {
    extra: { params: { utok: 'abc', city: 'Pune', list: [{ OTP: '1234' }] } },
    request: { url: 'https://shop.example/products?cat_id=4&utok=abc&size=30#top' },
    breadcrumb: 'GET /verify?password=x y',
    headers: { Authorization: 'Bearer abc' },
  };
  // A deep copy, so that changes to nested objects would be noticed too.
  const copy = JSON.parse(JSON.stringify(event));
  expect(redact(event)).toEqual({
    extra: { params: { utok: '[redacted]', city: 'Pune', list: [{ OTP: '[redacted]' }] } },
    request: { url: 'https://shop.example/products?cat_id=4&utok=[redacted]&size=30#top' },
    breadcrumb: 'GET /verify?password=[redacted] y',
    headers: { Authorization: '[redacted]' },
  });
  expect(event).toEqual(copy);
});
