import { useEffect, useRef } from 'react';

import { useLatestCallback } from './use-latest-callback';

/** The longest delay that browsers support. A timer with a longer delay may fire immediately. */
const MAX_DELAY = 2 ** 31 - 1;

/**
 * Calls the latest callback every `delay` milliseconds while the component is mounted, at most `runs` times. Without a
 * delay, the interval is paused.
 */
export function useInterval(callback: () => void, delay: number | null | undefined, runs?: number): void {
  const run = useLatestCallback(callback);
  const left = useRef(runs);
  useEffect(() => {
    left.current = runs;
  }, [runs]);
  useEffect(() => {
    if (delay === null || delay === undefined) return undefined;
    const timer = setInterval(
      () => {
        if (left.current !== undefined) {
          left.current -= 1;
          if (left.current < 0) return clearInterval(timer);
        }
        run();
      },
      Math.min(delay, MAX_DELAY),
    );
    return () => clearInterval(timer);
  }, [delay, run]);
}
