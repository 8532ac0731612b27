import { AppState, type AppStateStatus } from 'react-native';
import { Adjust } from 'react-native-adjust';

import type { Attribution } from './types';

jest.mock('react-native-adjust', () => ({
  Adjust: { requestAppTrackingAuthorization: jest.fn((tell: (status: number) => void) => tell(3)) },
}));
// Jest resolves platform modules to their web version, so load the native one explicitly.
const { attribution } = jest.requireActual<{ attribution: Attribution }>('./index.ts');

test('on iOS, the tracking prompt waits until the notification prompt is closed', async () => {
  let tell: (state: AppStateStatus) => void = () => undefined;
  jest.spyOn(AppState, 'currentState', 'get').mockReturnValue('inactive');
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    tell = listener as typeof tell;
    return { remove: jest.fn() };
  });
  const answer = attribution.requestTracking();
  tell('background');
  await Promise.resolve();
  expect(Adjust.requestAppTrackingAuthorization).not.toHaveBeenCalled();
  tell('active');
  expect(await answer).toBe(3);
});
