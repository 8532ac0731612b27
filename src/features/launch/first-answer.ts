import { TimeOutError } from '@/core/result';

/** Nothing can be shown before the answer, so whoever waits longer is offered to ask again. */
const PATIENCE_MS = 15_000;

/**
 * Asks, and takes the first answer whenever it comes: on a slow network it may be the one to an earlier
 * call. `onLate` is told how to ask once more, each time that patience has run out.
 */
export function firstAnswer<Answer>(ask: () => Promise<Answer>, onLate: (askAgain: () => void) => void): Promise<Answer> {
  return new Promise((resolve, reject) => {
    let onTheirWay = 0;
    let isLate = false;
    let timer: ReturnType<typeof setTimeout>;

    function askOnce(): void {
      onTheirWay += 1;
      clearTimeout(timer);
      timer = setTimeout(() => {
        isLate = true;
        onLate(askOnce);
      }, PATIENCE_MS);
      ask().then(
        (answer) => {
          clearTimeout(timer);
          resolve(answer);
        },
        (error: Error) => {
          onTheirWay -= 1;
          if (onTheirWay) return;
          clearTimeout(timer);
          // Nobody who has waited that long in vain should wait again unasked.
          reject(isLate ? new TimeOutError(error.message) : error);
        },
      );
    }
    askOnce();
  });
}
