import type { CustomerInfo } from '@/core/records/customer';
import { serve } from '#test/serve';

import { verifyOtp } from './verify-otp';

const asha: CustomerInfo = { logged_in: 1, id: '7', mobile: '9876543210' };
const wrong = { status: 'error', message: 'Wrong code' };
const sent = { mobile: '9876543210', otp: '1234' };

it.each<[what: string, answer: unknown, info: unknown, outcome: unknown]>([
  ['signs in whoever the shop knows after a lost answer', new Error('lost'), asha, asha],
  ['signs in whoever the shop knows after the same code came twice', wrong, asha, asha],
  ['says that the code is wrong', wrong, { logged_in: 0 }, new Error('Wrong code')],
  ['signs nobody in for another one', wrong, { ...asha, mobile: '9876500000' }, new Error('Wrong code')],
])('%s', async (_what, answer, info, outcome) => {
  serve({ '/verifyOtp': answer, '/info': info });
  expect(await verifyOtp(sent).catch((error: unknown) => error)).toEqual(outcome);
});

it('waits three seconds to say that a code is wrong, and for a lost answer as long as it takes', async () => {
  jest.useFakeTimers();
  const later = () => new Promise((resolve) => setTimeout(resolve, 10_000, asha));
  const shop = serve({ '/verifyOtp': wrong, '/info': later });
  const refused = expect(verifyOtp(sent)).rejects.toThrow('Wrong code');
  await jest.advanceTimersByTimeAsync(3_000);
  await refused;

  shop.answer({ '/verifyOtp': new Error('lost') });
  const lost = verifyOtp(sent);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await lost).toEqual(asha);
  jest.useRealTimers();
});
