import { NavigationContext } from '@react-navigation/native';
import { atom, useSetAtom } from 'jotai';
import { createContext, useCallback, useContext, useEffect, useId, useSyncExternalStore } from 'react';

import { useAtomValue } from '@/core/atoms';

/** IDs of the open modals, in the order in which they opened. */
const windowsAtom = atom<readonly string[]>([]);

/** ID of the surrounding modal, or undefined outside of modals. */
export const WindowContext = createContext<string | undefined>(undefined);

/** Returns false if a later modal covers the component. It is then invisible and should ignore keys. */
export function useIsWindowOnTop(): boolean {
  const own = useContext(WindowContext);
  return useAtomValue(windowsAtom).at(-1) === own;
}

/** Registers a modal while it is open, and returns its ID for `WindowContext`. */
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

/** Returns whether the surrounding screen is focused. Always true outside of screens. */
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
