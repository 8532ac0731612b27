import { sendRequest } from '@/core/http-client';

import { firstAnswers } from './first-calls';

jest.mock('@/core/http-client', () => ({ sendRequest: jest.fn(async () => ({ ok: false, problem: 'NETWORK_ERROR', headers: {} })) }));

it('names a new installation before its first call, and asks for no shop without a place', async () => {
  await firstAnswers;
  const calls = jest.mocked(sendRequest).mock.calls.map(([{ url, headers }]) => [url, headers['X-APP-ID']]);
  expect(calls).toEqual([[expect.stringContaining('onboardingConfigV2'), expect.stringMatching(/^\w{32}$/)]]);
});
