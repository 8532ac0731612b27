import { NavigationContext } from '@react-navigation/native';
import { atom, useSetAtom } from 'jotai';
import { createContext, useCallback, useContext, useEffect, useId, useSyncExternalStore } from 'react';

import { useAtomValue } from '@/core/atoms';

/** What lies over the app in a window of its own, in the order in which it opened. */
const windowsAtom = atom<readonly string[]>([]);

/** The window that something stands in; nothing for what stands in the app itself. */
export const WindowContext = createContext<string | undefined>(undefined);

/** False for what a later window lies over: nobody sees it, and no key is meant for it. */
export function useIsWindowOnTop(): boolean {
  const own = useContext(WindowContext);
  return useAtomValue(windowsAtom).at(-1) === own;
}

/** Gives the name of a window, for what stands in it. */
export function useWindow(isOpen: boolean): string {
  const id = useId();
  const setWindows = useSetAtom(windowsAtom);
  useEffect(() => {
    if (!isOpen) return undefined;
    setWindows((others) => [...others, id]);
    return () => setWindows((all) => all.filter((other) => other !== id));
  }, [isOpen, id, setWindows]);
  return id;
}

/** Whether the page that this belongs to is in front. What belongs to no page always is. */
export function useIsPageInFront(): boolean {
  const page = useContext(NavigationContext);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const listeners = [page?.addListener('focus', onChange), page?.addListener('blur', onChange)];
      return () => listeners.forEach((stop) => stop?.());
    },
    [page],
  );
  return useSyncExternalStore(subscribe, () => page?.isFocused() ?? true);
}
