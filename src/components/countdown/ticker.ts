import { useSyncExternalStore } from 'react';

const listeners = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

/** All components with `useTicking` share one timer. It stops when none of them needs it any more. */
function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  timer ??= setInterval(() => listeners.forEach((notify) => notify()), 1000);
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    clearInterval(timer);
    timer = undefined;
  };
}

const noSubscription = () => () => undefined;

/** Computes a value every second. The component re-renders only when the value changes. */
export function useTicking<Value extends string | boolean>(getValue: () => Value, isRunning = true): Value {
  return useSyncExternalStore(isRunning ? subscribe : noSubscription, getValue);
}
export const useTickingText = (getText: () => string, isRunning: boolean): string => useTicking(isRunning ? getText : () => '', isRunning);
