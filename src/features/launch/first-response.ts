import { TimeoutError } from '@/core/result';

/** Delay before the customer can retry a request that has no response yet. */
const RETRY_OFFER_DELAY_MS = 15_000;

/**
 * Calls `fetch`, and calls it again for each retry. Resolves with the first response to arrive, whichever request it
 * belongs to. If there is no response within `RETRY_OFFER_DELAY_MS`, `onLate` receives a function to retry.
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
          // The customer has already waited long, and `appInitQuery` doesn't retry a TimeoutError.
          reject(isLate ? new TimeoutError(error.message) : error);
        },
      );
    }
    call();
  });
}
