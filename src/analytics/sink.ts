import { EnvConfig } from '@/core/env-config';

type Operations<T> = { [Name in keyof T]: (...args: never[]) => unknown };
type Silent<T extends Operations<T>> = { [Name in keyof T]: (...args: Parameters<T[Name]>) => void };

const ignore = (): void => {};

/** Runs a call into a tracking service. Its failure, at once or later, is never the shopper's. */
export function attempt(call: () => unknown, onFailure: (error: unknown) => void = ignore): void {
  try {
    const result = call();
    if (result instanceof Promise) result.catch(onFailure);
  } catch (error) {
    onFailure(error);
  }
}

/** The same operations, each guarded by itself: one that fails does not keep the next from running. */
export function guarded<T extends Operations<T>>(operations: T): Silent<T> {
  const calls: Record<string, (...args: never[]) => void> = {};
  for (const name of Object.keys(operations) as (keyof T & string)[]) {
    calls[name] = (...args) => attempt(() => operations[name](...args));
  }
  return calls as Silent<T>;
}

/** Keeps the calls that come before the first one, and makes them right after it, in their order. */
export function heldUntil<T extends Operations<T>>(first: keyof T, operations: T): Silent<T> {
  let held: (() => void)[] | null = [];
  const calls: Record<string, (...args: never[]) => void> = {};
  for (const name of Object.keys(operations) as (keyof T & string)[]) {
    calls[name] = (...args) => {
      const call = () => operations[name](...args);
      if (held && name !== first) return void held.push(call);
      call();
      const waiting = held ?? [];
      held = null;
      for (const next of waiting) next();
    };
  }
  return calls as Silent<T>;
}

/** What a tracking service is told: nothing in a build without tracking. */
export function trackingSink<T extends Operations<T>>(operations: T): Silent<T> {
  if (!EnvConfig.DISABLE_TRACKING) return guarded(operations);
  return Object.fromEntries(Object.keys(operations).map((name) => [name, ignore])) as Silent<T>;
}
