/*
 * Checks the events in `window.__KELVARO_EVENTS__` in order, because values set before a session
 * must be held back and sent once it starts.
 */
import { sessionRecording } from '@/platform/session-recording';

import { ClarityTracking } from './session-recording';

const logged = () => (window.__KELVARO_EVENTS__ ?? []).map(({ name, payload }) => [name, payload]);

test('each recorded session receives the user, screen and tags that were set before it started', async () => {
  const start = jest.spyOn(sessionRecording, 'start');
  window.__KELVARO_EVENTS__ = [];
  expect(ClarityTracking.isPaused()).toBe(true);
  ClarityTracking.resume();
  ClarityTracking.setCustomUserId(88123);
  ClarityTracking.initialize({ screenName: 'HomeTab' });
  expect(logged()).toEqual([]);
  await new Promise((resolve) => setTimeout(resolve, 5));
  const whole = [
    ['resume', undefined],
    ['user', '88123'],
    ['screen', 'HomeTab'],
    ['tag', { app_version: expect.any(String) }],
  ];
  expect(logged().slice(1)).toEqual(whole);

  ClarityTracking.pause();
  ClarityTracking.setCurrentScreenName('Cart');
  expect(logged().slice(-2)).toEqual([
    ['pause', undefined],
    ['screen', 'Cart'],
  ]);
  // The third argument of `start` is the callback for a session start. Calling it again stands for
  // a second session, which must receive the current state, now paused.
  start.mock.calls[0]?.[2]();
  expect(
    logged()
      .slice(-4)
      .map(([name]) => name),
  ).toEqual(['pause', 'user', 'screen', 'tag']);
});
