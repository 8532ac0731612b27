import { useEffect, useState, type ComponentType, type ReactNode } from 'react';

import { AppStrings } from '@/core/app-strings';

import type { SheetBodyProps } from './sheet-body';
import { showErrorToast } from './toasts';

export interface AppSheetProps {
  isOpen: boolean;
  /**
   * Called when the customer closes the sheet: with the close button, the backdrop, a swipe or back navigation.
   * Also called if the code of the sheet fails to load.
   */
  onClose: () => void;
  children: ReactNode;
  /** Stays fixed above the scrolling content. Only for sheets with `snapPoints`. */
  header?: ReactNode;
  /** Heights in percent of the available height, such as "80%". Without them, the sheet is as high as its content, up to 85%. */
  snapPoints?: string[];
  /** True if a close button floats above the sheet. Set it to false if the sheet reaches the top of the window. */
  hasCloseButton?: boolean;
  /** True if the backdrop gets darker with each snap point that the sheet reaches. By default, it is always equally dark. */
  dimsByHeight?: boolean;
  /** True if the customer can neither close the sheet nor scroll its content. */
  isLocked?: boolean;
  backgroundColor?: string;
  /** Radius of the upper corners. */
  radius?: number;
}

// Only sheets need the gesture library. Loading it with the app would slow down the start, so it loads later, at the latest
// when the first sheet opens.
let SheetBody: ComponentType<SheetBodyProps> | undefined;
async function loadSheetLibrary(): Promise<void> {
  SheetBody ??= (await import('./sheet-body')).SheetBody;
}

/** Loads the sheet library ahead of time, so that the first sheet opens without delay. Call it while the app is idle. */
export const preloadSheets = (): void => void loadSheetLibrary().catch(() => undefined);

/** Loads the sheet library and re-renders the component afterwards. If loading fails, the next opening tries again. */
function useSheetLibrary(isNeeded: boolean, onFailure: () => void): void {
  const [, setLoaded] = useState(false);
  const isMissing = isNeeded && !SheetBody;
  useEffect(() => {
    if (isMissing) loadSheetLibrary().then(() => setLoaded(true), onFailure);
    // oxlint-disable-next-line react/exhaustive-deps -- once for each opening
  }, [isMissing]);
}

/**
 * The bottom sheet that the whole app uses. Rendered inside a screen, it covers only that screen. Rendered beside the
 * navigator, it covers all screens.
 * While the sheet closes, it keeps showing its last content, so the parent may clear its data at once.
 */
export function AppSheet({ isOpen, onClose, ...body }: AppSheetProps) {
  useSheetLibrary(isOpen, () => {
    onClose();
    showErrorToast({ message: AppStrings.errors.UNABLE_TO_CONNECT });
  });
  // On Android, the sheet's layer blocks all touches below it, so it is unmounted once the sheet has closed.
  const [isMounted, setMounted] = useState(isOpen);
  if (isOpen && !isMounted) setMounted(true);
  if (!isMounted || !SheetBody) return null;
  return <SheetBody {...body} isOpen={isOpen} onClose={onClose} onClosed={() => setMounted(false)} />;
}
