import { runWithLoader } from '@/design-system/loader';
import { onBackPress } from '@/platform/back-press';

let holders = 0;
const waiting: (() => void)[] = [];

/** Keeps links and notifications from opening pages, until the returned function is called. */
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

/** Settles at once, but for a running payment. */
export const untilLinksMayOpen = (): Promise<void> =>
  holders === 0 ? Promise.resolve() : new Promise((resolve) => void waiting.push(resolve));

/** Meanwhile the phone's back key does nothing. */
export function withoutWayBack<Result>(work: () => Promise<Result>): Promise<Result> {
  const freeBackPress = onBackPress(() => true);
  return work().finally(freeBackPress);
}

/** For changes of the order: the loader takes all presses, and nobody leaves before their outcome shows. */
export const runToTheEnd = <Result>(work: () => Promise<Result>): Promise<Result> => withoutWayBack(() => runWithLoader(work));

/** From the press that places an order until its outcome shows, nothing takes away the page that waits for it. */
export function whilePaying<Result>(work: () => Promise<Result>): Promise<Result> {
  const freeLinks = holdLinks();
  return withoutWayBack(work).finally(freeLinks);
}
