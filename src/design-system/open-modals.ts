import { NavigationContext } from '@react-navigation/native';
import { atom, useSetAtom } from 'jotai';
import { createContext, useCallback, useContext, useEffect, useId, useSyncExternalStore } from 'react';

import { useAtomValue } from '@/core/atoms';

/** IDs of the open modals, in the order in which they opened. */
const openModalsAtom = atom<readonly string[]>([]);

/** ID of the surrounding modal, or undefined outside of modals. */
export const ModalContext = createContext<string | undefined>(undefined);

/** Returns false if another modal is open above the component. Only the top modal handles back navigation and shows toasts. */
export function useIsTopModal(): boolean {
  const own = useContext(ModalContext);
  return useAtomValue(openModalsAtom).at(-1) === own;
}

/** Registers a modal while it is open, and returns its ID for `ModalContext`. */
export function useRegisterModal(isOpen: boolean): string {
  const id = useId();
  const setOpenModals = useSetAtom(openModalsAtom);
  useEffect(() => {
    if (!isOpen) return undefined;
    setOpenModals((others) => [...others, id]);
    return () => setOpenModals((all) => all.filter((other) => other !== id));
  }, [isOpen, id, setOpenModals]);
  return id;
}

/** Returns whether the surrounding screen is focused. Always true outside of screens. */
export function useIsScreenFocused(): boolean {
  const screen = useContext(NavigationContext);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const listeners = [screen?.addListener('focus', onChange), screen?.addListener('blur', onChange)];
      return () => listeners.forEach((stop) => stop?.());
    },
    [screen],
  );
  return useSyncExternalStore(subscribe, () => screen?.isFocused() ?? true);
}
