import { useState } from 'react';

import { useInterval } from '@/design-system/use-interval';

interface Count {
  secondsLeft: number;
  endsAt: number;
}

function countOn({ secondsLeft, endsAt }: Count, now: number): Count {
  const left = Math.max(0, Math.round((endsAt - now) / 1000));
  // More than before: the clock was set back, and nobody should wait longer for that.
  return left > secondsLeft ? { secondsLeft, endsAt: now + secondsLeft * 1000 } : { secondsLeft: left, endsAt };
}

/** Counts down by the clock, since a phone stops its timers while the shopper reads the message. */
export function useSecondsLeft(seconds: number): { secondsLeft: number; restart: () => void } {
  const begin = () => ({ secondsLeft: seconds, endsAt: Date.now() + seconds * 1000 });
  const [{ secondsLeft }, setCount] = useState<Count>(begin);
  const tick = () => {
    const now = Date.now();
    setCount((count) => countOn(count, now));
  };
  useInterval(tick, secondsLeft > 0 ? 1000 : null);
  return { secondsLeft, restart: () => setCount(begin) };
}
