import { NativeModules, Platform } from 'react-native';

import type * as Phones from './index';

jest.mock('hyper-sdk-react', () => ({}));
jest.mock('react-native-razorpay', () => ({}));

const ask = jest.fn((_payment, tell: (status: string) => void) => tell('Success'));
Object.assign(Platform, { OS: 'android' });
Object.assign(NativeModules, { NiSdk: { executeThreeDSTwo: ask } });
const { ngeniusSdk } = jest.requireActual<typeof Phones>('./index.ts');

test.each([
  ['succeeds after the 3-D Secure check', { state: 'AWAIT_3DS', '3ds2': {} }, true, 1],
  ['succeeds without a 3-D Secure check if the bank accepts the payment right away', { state: 'CAPTURED' }, true, 0],
  ['fails without a 3-D Secure check if the bank rejects the payment', { state: 'FAILED' }, false, 0],
  ['fails if the bank requires a 3-D Secure check, but sends no data for it', { state: 'AWAIT_3DS' }, false, 0],
])('paying with a saved card on Android %s', async (_, payment, isPaid, asked) => {
  ask.mockClear();
  expect(
    await ngeniusSdk.payWithSavedCard(payment).then(
      () => true,
      () => false,
    ),
  ).toBe(isPaid);
  expect(ask).toHaveBeenCalledTimes(asked);
});
