import { atom, useAtomValue } from 'jotai';

import { store } from '@/core/cells';

export const __loaderAtom = atom(false);
export const loaderReadAtom = atom((get) => get(__loaderAtom));
export const loaderWriteAtom = atom(null, (_get, set, isShown: boolean) => set(__loaderAtom, isShown));

export const __storeSwitchLoaderAtom = atom(false);
export const storeSwitchLoaderReadAtom = atom((get) => get(__storeSwitchLoaderAtom));
export const storeSwitchLoaderWriteAtom = atom(null, (_get, set, isSwitching: boolean) =>
  set(__storeSwitchLoaderAtom, isSwitching),
);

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

export const useGetLoaderStateAtom = () => useAtomValue(loaderReadAtom);
export const useSetLoaderStateAtom = () => setLoader;
export const useIsStoreSwitchInProgress = () => useAtomValue(storeSwitchLoaderReadAtom);
export const useSetStoreSwitchLoader = () => storeSwitchLoader;
