import { Suspense, lazy, useState } from 'react';

import { useBottomSheetNavigationRestore } from '@/design-system/bottom-sheet-restore';

import { useProductVariantsBottomSheet } from './product-variants';

// The sheet kit delays the start, so it comes with the first sheet.
const VariantsModal = lazy(async () => ({ default: (await import('./variants-modal')).VariantsModal }));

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
  // What was chosen from stays in view while the sheet slides away. Then all of it goes: on Android the layer
  // that the sheet stands in takes the touches of the whole app.
  const [shown, setShown] = useState(product);
  if (product && product !== shown) setShown(product);
  if (!shown) return null;

  return (
    <Suspense fallback={null}>
      <VariantsModal
        product={shown}
        isOpen={isOpen}
        onClose={handleManualClose}
        onGone={() => setShown(null)}
        hasBottomTabs={hasBottomTabs}
      />
    </Suspense>
  );
}
