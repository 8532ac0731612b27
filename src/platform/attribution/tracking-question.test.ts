/*
 * Checks the native requestTracking() with a mocked app state, which the test changes by calling
 * the captured listener itself.
 */
import { AppState, type AppStateStatus } from 'react-native';
import { Adjust } from 'react-native-adjust';

import type { Attribution } from './types';

// Answers at once with 3, authorised, so that only the wait for the app state can delay the
// result.
jest.mock('react-native-adjust', () => ({
  Adjust: { requestAppTrackingAuthorization: jest.fn((resolve: (status: number) => void) => resolve(3)) },
}));
// Jest resolves platform modules to their web version, so load the native one explicitly.
const { attribution } = jest.requireActual<{ attribution: Attribution }>('./index.ts');

test('on iOS, the tracking prompt waits until the app is active', async () => {
  let changeAppState: (state: AppStateStatus) => void = () => undefined;
  jest.spyOn(AppState, 'currentState', 'get').mockReturnValue('inactive');
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    changeAppState = listener as typeof changeAppState;
    return { remove: jest.fn() };
  });
  const status = attribution.requestTracking();
  changeAppState('background');
  // Lets pending promise callbacks run. If `background` had ended the wait, the prompt would have
  // been requested by now.
  await Promise.resolve();
  expect(Adjust.requestAppTrackingAuthorization).not.toHaveBeenCalled();
  changeAppState('active');
  expect(await status).toBe(3);
});
