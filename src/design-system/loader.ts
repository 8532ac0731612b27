import { cellFamily, reading, store } from '@/core/cells';

export const [__loaderAtom, loaderReadAtom, loaderWriteAtom] = cellFamily(false);
export const [__storeSwitchLoaderAtom, storeSwitchLoaderReadAtom, storeSwitchLoaderWriteAtom] = cellFamily(false);

/** A way out of the wait for somebody who may never answer. */
export interface WayOn {
  notice: string;
  text: string;
  goOn: () => void;
}
export const [__wayOnAtom, wayOnReadAtom, wayOnWriteAtom] = cellFamily<WayOn | null>(null);

// Made once, so that screens may list the functions among the values that start their work.
const setLoader = (isShown: boolean) => store.set(loaderWriteAtom, isShown);
const loader = { showLoader: () => setLoader(true), hideLoader: () => setLoader(false) };
const storeSwitchLoader = {
  startStoreSwitchLoader: () => store.set(storeSwitchLoaderWriteAtom, true),
  stopStoreSwitchLoader: () => store.set(storeSwitchLoaderWriteAtom, false),
};

export const useLoader = () => loader;

/** Keeps other presses away until the work has ended, well or badly. */
export async function runWithLoader<Result>(work: () => Promise<Result>): Promise<Result> {
  setLoader(true);
  try {
    return await work();
  } finally {
    setLoader(false);
  }
}
export const useRunWithLoader = () => runWithLoader;

export const useGetLoaderStateAtom = reading(loaderReadAtom);
export const useWayOn = reading(wayOnReadAtom);
export const useSetLoaderStateAtom = () => setLoader;
export const useIsStoreSwitchInProgress = reading(storeSwitchLoaderReadAtom);
export const useSetStoreSwitchLoader = () => storeSwitchLoader;
