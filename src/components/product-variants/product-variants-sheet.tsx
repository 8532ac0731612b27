import { useEffect, useState, type ComponentType } from 'react';

import { AppStrings } from '@/core/app-strings';
import { useBottomSheetNavigationRestore } from '@/design-system/bottom-sheet-restore';
import { showErrorToast } from '@/design-system/toasts';

import { useProductVariantsBottomSheet } from './product-variants';
import type { VariantsModalProps } from './variants-modal';

// The sheet kit delays the start, so it comes with the first sheet.
let VariantsModal: ComponentType<VariantsModalProps> | undefined;

/** Redraws its user when the sheet has come; without a connection the next opening tries again. */
function useSheetKit(isWanted: boolean, onFailure: () => void): void {
  const [isHere, setHere] = useState(Boolean(VariantsModal));
  const isMissing = isWanted && !isHere;
  useEffect(() => {
    if (!isMissing) return;
    import('./variants-modal').then((module) => {
      VariantsModal = module.VariantsModal;
      setHere(true);
    }, onFailure);
    // oxlint-disable-next-line react/exhaustive-deps -- once for each opening
  }, [isMissing]);
}

/** The sheet in which a cut or size of a product is chosen. One stands above all screens. */
export function ProductVariantsBottomSheet({ hasBottomTabs = false }: { hasBottomTabs?: boolean }) {
  const { product, isOpen, openBottomSheet, closeBottomSheet } = useProductVariantsBottomSheet();
  const { handleManualClose } = useBottomSheetNavigationRestore({
    type: 'productVariants',
    isOpen,
    data: product ?? undefined,
    openBottomSheet,
    closeBottomSheet,
  });
  useSheetKit(isOpen, () => {
    closeBottomSheet();
    showErrorToast({ message: AppStrings.errors.UNABLE_TO_CONNECT });
  });
  // What was chosen from stays in view while the sheet slides away. Then all of it goes: on Android the layer
  // that the sheet stands in takes the touches of the whole app.
  const [shown, setShown] = useState(product);
  if (product && product !== shown) setShown(product);
  if (!shown || !VariantsModal) return null;

  return (
    <VariantsModal
      product={shown}
      isOpen={isOpen}
      onClose={handleManualClose}
      onGone={() => setShown(null)}
      hasBottomTabs={hasBottomTabs}
    />
  );
}
