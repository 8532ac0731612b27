/*
 * Checks that `useInterval` caps 2,592,000,000 ms, which exceeds the longest timer delay of
 * 2,147,483,647 ms.
 */
import { renderHook } from '@testing-library/react';

import { useInterval } from './use-interval';

test('an interval of thirty days does not fire right away', () => {
  jest.useFakeTimers();
  const work = jest.fn();
  renderHook(() => useInterval(work, 30 * 86_400_000));
  jest.advanceTimersByTime(3_600_000);
  expect(work).not.toHaveBeenCalled();
  jest.useRealTimers();
});
