import { createValueHook, readWriteAtoms, store } from '@/core/atoms';

export const [__loaderAtom, loaderReadAtom, loaderWriteAtom] = readWriteAtoms(false);
export const [__storeSwitchLoaderAtom, storeSwitchLoaderReadAtom, storeSwitchLoaderWriteAtom] = readWriteAtoms(false);

/** A way out of the wait for somebody who may never answer. */
export interface LoaderExit {
  notice: string;
  text: string;
  goOn: () => void;
}
export const [, loaderExitReadAtom, loaderExitWriteAtom] = readWriteAtoms<LoaderExit | null>(null);

// Made once, so that screens may list the functions among the values that start their work.
const setLoader = (isShown: boolean) => store.set(loaderWriteAtom, isShown);
const loader = { showLoader: () => setLoader(true), hideLoader: () => setLoader(false) };
const storeSwitchLoader = {
  startStoreSwitchLoader: () => store.set(storeSwitchLoaderWriteAtom, true),
  stopStoreSwitchLoader: () => store.set(storeSwitchLoaderWriteAtom, false),
};

export const useLoader = () => loader;

let running = 0;

/** Keeps other presses away until the work has ended, well or badly, and any other that has begun meanwhile or before. */
export async function runWithLoader<Result>(work: () => Promise<Result>): Promise<Result> {
  // A payment kit takes the loader off its own pages.
  const isUncovered = running > 0 && !store.get(loaderReadAtom);
  running += 1;
  setLoader(true);
  try {
    return await work();
  } finally {
    running -= 1;
    setLoader(running > 0 && !isUncovered);
  }
}
export const useRunWithLoader = () => runWithLoader;

export const useGetLoaderStateAtom = createValueHook(loaderReadAtom);
export const useLoaderExit = createValueHook(loaderExitReadAtom);
export const useSetLoaderStateAtom = () => setLoader;
export const useIsStoreSwitchInProgress = createValueHook(storeSwitchLoaderReadAtom);
export const useSetStoreSwitchLoader = () => storeSwitchLoader;
