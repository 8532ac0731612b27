import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { useEffect, useRef, type RefObject } from 'react';

import { useLatestCallback } from './use-latest-callback';

interface Listeners {
  /** Called if the customer closes the sheet while `isOpen` is true. */
  onClose: () => void;
  /** Called when the sheet has disappeared, whoever closed it. */
  onClosed: () => void;
}

/**
 * Opens and closes a sheet, and returns the handler for its dismissal.
 * The library ignores present() while the sheet is closing, and after a call of dismiss() on a closed sheet. So this hook
 * dismisses only open sheets, and reopens a closing sheet only after it has closed.
 */
export function useSheetPresence(sheet: RefObject<BottomSheetModal | null>, isOpen: boolean, { onClose, onClosed }: Listeners) {
  const phase = useRef<'closed' | 'open' | 'closing'>('closed');

  function present(): void {
    phase.current = 'open';
    sheet.current?.present();
  }

  // The library may call the handler of an earlier render, but the handler needs the latest `isOpen`.
  const onDismiss = useLatestCallback(() => {
    const wasDismissedByApp = phase.current === 'closing';
    phase.current = 'closed';
    if (isOpen && wasDismissedByApp) present();
    else {
      if (isOpen) onClose();
      onClosed();
    }
  });

  useEffect(() => {
    if (isOpen && phase.current === 'closed') present();
    else if (!isOpen && phase.current === 'open') {
      phase.current = 'closing';
      sheet.current?.dismiss();
      // Until the sheet has opened, the first call may have no effect, and the closed sheet would stay mounted above the app.
      sheet.current?.dismiss();
    } else if (!isOpen && phase.current === 'closed') onClosed();
    // oxlint-disable-next-line react/exhaustive-deps -- run only when `isOpen` changes
  }, [isOpen]);

  return onDismiss;
}
