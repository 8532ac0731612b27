import { useCallback, useEffect, useRef } from 'react';

/** One function for the life of its user that always does what the newest one does: for listeners that are set once. */
export function useLatestCallback<Args extends unknown[], Result>(callback: (...args: Args) => Result): (...args: Args) => Result {
  const latest = useRef(callback);
  useEffect(() => {
    latest.current = callback;
  });
  return useCallback((...args) => latest.current(...args), []);
}
