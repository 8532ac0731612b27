import { AppState } from 'react-native';

import { to } from '@/core/result';

/**
 * Runs `work` once, `delay` milliseconds after the customer has left the app, even if they have returned by then.
 * Also runs `work` when the customer returns, if both the absence and the time since the last run are longer than `delay`. The
 * device may have slept, which stops the timer.
 * If other code also runs this work, pass `getLastTime`, which returns the time of the last run.
 * Returns a function that cancels the timer and removes the listener.
 */
export function onLeavingApp(delay: number, work: () => Promise<unknown>, getLastTime?: () => number): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  // The app may already be in the background, because onLeavingApp() is called again after a change of location or customer.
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
    // The state "inactive" starts the timer, but doesn't count as an absence: the app may just be covered by a system dialog.
    if (state === 'background') leftAt ??= Date.now();
    timer ??= setTimeout(() => void run(), delay);
  });

  return () => {
    subscription.remove();
    clearTimeout(timer);
  };
}
