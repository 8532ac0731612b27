import { TimeOutError } from '@/core/result';

/** Nothing can be shown before the answer, so whoever waits longer is offered to retry. */
const PATIENCE_MS = 15_000;

/**
 * Takes the first answer whenever it comes: on a slow network it may be the one to an earlier call. `onLate` is
 * given a way to retry, each time that patience has run out.
 */
export function firstAnswer<Answer>(fetch: () => Promise<Answer>, onLate: (retry: () => void) => void): Promise<Answer> {
  return new Promise((resolve, reject) => {
    let pendingCalls = 0;
    let isLate = false;
    let timer: ReturnType<typeof setTimeout>;

    function call(): void {
      pendingCalls += 1;
      clearTimeout(timer);
      timer = setTimeout(() => {
        isLate = true;
        onLate(call);
      }, PATIENCE_MS);
      fetch().then(
        (answer) => {
          clearTimeout(timer);
          resolve(answer);
        },
        (error: Error) => {
          pendingCalls -= 1;
          if (pendingCalls) return;
          clearTimeout(timer);
          // Nobody who has waited that long in vain should wait again unasked.
          reject(isLate ? new TimeOutError(error.message) : error);
        },
      );
    }
    call();
  });
}
