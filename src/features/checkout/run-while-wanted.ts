import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { runQuietly, showGlobalError, type runMutation } from '@/state/query-client';

export type Run = typeof runMutation;

/** Runs mutations until the shopper has left what they are for: it goes no further then, and no answer or failure shows. */
const runWhileWanted =
  (signal: AbortSignal): Run =>
  async (options, ...given) => {
    const [error, answer] = await to(runQuietly(options, ...given));
    if (signal.aborted) return new Promise<never>(() => undefined);
    if (!error) return answer;
    showGlobalError(error);
    throw error;
  };

/** Covers the page while the work for it lasts, and no longer than the shopper stays: gives null to who has left. */
export function coverWhileWanted<Result>(signal: AbortSignal, work: (run: Run) => Promise<Result>): Promise<Result | null> {
  const left = new Promise<null>((resolve) => signal.addEventListener('abort', () => resolve(null)));
  return runWithLoader(() => Promise.race([work(runWhileWanted(signal)), left]));
}
