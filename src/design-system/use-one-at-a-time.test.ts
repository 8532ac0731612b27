/*
 * Checks the lock of `useOneAtATime` with promises that the test rejects by hand, so it decides
 * when the work ends.
 */
import { renderHook } from '@testing-library/react';

import { useOneAtATime } from './use-one-at-a-time';

test('useOneAtATime() ignores calls while the work is running, but not after the work has failed', async () => {
  const rejectCalls: ((error: Error) => void)[] = [];
  const { result, rerender } = renderHook(() =>
    useOneAtATime((_name: string) => new Promise<void>((_, reject) => void rejectCalls.push(reject))),
  );
  const first = result.current('first');
  rerender();
  // Resolves at once because the call is ignored. If the work ran, this promise would stay pending
  // and the test would time out.
  await result.current('second');
  expect(rejectCalls).toHaveLength(1);
  rejectCalls[0]?.(new Error('No connection'));
  await expect(first).rejects.toThrow('No connection');
  void result.current('third').catch(() => undefined);
  expect(rejectCalls).toHaveLength(2);
});
