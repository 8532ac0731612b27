import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { useEffect, useRef, type RefObject } from 'react';

import { useLatestCallback } from './use-latest-callback';

interface Listeners {
  /** Called when the customer has closed the sheet, although `isWanted` is still true. */
  onClose: () => void;
  onGone: () => void;
}

/**
 * Opens and closes a sheet, and returns the handler for its dismissal.
 * The library never shows a sheet again after dismiss() before present(), or present() while the sheet is closing. So each
 * call waits until the sheet is ready for it.
 */
export function useSheetPresence(sheet: RefObject<BottomSheetModal | null>, isWanted: boolean, { onClose, onGone }: Listeners) {
  const phase = useRef<'away' | 'there' | 'leaving'>('away');

  function present(): void {
    phase.current = 'there';
    sheet.current?.present();
  }

  // The library keeps the handler of the first render, so this function must never change.
  const onDismiss = useLatestCallback(() => {
    const wasSentAway = phase.current === 'leaving';
    phase.current = 'away';
    if (isWanted && wasSentAway) present();
    else {
      if (isWanted) onClose();
      onGone();
    }
  });

  useEffect(() => {
    if (isWanted && phase.current === 'away') present();
    else if (!isWanted && phase.current === 'there') {
      phase.current = 'leaving';
      sheet.current?.dismiss();
    } else if (!isWanted && phase.current === 'away') onGone();
    // Only a change of `isWanted` opens or closes the sheet.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [isWanted]);

  return onDismiss;
}
