import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, type RefObject } from 'react';

import { onBackPress } from '@/platform/back-press';

import { useLatestCallback } from './use-latest-callback';
import { useIsTopModal } from './open-modals';

interface SheetHandle {
  close: () => void;
  /** Only `BottomSheetModal` has this method. */
  dismiss?: () => void;
}

/** Makes back navigation close an open sheet instead of the screen below it. */
export function useBottomSheetBack(sheet: RefObject<SheetHandle | null>, isOpen: boolean, onClose?: () => void, isBlocked = false): void {
  // Undefined for a sheet that is mounted beside the navigator, outside of any screen.
  const screen = useContext(NavigationContext);
  const isOnTop = useIsTopModal();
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
