import { useEffect, useState, type ComponentType, type ReactNode } from 'react';

import { AppStrings } from '@/core/app-strings';

import type { SheetBodyProps } from './sheet-body';
import { showErrorToast } from './toasts';

export interface AppSheetProps {
  isOpen: boolean;
  /** The shopper has closed it: by its cross, the backdrop, a swipe or the back press. */
  onClose: () => void;
  children: ReactNode;
  /** "80%" of the window each; without them the sheet is as high as its content. */
  snapPoints?: string[];
  /** Its content is a list that scrolls by itself. */
  hasOwnScroll?: boolean;
  /** Nothing the shopper does closes it. */
  isLocked?: boolean;
  /** The sheet has slid away. */
  onGone?: () => void;
  backgroundColor?: string;
}

// Gestures are needed by sheets alone, and their kit would delay the start: it comes with the first sheet.
let SheetBody: ComponentType<SheetBodyProps> | undefined;

/** Redraws its user when the kit has come; without a connection the next opening tries again. */
function useSheetKit(isWanted: boolean, onFailure: () => void): void {
  const [isHere, setHere] = useState(Boolean(SheetBody));
  const isMissing = isWanted && !isHere;
  useEffect(() => {
    if (!isMissing) return;
    import('./sheet-body').then((module) => {
      SheetBody = module.SheetBody;
      setHere(true);
    }, onFailure);
    // oxlint-disable-next-line react/exhaustive-deps -- once for each opening
  }, [isMissing]);
}

/**
 * The app's one bottom sheet, for the screen that it stands in or, beside the navigator, for all of them.
 * While it slides away it shows what it showed last, so its owner may forget the content at once.
 */
export function AppSheet({ isOpen, onClose, onGone, ...body }: AppSheetProps) {
  useSheetKit(isOpen, () => {
    onClose();
    showErrorToast({ message: AppStrings.errors.UNABLE_TO_CONNECT });
  });
  // On Android the layer that a sheet stands in takes the touches of the whole app: it goes with the sheet.
  const [isThere, setThere] = useState(isOpen);
  if (isOpen && !isThere) setThere(true);
  if (!isThere || !SheetBody) return null;
  return (
    <SheetBody
      {...body}
      isOpen={isOpen}
      onClose={onClose}
      onGone={() => {
        setThere(false);
        onGone?.();
      }}
    />
  );
}
