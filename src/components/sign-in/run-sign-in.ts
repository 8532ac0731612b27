import { runWithLoader } from '@/design-system/loader';

/**
 * Runs what signs a shopper in and leads on; gives what has failed. The loader goes with a refusal, so that another code can
 * be typed at once, and what comes of the work after that happens behind the page.
 */
export const runSignIn = (work: (tellRefusal: (error: Error) => void) => Promise<void>): Promise<Error | undefined> =>
  runWithLoader(() => new Promise((resolve) => void work(resolve).then(() => resolve(undefined), resolve)));
