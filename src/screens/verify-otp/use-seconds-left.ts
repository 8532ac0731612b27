import { useState } from 'react';

import { useInterval } from '@/design-system/use-interval';

interface Count {
  secondsLeft: number;
  endsAt: number;
}

function updateCount({ secondsLeft, endsAt }: Count, now: number): Count {
  const left = Math.max(0, Math.round((endsAt - now) / 1000));
  // More time left than before means that the clock was set back. That must not make the customer wait longer.
  return left > secondsLeft ? { secondsLeft, endsAt: now + secondsLeft * 1000 } : { secondsLeft: left, endsAt };
}

/** Counts down by the clock instead of by ticks, because the device pauses timers while the customer reads the message in another app. */
export function useSecondsLeft(seconds: number): { secondsLeft: number; restart: () => void } {
  const start = () => ({ secondsLeft: seconds, endsAt: Date.now() + seconds * 1000 });
  const [{ secondsLeft }, setCount] = useState<Count>(start);
  const tick = () => {
    const now = Date.now();
    setCount((count) => updateCount(count, now));
  };
  useInterval(tick, secondsLeft > 0 ? 1000 : null);
  return { secondsLeft, restart: () => setCount(start) };
}
