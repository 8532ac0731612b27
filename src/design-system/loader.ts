import { createValueHook, readWriteAtoms, store } from '@/core/atoms';

export const [__loaderAtom, loaderReadAtom, loaderWriteAtom] = readWriteAtoms(false);
export const [__storeSwitchLoaderAtom, storeSwitchLoaderReadAtom, storeSwitchLoaderWriteAtom] = readWriteAtoms(false);

/** Text and button that the loader shows while it waits for a response that may never arrive. The button ends the wait. */
export interface LoaderExit {
  notice: string;
  text: string;
  endWait: () => void;
}
export const [, loaderExitReadAtom, loaderExitWriteAtom] = readWriteAtoms<LoaderExit | null>(null);

// Created once, so that screens can list the functions as effect dependencies.
const setLoader = (isShown: boolean) => store.set(loaderWriteAtom, isShown);
const loader = { showLoader: () => setLoader(true), hideLoader: () => setLoader(false) };
const storeSwitchLoader = {
  startStoreSwitchLoader: () => store.set(storeSwitchLoaderWriteAtom, true),
  stopStoreSwitchLoader: () => store.set(storeSwitchLoaderWriteAtom, false),
};

export const useLoader = () => loader;

let running = 0;

/**
 * Shows the loader until the work has succeeded or failed. If several calls overlap, the loader stays until all of them have
 * ended, unless other code, such as a payment SDK, hides it earlier.
 */
export async function runWithLoader<Result>(work: () => Promise<Result>): Promise<Result> {
  // A payment SDK may have hidden the loader of another call to show its own screen. Then hide it again after this call.
  const wasHidden = running > 0 && !store.get(loaderReadAtom);
  running += 1;
  setLoader(true);
  try {
    return await work();
  } finally {
    running -= 1;
    setLoader(running > 0 && !wasHidden);
  }
}
export const useRunWithLoader = () => runWithLoader;

export const useGetLoaderStateAtom = createValueHook(loaderReadAtom);
export const useLoaderExit = createValueHook(loaderExitReadAtom);
export const useSetLoaderStateAtom = () => setLoader;
export const useIsStoreSwitchInProgress = createValueHook(storeSwitchLoaderReadAtom);
export const useSetStoreSwitchLoader = () => storeSwitchLoader;
