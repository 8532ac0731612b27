import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, type RefObject } from 'react';

import { onBackPress } from '@/platform/back-press';

import { useLatestCallback } from './use-latest-callback';
import { useIsWindowOnTop } from './windows';

interface SheetHandle {
  close: () => void;
  /** Only sheets above all screens have it. */
  dismiss?: () => void;
}

/** Lets the phone's back button close an open sheet, in place of the screen below. */
export function useBottomSheetBack(sheet: RefObject<SheetHandle | null>, isOpen: boolean, onClose?: () => void, isBlocked = false): void {
  // A sheet above all screens has no screen of its own.
  const screen = useContext(NavigationContext);
  const isOnTop = useIsWindowOnTop();
  const goBack = useLatestCallback(() => {
    const handle = sheet.current;
    if (!handle || !isOnTop || screen?.isFocused() === false) return false;
    if (isBlocked) return true;
    if (handle.dismiss) handle.dismiss();
    else handle.close();
    onClose?.();
    return true;
  });
  useEffect(() => (isOpen ? onBackPress(goBack) : undefined), [isOpen, goBack]);
}
