import { useMemo } from 'react';

import { colors } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';
import { useBottomSheetNavigationRestore } from '@/design-system/bottom-sheet-restore';

import { useProductVariantsBottomSheet } from './product-variants';
import { getSnapPoints } from './snap-points';
import { VariantsList } from './variants-list';

/** Bottom sheet to select a variant of a product, i.e. a cut or a size. Rendered once, above all screens. */
export function ProductVariantsBottomSheet({ hasBottomTabs = false }: { hasBottomTabs?: boolean }) {
  const { product, isOpen, openBottomSheet, closeBottomSheet } = useProductVariantsBottomSheet();
  const { handleManualClose } = useBottomSheetNavigationRestore({
    type: 'productVariants',
    isOpen,
    data: product ?? undefined,
    openBottomSheet,
    closeBottomSheet,
  });
  const snapPoints = useMemo(() => (product ? getSnapPoints(product, hasBottomTabs) : undefined), [product, hasBottomTabs]);
  return (
    <AppSheet isOpen={isOpen} onClose={handleManualClose} snapPoints={snapPoints} backgroundColor={colors.background.lightGrey}>
      {product && <VariantsList product={product} />}
    </AppSheet>
  );
}
