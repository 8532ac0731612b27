import { renderHook } from '@testing-library/react';

import { useOneAtATime } from './use-one-at-a-time';

test('calls are ignored while the work is running, and accepted again after it has failed', async () => {
  const ends: ((error: Error) => void)[] = [];
  const { result, rerender } = renderHook(() => useOneAtATime((_name: string) => new Promise<void>((_, reject) => void ends.push(reject))));
  const first = result.current('first');
  rerender();
  await result.current('second');
  expect(ends).toHaveLength(1);
  ends[0]?.(new Error('refused'));
  await expect(first).rejects.toThrow('refused');
  void result.current('third').catch(() => undefined);
  expect(ends).toHaveLength(2);
});
