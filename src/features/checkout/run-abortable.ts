import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { runQuietly, showGlobalError, type runMutation } from '@/state/query-client';

export type Run = typeof runMutation;

/**
 * Returns a `runMutation` whose promise never settles once the customer has left the screen, so that no later step runs and no
 * error is shown.
 */
const runUnlessAborted =
  (signal: AbortSignal): Run =>
  async (options, ...given) => {
    const [error, response] = await to(runQuietly(options, ...given));
    if (signal.aborted) return new Promise<never>(() => undefined);
    if (!error) return response;
    showGlobalError(error);
    throw error;
  };

/** Shows the loader while `work` runs. Returns null as soon as `signal` aborts, because the customer has left the screen. */
export function runAbortableWithLoader<Result>(signal: AbortSignal, work: (run: Run) => Promise<Result>): Promise<Result | null> {
  const aborted = new Promise<null>((resolve) => signal.addEventListener('abort', () => resolve(null)));
  return runWithLoader(() => Promise.race([work(runUnlessAborted(signal)), aborted]));
}
