import { NativeModules, Platform } from 'react-native';

import type * as NativePayments from './index';

jest.mock('hyper-sdk-react', () => ({}));
jest.mock('react-native-razorpay', () => ({}));

const executeThreeDSTwo = jest.fn((_payment, resolve: (status: string) => void) => resolve('Success'));
Object.assign(Platform, { OS: 'android' });
Object.assign(NativeModules, { NiSdk: { executeThreeDSTwo } });
const { ngeniusSdk } = jest.requireActual<typeof NativePayments>('./index.ts');

test.each([
  ['succeeds after the 3-D Secure check', { state: 'AWAIT_3DS', '3ds2': {} }, true, 1],
  ['succeeds without a 3-D Secure check if the bank accepts the payment right away', { state: 'CAPTURED' }, true, 0],
  ['fails without a 3-D Secure check if the bank rejects the payment', { state: 'FAILED' }, false, 0],
  ['fails if the bank requires a 3-D Secure check, but sends no data for it', { state: 'AWAIT_3DS' }, false, 0],
])('paying with a saved card on Android %s', async (_, payment, isPaid, checks) => {
  executeThreeDSTwo.mockClear();
  expect(
    await ngeniusSdk.payWithSavedCard(payment).then(
      () => true,
      () => false,
    ),
  ).toBe(isPaid);
  expect(executeThreeDSTwo).toHaveBeenCalledTimes(checks);
});
