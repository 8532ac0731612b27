import { useEffect, type RefObject } from 'react';

import { onBackPress } from '@/platform/back-press';

interface SheetHandle {
  close: () => void;
  /** Only sheets above all screens have it. */
  dismiss?: () => void;
}

/** Lets the phone's back button close an open sheet, in place of the screen below. */
export function useBottomSheetBack(
  sheet: RefObject<SheetHandle | null>,
  isOpen: boolean,
  onClose?: () => void,
  isBlocked = false,
): void {
  useEffect(() => {
    if (!isOpen) return undefined;
    return onBackPress(() => {
      const handle = sheet.current;
      if (!handle) return false;
      if (isBlocked) return true;
      if (handle.dismiss) handle.dismiss();
      else handle.close();
      onClose?.();
      return true;
    });
  }, [sheet, isOpen, onClose, isBlocked]);
}
