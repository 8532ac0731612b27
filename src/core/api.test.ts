/*
 * Exercises the `Api` request methods against a mocked `fetch`, checking the values they return
 * and the class and message of the errors they throw. `respondWith` prepares the reply, `request`
 * supplies a shared configuration with an `errorConfig`, and `to` hands back a rejection as the
 * first item of a list, so a test can inspect it without a try block. The mock is reset before
 * each test, so replies and recorded calls don't carry over.
 */
import { Api } from './api';
import { apiEndpoints } from './api-endpoints';
import { AddressError, AuthError, GlobalError, SaveOrderSlotError, hasNoResponse } from './errors';
import { asListOf, asRecord, asText } from './records/readers';
import { to } from './result';

const mockFetch = jest.fn();
beforeEach(() => {
  mockFetch.mockReset();
  globalThis.fetch = mockFetch;
});
/**
 * `ok` follows from the status, so 200 succeeds and 503 fails. The reply stays in place until the
 * next call replaces it.
 */
const respondWith = (body: string, status = 200) =>
  mockFetch.mockResolvedValue({ ok: status < 300, status, text: async () => body, headers: new Headers() });

const request = { baseURL: 'https://shop.example/xmlconnect', endpoint: '/cart', errorConfig: { title: 'Cart', actionText: 'Close' } };
const errorResponse = (fields: object) => JSON.stringify({ status: 'error', message: 'No', ...fields });

// Truncated JSON counts as a lost connection although its status is 200, while an empty body gives
// the general message.
it.each([
  ['an error response', 'get', errorResponse({}), GlobalError, 'No'],
  ['a customer who is not signed in', 'get', errorResponse({ logged_in: '0' }), AuthError, 'No'],
  ['a missing address', 'get', errorResponse({ address_not_set: '1' }), AddressError, 'No'],
  ['an expired delivery slot without an alternative', 'post', errorResponse({ slots: '' }), SaveOrderSlotError, 'No'],
  ['an empty response', 'get', '', GlobalError, 'Something went wrong'],
  ['an incomplete response', 'post', '{"city":"Pune","store_ci', GlobalError, 'Unable to connect to network'],
] as const)('throws the matching error for %s', async (_, method, body, kind, message) => {
  respondWith(body);
  const [error] = await to(Api[method](request));
  expect(error).toBeInstanceOf(kind);
  expect(error?.message).toBe(message);
});

it('throws an error if the given reader cannot read the response', async () => {
  const read = asRecord<{ city: string }>({ city: asText }, ['city']);
  respondWith('{"city":"Pune"}');
  expect(await Api.post({ ...request, read })).toEqual({ city: 'Pune' });
  // 7 isn't text and the page isn't a record. The empty list is read again as `{}`, which lacks
  // the required `city`.
  for (const invalid of ['{"city":7}', '<!doctype html>', '[]']) {
    respondWith(invalid);
    const [error] = await to(Api.post({ ...request, read }));
    expect(error).toMatchObject({ name: 'GlobalError', message: 'Something went wrong' });
    expect(error && hasNoResponse(error)).toBe(true);
  }
});

it('accepts an empty array from the server as an empty object', async () => {
  respondWith('[]');
  expect(await Api.get({ ...request, read: asRecord({ city: asText }) })).toEqual({});
  expect(await Api.get({ ...request, read: asListOf(asText) })).toEqual([]);
});

it('throws a GlobalError if there is no network connection', async () => {
  mockFetch.mockRejectedValue(new TypeError('Failed to fetch'));
  // Other failures become a plain Error without an `errorConfig`, but a lost connection still
  // gives a GlobalError.
  const [error] = await to(Api.get({ ...request, errorConfig: undefined }));
  expect(error).toBeInstanceOf(GlobalError);
  expect(error?.message).toBe('Unable to connect to network');
});

it('does not send the push token to the crash reports if the server cannot save it', async () => {
  respondWith('{}', 503);
  // There must be no `errorConfig` here, because `toRequestError` skips the report when it has
  // one.
  await to(Api.get({ baseURL: apiEndpoints.getPushNotificationUrl({ appId: 'a1', gcmid: 'fJ3x:APA91b-H_7' }) }));
  const reports = JSON.stringify(window.__KELVARO_EVENTS__);
  expect(reports).toContain('API Error :: status code 503');
  expect(reports).not.toContain('APA91b');
});

it('sends form data in the given order, with spaces encoded as %20 instead of "+"', async () => {
  respondWith('{"a":1}');
  expect(await Api.post({ ...request, postData: { name: 'Asha & Co + 1\uD83D', qty: 0.5, 'val[0]': null } })).toEqual({ a: 1 });
  const [url, { body, headers }] = mockFetch.mock.calls[0];
  expect(url).toBe('https://shop.example/xmlconnect/cart');
  expect(body).toBe('name=Asha%20%26%20Co%20%2B%201&qty=0.5&val%5B0%5D=null');
  expect(headers['content-type']).toBe('application/x-www-form-urlencoded');
});
