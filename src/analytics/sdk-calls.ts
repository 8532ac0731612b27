import { EnvConfig } from '@/core/env-config';

type Operations<T> = { [Name in keyof T]: (...args: never[]) => unknown };
type Silent<T extends Operations<T>> = { [Name in keyof T]: (...args: Parameters<T[Name]>) => void };

const ignore = (): void => {};

/** Calls an analytics SDK and swallows its errors, sync or async, so that tracking never breaks the app. */
export function attempt(call: () => unknown, onFailure: (error: unknown) => void = ignore): void {
  try {
    const result = call();
    if (result instanceof Promise) result.catch(onFailure);
  } catch (error) {
    onFailure(error);
  }
}

/** Wraps functions so that they swallow their errors and return nothing. A failed call then doesn't prevent the next one. */
export function withoutErrors<T extends Operations<T>>(operations: T): Silent<T> {
  const calls: Record<string, (...args: never[]) => void> = {};
  for (const name of Object.keys(operations) as (keyof T & string)[]) {
    calls[name] = (...args) => attempt(() => operations[name](...args));
  }
  return calls as Silent<T>;
}

/** Delays all calls until the function named `first` is called, and then makes them in their original order. */
export function queueUntil<T extends Operations<T>>(first: keyof T, operations: T): Silent<T> {
  let queue: (() => void)[] | null = [];
  const calls: Record<string, (...args: never[]) => void> = {};
  for (const name of Object.keys(operations) as (keyof T & string)[]) {
    calls[name] = (...args) => {
      const call = () => operations[name](...args);
      if (queue && name !== first) return void queue.push(call);
      call();
      const queued = queue ?? [];
      queue = null;
      for (const next of queued) next();
    };
  }
  return calls as Silent<T>;
}

/** Like `withoutErrors`, but in a build with tracking disabled, the returned functions do nothing. */
export function onlyIfTrackingEnabled<T extends Operations<T>>(operations: T): Silent<T> {
  if (!EnvConfig.DISABLE_TRACKING) return withoutErrors(operations);
  return Object.fromEntries(Object.keys(operations).map((name) => [name, ignore])) as Silent<T>;
}
