import { updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import { sendRequest } from '@/core/http-client';
import { remoteConfig } from '@/platform/remote-config';
import { appDataWriteAtom } from '@/state/app-init';

import './early-requests';
import { decideFirstScreen } from './first-screen';

jest.mock('@/core/http-client', () => ({ sendRequest: jest.fn(async () => ({ ok: false, problem: 'NETWORK_ERROR', headers: {} })) }));

const calls = () => jest.mocked(sendRequest).mock.calls.map(([{ url, headers }]) => [url, headers['X-APP-ID']]);
const onboardingConfigRequest = [expect.stringContaining('onboardingConfigV2'), expect.stringMatching(/^\w{32}$/)];

it('a new installation gets an app ID before its first request, and sends no init request without a location', async () => {
  await decideFirstScreen();
  expect(calls()).toEqual([onboardingConfigRequest]);
});

it('an app that is reopened in the same process refetches the onboarding configuration, but not the init response', async () => {
  updateAppInfoItems({ country: 'IN', city: 'Bengaluru' });
  store.set(appDataWriteAtom, { data: { country: 'IN', city: 'Bengaluru' }, merge: false });
  await decideFirstScreen();
  expect(calls()).toEqual([onboardingConfigRequest, onboardingConfigRequest]);
});

it('fetched Remote Config values are activated even if the default values could not be set', async () => {
  const steps: string[] = [];
  jest.spyOn(remoteConfig, 'setDefaults').mockImplementation(() => {
    steps.push('standard');
    throw new Error('No service');
  });
  jest.spyOn(remoteConfig, 'activate').mockImplementation(async () => void steps.push('fetched'));
  await decideFirstScreen();
  expect(steps).toEqual(['standard', 'fetched']);
});
