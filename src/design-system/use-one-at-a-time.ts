import { useRef } from 'react';

/**
 * Returns a function that ignores calls while the work is still running. Uses a ref instead of state, because the second tap of a
 * double tap can arrive before the next render.
 */
export function useOneAtATime<Args extends unknown[]>(work: (...args: Args) => Promise<void>): (...args: Args) => Promise<void> {
  const isRunning = useRef(false);
  return async (...args) => {
    if (isRunning.current) return;
    isRunning.current = true;
    try {
      await work(...args);
    } finally {
      isRunning.current = false;
    }
  };
}
