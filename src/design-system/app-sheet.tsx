import { useEffect, useState, type ComponentType, type ReactNode } from 'react';

import { AppStrings } from '@/core/app-strings';

import type { SheetBodyProps } from './sheet-body';
import { showErrorToast } from './toasts';

export interface AppSheetProps {
  isOpen: boolean;
  /** The shopper has closed it: by its cross, the backdrop, a swipe or the back press. */
  onClose: () => void;
  children: ReactNode;
  /** Stays above what scrolls, in a sheet with heights of its own. */
  header?: ReactNode;
  /** "80%" of the window each; without them the sheet is as high as its content. */
  snapPoints?: string[];
  /** Stands above the sheet, so that one which reaches the top of the window has no room for it. */
  hasCross?: boolean;
  /** The page behind stays well in sight; it darkens with each height that the sheet takes. */
  dimsByHeight?: boolean;
  /** Nothing the shopper does closes it. */
  isLocked?: boolean;
  backgroundColor?: string;
  /** Of its upper corners. */
  radius?: number;
}

// Gestures are needed by sheets alone, and their kit would delay the start: it comes later, at the latest with a sheet.
let SheetBody: ComponentType<SheetBodyProps> | undefined;
async function loadSheetKit(): Promise<void> {
  SheetBody ??= (await import('./sheet-body')).SheetBody;
}

/** For a quiet moment, so that the first sheet opens as fast as all others. */
export const prepareSheets = (): void => void loadSheetKit().catch(() => undefined);

/** Redraws its user when the kit has come; without a connection the next opening tries again. */
function useSheetKit(isWanted: boolean, onFailure: () => void): void {
  const [, setHere] = useState(false);
  const isMissing = isWanted && !SheetBody;
  useEffect(() => {
    if (isMissing) loadSheetKit().then(() => setHere(true), onFailure);
    // oxlint-disable-next-line react/exhaustive-deps -- once for each opening
  }, [isMissing]);
}

/**
 * The app's one bottom sheet, for the screen that it stands in or, beside the navigator, for all of them.
 * While it slides away it shows what it showed last, so its owner may forget the content at once.
 */
export function AppSheet({ isOpen, onClose, ...body }: AppSheetProps) {
  useSheetKit(isOpen, () => {
    onClose();
    showErrorToast({ message: AppStrings.errors.UNABLE_TO_CONNECT });
  });
  // On Android the layer that a sheet stands in takes the touches of the whole app: it goes with the sheet.
  const [isThere, setThere] = useState(isOpen);
  if (isOpen && !isThere) setThere(true);
  if (!isThere || !SheetBody) return null;
  return <SheetBody {...body} isOpen={isOpen} onClose={onClose} onGone={() => setThere(false)} />;
}
