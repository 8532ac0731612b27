import { updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import { sendRequest } from '@/core/http-client';
import { remoteConfig } from '@/platform/remote-config';
import { appDataWriteAtom } from '@/state/app-init';

import './early-calls';
import { decideFirstScreen } from './first-screen';

jest.mock('@/core/http-client', () => ({ sendRequest: jest.fn(async () => ({ ok: false, problem: 'NETWORK_ERROR', headers: {} })) }));

const calls = () => jest.mocked(sendRequest).mock.calls.map(([{ url, headers }]) => [url, headers['X-APP-ID']]);
const ofNewcomer = [expect.stringContaining('onboardingConfigV2'), expect.stringMatching(/^\w{32}$/)];

it('names a new installation before its first call, and asks for no shop without a place', async () => {
  await decideFirstScreen();
  expect(calls()).toEqual([ofNewcomer]);
});

it('asks anew for an app that is opened again in the same run, but not for the shop that it has', async () => {
  updateAppInfoItems({ country: 'IN', city: 'Bengaluru' });
  store.set(appDataWriteAtom, { data: { country: 'IN', city: 'Bengaluru' }, merge: false });
  await decideFirstScreen();
  expect(calls()).toEqual([ofNewcomer, ofNewcomer]);
});

it('has the standard switches in place before fetched ones, and opens without the service that keeps them', async () => {
  const steps: string[] = [];
  jest.spyOn(remoteConfig, 'setDefaults').mockImplementation(() => {
    steps.push('standard');
    throw new Error('No service');
  });
  jest.spyOn(remoteConfig, 'activate').mockImplementation(async () => void steps.push('fetched'));
  await decideFirstScreen();
  expect(steps).toEqual(['standard', 'fetched']);
});
