import { runWithLoader } from '@/design-system/loader';
import { onBackPress } from '@/platform/back-press';

let holders = 0;
const waiting: (() => void)[] = [];

/** Prevents links and notifications from opening screens until the returned function is called. */
export function holdLinks(): () => void {
  let isHolding = true;
  holders += 1;
  return () => {
    if (!isHolding) return;
    isHolding = false;
    holders -= 1;
    if (holders === 0) waiting.splice(0).forEach((goOn) => goOn());
  };
}

export const areLinksHeld = (): boolean => holders > 0;

/** Resolves immediately, or when the running payment has finished. */
export const untilLinksMayOpen = (): Promise<void> =>
  holders === 0 ? Promise.resolve() : new Promise((resolve) => void waiting.push(resolve));

/** Disables the back button while `work` is running. */
export function withoutWayBack<Result>(work: () => Promise<Result>): Promise<Result> {
  const freeBackPress = onBackPress(() => true);
  return work().finally(freeBackPress);
}

/** For requests that change the order: blocks taps and the back button until the result is visible. */
export const runToTheEnd = <Result>(work: () => Promise<Result>): Promise<Result> => withoutWayBack(() => runWithLoader(work));

/**
 * Keeps the current screen open from the tap that places an order until the result is visible: blocks the back button,
 * links and notifications.
 */
export function whilePaying<Result>(work: () => Promise<Result>): Promise<Result> {
  const freeLinks = holdLinks();
  return withoutWayBack(work).finally(freeLinks);
}
