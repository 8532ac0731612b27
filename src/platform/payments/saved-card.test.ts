import { NativeModules, Platform } from 'react-native';

import type * as Phones from './index';

jest.mock('hyper-sdk-react', () => ({}));
jest.mock('react-native-razorpay', () => ({}));

const ask = jest.fn((_payment, tell: (status: string) => void) => tell('Success'));
Object.assign(Platform, { OS: 'android' });
Object.assign(NativeModules, { NiSdk: { executeThreeDSTwo: ask } });
const { ngeniusKit } = jest.requireActual<typeof Phones>('./index.ts');

test.each([
  ['takes the money once the owner has confirmed', { state: 'AWAIT_3DS', '3ds2': {} }, true, 1],
  ['takes it without a question', { state: 'CAPTURED' }, true, 0],
  ['refuses without a question', { state: 'FAILED' }, false, 0],
  ['tells nothing that the kit could ask', { state: 'AWAIT_3DS' }, false, 0],
])('paying with a saved card on Android: the bank %s', async (_, payment, isPaid, asked) => {
  ask.mockClear();
  expect(
    await ngeniusKit.payWithSavedCard(payment).then(
      () => true,
      () => false,
    ),
  ).toBe(isPaid);
  expect(ask).toHaveBeenCalledTimes(asked);
});
