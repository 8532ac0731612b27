import { waitFor } from '@testing-library/react';

import type { CustomerInfo } from '@/core/records/customer';
import { mockServer } from '#test/mock-server';

import { verifyOtp } from './verify-otp';

const asha: CustomerInfo = { logged_in: 1, id: '7', mobile: '9876543210' };
const wrong = { status: 'error', message: 'Wrong code' };
const sent = { mobile: '9876543210', otp: '1234', onErrorResponse: () => undefined };

it.each<[what: string, response: unknown, info: unknown, outcome: unknown]>([
  ['returns the signed-in customer if the response was lost', new Error('lost'), asha, asha],
  ['returns the signed-in customer even after an error response, because the request may have been sent twice', wrong, asha, asha],
  ['throws the error for a wrong code if no customer is signed in', wrong, { logged_in: 0 }, new Error('Wrong code')],
  ['throws the error for a wrong code if another customer is signed in', wrong, { ...asha, mobile: '9876500000' }, new Error('Wrong code')],
])('verifyOtp %s', async (_what, response, info, outcome) => {
  mockServer({ '/verifyOtp': response, '/info': info });
  expect(await verifyOtp(sent).catch((error: unknown) => error)).toEqual(outcome);
});

it('verifyOtp calls onErrorResponse right after an error response, but not if there is no response', async () => {
  let respond = (_customer: object): void => undefined;
  const server = mockServer({ '/verifyOtp': wrong, '/info': () => new Promise((resolve) => (respond = resolve)) });
  const onErrorResponse = jest.fn();
  const rejected = verifyOtp({ ...sent, onErrorResponse });
  await waitFor(() => expect(server.requestsTo('/info')).toHaveLength(1));
  expect(onErrorResponse).toHaveBeenCalledWith(new Error('Wrong code'));
  respond(asha);
  expect(await rejected).toEqual(asha);

  server.respondWith({ '/verifyOtp': new Error('lost') });
  const lost = verifyOtp({ ...sent, onErrorResponse });
  await waitFor(() => expect(server.requestsTo('/info')).toHaveLength(2));
  respond({ logged_in: 0 });
  await expect(lost).rejects.toThrow();
  expect(onErrorResponse).toHaveBeenCalledTimes(1);
});
