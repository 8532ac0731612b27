import { useState } from 'react';

import { useInterval } from '@/design-system/use-interval';

/** Counts down by the clock, since a phone stops its timers while the shopper reads the message. */
export function useSecondsLeft(seconds: number): { secondsLeft: number; restart: () => void } {
  const [startedAt, setStartedAt] = useState(Date.now);
  const [secondsLeft, setSecondsLeft] = useState(seconds);
  useInterval(
    () => setSecondsLeft(Math.max(0, seconds - Math.round((Date.now() - startedAt) / 1000))),
    secondsLeft > 0 ? 1000 : null,
  );
  return {
    secondsLeft,
    restart() {
      setStartedAt(Date.now());
      setSecondsLeft(seconds);
    },
  };
}
