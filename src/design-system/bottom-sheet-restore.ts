import { NavigationContainerRefContext } from '@react-navigation/native';
import { atom } from 'jotai';
import { useCallback, useContext, useEffect, useRef, useSyncExternalStore } from 'react';

import { readWriteAtoms, store, useAtomValue } from '@/core/atoms';

interface BottomSheetRestore {
  /** The type of the sheet to open again. */
  pendingRestore: string | null;
  /** The route on which the sheet was open. */
  originRoute: string | null;
  data: unknown;
}

const NOTHING: BottomSheetRestore = { pendingRestore: null, originRoute: null, data: null };

export const [__bottomSheetRestoreAtom, bottomSheetRestoreReadAtom, bottomSheetRestoreWriteAtom] = readWriteAtoms(NOTHING);
export const clearBottomSheetRestoreAtom = atom(null, (_get, set) => set(__bottomSheetRestoreAtom, NOTHING));

function isPending(type: string, route?: string | null): boolean {
  const { pendingRestore, originRoute } = store.get(bottomSheetRestoreReadAtom);
  return pendingRestore === type && (route === undefined || originRoute === route);
}

/** Returns the name of the current route in the root stack. All home tabs have the same route there. */
function useRootRouteName(): string | null {
  const navigation = useContext(NavigationContainerRefContext);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const unsubscribe = [navigation?.addListener('ready', onChange), navigation?.addListener('state', onChange)];
      return () => unsubscribe.forEach((stop) => stop?.());
    },
    [navigation],
  );
  return useSyncExternalStore(subscribe, () => {
    const state = navigation?.isReady() ? navigation.getRootState() : undefined;
    return state?.routes[state.index ?? 0]?.name ?? null;
  });
}

interface Sheet<Data> {
  type: string;
  isOpen: boolean;
  data?: Data;
  closeBottomSheet: () => void;
  openBottomSheet: (data: Data) => void;
}

/**
 * Closes a sheet when the root route changes, because the sheet would cover the new screen. Reopens it with the same data when
 * the customer returns. Only the name of the route counts: another home tab or a second product screen doesn't close the sheet.
 */
export function useBottomSheetNavigationRestore<Data = undefined>({ type, isOpen, data, closeBottomSheet, openBottomSheet }: Sheet<Data>) {
  const route = useRootRouteName();
  const record = useAtomValue(bottomSheetRestoreReadAtom);
  const latest = useRef({ type, isOpen, data, closeBottomSheet, openBottomSheet });
  const memory = useRef({
    lastRoute: null as string | null,
    origin: null as string | null,
    wasOpen: isOpen,
    isReopening: false,
    isClosingForNavigation: false,
  });

  const closeAndRemember = useCallback(() => {
    memory.current.isClosingForNavigation = true;
    store.set(bottomSheetRestoreWriteAtom, {
      pendingRestore: latest.current.type,
      originRoute: memory.current.origin,
      data: latest.current.data ?? null,
    });
    latest.current.closeBottomSheet();
  }, []);

  const reopen = useCallback(() => {
    const saved = store.get(bottomSheetRestoreReadAtom).data as Data;
    memory.current.isReopening = true;
    latest.current.openBottomSheet(saved);
    store.set(clearBottomSheetRestoreAtom);
  }, []);

  useEffect(() => {
    latest.current = { type, isOpen, data, closeBottomSheet, openBottomSheet };
  });

  // Keep the order of the next three effects: each one reads what the previous one has stored.
  useEffect(() => {
    const { wasOpen, isReopening } = memory.current;
    memory.current.wasOpen = isOpen;
    if (!isOpen) memory.current.isReopening = false;
    else if (!wasOpen && !isReopening) memory.current.origin = route;
    // Otherwise, if navigation has closed the sheet before, the customer's first tap on the close button might do nothing.
    if (isOpen && !wasOpen) memory.current.isClosingForNavigation = false;
  }, [isOpen, route]);

  useEffect(() => {
    const { lastRoute, origin } = memory.current;
    if (route === null || route === lastRoute) return;
    memory.current.lastRoute = route;
    if (lastRoute === null) return;
    if (latest.current.isOpen && origin === lastRoute) closeAndRemember();
    else if (isPending(latest.current.type, route)) reopen();
  }, [route, closeAndRemember, reopen]);

  useEffect(() => {
    const isAway = !memory.current.isClosingForNavigation && !latest.current.isOpen;
    if (isAway && route !== null && isPending(type, route)) reopen();
  }, [record, route, type, reopen]);

  /** Closes the sheet for good. Call it when the customer closes the sheet. Ignored if navigation has just closed the sheet. */
  const handleManualClose = useCallback(() => {
    if (memory.current.isClosingForNavigation) {
      memory.current.isClosingForNavigation = false;
      return;
    }
    if (isPending(latest.current.type)) store.set(clearBottomSheetRestoreAtom);
    memory.current.origin = null;
    latest.current.closeBottomSheet();
  }, []);

  /** Closes the sheet until the customer returns. Call it before the sheet's content opens another screen. */
  const prepareForNavigation = useCallback(() => {
    if (latest.current.isOpen && memory.current.origin !== null) closeAndRemember();
  }, [closeAndRemember]);

  return { handleManualClose, prepareForNavigation };
}
