import { TimeoutError } from '@/core/result';

/** Nothing can render before the response, so a retry is offered after this time. */
const RETRY_OFFER_DELAY_MS = 15_000;

/**
 * Resolves with the first response to arrive: on a slow network, it may belong to an earlier request.
 * Each time the waiting time runs out, `onLate` receives a function to retry.
 */
export function firstResponse<Data>(fetch: () => Promise<Data>, onLate: (retry: () => void) => void): Promise<Data> {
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
      }, RETRY_OFFER_DELAY_MS);
      fetch().then(
        (response) => {
          clearTimeout(timer);
          resolve(response);
        },
        (error: Error) => {
          pendingCalls -= 1;
          if (pendingCalls) return;
          clearTimeout(timer);
          // After such a long wait, the request must not be retried automatically.
          reject(isLate ? new TimeoutError(error.message) : error);
        },
      );
    }
    call();
  });
}
