import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { useEffect, useRef, type RefObject } from 'react';

import { useLatestCallback } from './use-latest-callback';

interface Listeners {
  /** The sheet went although its owner wants it: the shopper has closed it. */
  onClose: () => void;
  onGone: () => void;
}

/**
 * Shows and hides a sheet. The kit never shows one again that was told to go before it had come, or to
 * come while it went, so each order waits until it is due. Gives the listener for the sheet's dismissal.
 */
export function useSheetPresence(sheet: RefObject<BottomSheetModal | null>, isWanted: boolean, { onClose, onGone }: Listeners) {
  const phase = useRef<'away' | 'there' | 'leaving'>('away');

  function present(): void {
    phase.current = 'there';
    sheet.current?.present();
  }

  // The kit keeps the listener of its first drawing.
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
    // Only a change of the wish is an order.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [isWanted]);

  return onDismiss;
}
