import { AppState } from 'react-native';

import { to } from '@/core/result';

/**
 * Does something a while after the app was left, once for each absence and also when the shopper is back by then.
 * And at the return from a longer absence, when the last time is as long ago: it may have gone on for hours after that,
 * or the phone may have slept and stopped all timers. `getLastTime` tells it where others do the same work, too.
 * Gives the function that ends it all.
 */
export function onLeavingApp(delay: number, work: () => Promise<unknown>, getLastTime?: () => number): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  // Another place or customer, with whom the listening begins anew, may come meanwhile.
  let leftAt = AppState.currentState === 'background' ? Date.now() : undefined;
  let doneAt = 0;

  async function run(): Promise<void> {
    clearTimeout(timer);
    doneAt = Date.now();
    await to(work());
    timer = undefined;
  }

  const subscription = AppState.addEventListener('change', (state) => {
    if (state === 'active') {
      const lastTime = Math.max(leftAt ?? Infinity, getLastTime?.() ?? doneAt);
      leftAt = undefined;
      if (Date.now() - lastTime > delay) void run();
      return;
    }
    // Merely inactive is an app below a dialog of the system.
    if (state === 'background') leftAt ??= Date.now();
    timer ??= setTimeout(() => void run(), delay);
  });

  return () => {
    subscription.remove();
    clearTimeout(timer);
  };
}
