import { AppState, type NativeEventSubscription } from 'react-native';

import { startTrace } from '@/platform/performance-trace';
import type { PerformanceTrace } from '@/platform/performance-trace/types';

const MAX_START_MS = 5000;

let trace: PerformanceTrace | undefined;
let appStateSubscription: NativeEventSubscription | undefined;
let traceTimeout: ReturnType<typeof setTimeout> | undefined;
let isStarted = false;

function stop(attribute?: string): void {
  appStateSubscription?.remove();
  clearTimeout(traceTimeout);
  const running = trace;
  trace = undefined;
  try {
    if (attribute) running?.putAttribute(attribute, 'true');
    running?.stop();
  } catch {
    // A failed measurement must not prevent the app from starting.
  }
}

/** Measures the time until the splash screen is hidden, but stops after five seconds. */
export const appStartMetrics = {
  recordAppStart(): void {
    if (isStarted) return;
    try {
      trace = startTrace('app_cold_start');
      appStateSubscription = AppState.addEventListener('change', (state) => {
        if (state !== 'active') trace?.putAttribute('interrupted_by_background', 'true');
      });
      traceTimeout = setTimeout(() => stop('timeout'), MAX_START_MS);
      isStarted = true;
    } catch {
      stop();
    }
  },

  recordSplashHidden: (): void => stop(),
};
