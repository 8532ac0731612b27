import { runWithLoader } from '@/design-system/loader';
import { onBackPress } from '@/platform/back-press';

let activeBlocks = 0;
const waitingForLinks: (() => void)[] = [];

/** Prevents links and notifications from opening screens until the returned function is called. */
export function blockLinks(): () => void {
  let isBlocking = true;
  activeBlocks += 1;
  return () => {
    if (!isBlocking) return;
    isBlocking = false;
    activeBlocks -= 1;
    if (activeBlocks === 0) waitingForLinks.splice(0).forEach((resume) => resume());
  };
}

export const areLinksBlocked = (): boolean => activeBlocks > 0;

/** Resolves when links can open screens: immediately, or when the last block from `blockLinks` has ended. */
export const waitUntilLinksCanOpen = (): Promise<void> =>
  activeBlocks === 0 ? Promise.resolve() : new Promise((resolve) => void waitingForLinks.push(resolve));

/** Disables the back button while `work` is running. */
export function withBackButtonDisabled<Result>(work: () => Promise<Result>): Promise<Result> {
  const enableBackButton = onBackPress(() => true);
  return work().finally(enableBackButton);
}

/** Shows a loader that blocks taps, and disables the back button, until `work` has finished. */
export const runWithBlockingLoader = <Result>(work: () => Promise<Result>): Promise<Result> =>
  withBackButtonDisabled(() => runWithLoader(work));

/** Disables the back button, links and notifications while `work` places, pays or cancels an order, so that the screen stays open. */
export function withPaymentLock<Result>(work: () => Promise<Result>): Promise<Result> {
  const unblockLinks = blockLinks();
  return withBackButtonDisabled(work).finally(unblockLinks);
}
