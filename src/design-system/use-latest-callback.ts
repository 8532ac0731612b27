import { useCallback, useEffect, useRef } from 'react';

/** Returns a function that stays the same across renders and calls the latest callback. For listeners that are added only once. */
export function useLatestCallback<Args extends unknown[], Result>(callback: (...args: Args) => Result): (...args: Args) => Result {
  const latest = useRef(callback);
  useEffect(() => {
    latest.current = callback;
  });
  return useCallback((...args) => latest.current(...args), []);
}
