import { runWithLoader } from '@/design-system/loader';

/**
 * Runs a sign-in or a registration behind a loader, and resolves to its error, if any. `work` calls `onRejected` as soon as the
 * server returns an error, e.g. for a wrong code. The loader then closes at once, so that the customer can try again, while `work`
 * continues in the background.
 */
export const runSignIn = (work: (onRejected: (error: Error) => void) => Promise<void>): Promise<Error | undefined> =>
  runWithLoader(() => new Promise((resolve) => void work(resolve).then(() => resolve(undefined), resolve)));
