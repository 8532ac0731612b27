import {
  BottomSheetBackdrop,
  BottomSheetModal,
  BottomSheetScrollView,
  type BottomSheetBackdropProps,
} from '@gorhom/bottom-sheet';
import { useMemo, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { ProductModel } from '@/core/records/product';
import { colors } from '@/design-system';
import { useBottomSheetBack } from '@/design-system/bottom-sheet-back';
import { createBottomSheetCloseHandle } from '@/design-system/bottom-sheet-close-button';
import { SheetLayer } from '@/design-system/sheet-layer';

import { useSheetPresence } from './sheet-presence';
import { getSnapPoints } from './snap-points';
import { VariantsList } from './variants-list';

export interface VariantsModalProps {
  product: ProductModel;
  isOpen: boolean;
  onClose: () => void;
  /** The sheet has slid away. */
  onGone: () => void;
  hasBottomTabs: boolean;
}

const Backdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} opacity={0.5} pressBehavior="close" />
);

export function VariantsModal({ product, isOpen, onClose, onGone, hasBottomTabs }: VariantsModalProps) {
  const sheet = useRef<BottomSheetModal>(null);
  const [isVisible, setIsVisible] = useState(false);
  const handle = useMemo(() => createBottomSheetCloseHandle(onClose, isVisible), [onClose, isVisible]);
  const snapPoints = useMemo(() => getSnapPoints(product, hasBottomTabs), [product, hasBottomTabs]);
  useBottomSheetBack(sheet, isOpen);

  const onDismiss = useSheetPresence(sheet, isOpen, () => {
    onClose();
    onGone();
  });

  return (
    <SheetLayer>
      <BottomSheetModal
        ref={sheet}
        snapPoints={snapPoints}
        enableDynamicSizing={false}
        enablePanDownToClose
        backdropComponent={Backdrop}
        handleComponent={handle}
        backgroundStyle={styles.background}
        onChange={(index) => setIsVisible(index >= 0)}
        onDismiss={onDismiss}
      >
        <BottomSheetScrollView bounces={false} overScrollMode="never" showsVerticalScrollIndicator={false}>
          <VariantsList product={product} />
        </BottomSheetScrollView>
      </BottomSheetModal>
    </SheetLayer>
  );
}

const styles = StyleSheet.create({
  background: { borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: colors.background.lightGrey },
});
