import {
  BottomSheetBackdrop,
  BottomSheetModal,
  BottomSheetScrollView,
  BottomSheetView,
  type BottomSheetBackdropProps,
} from '@gorhom/bottom-sheet';
import { memo, useMemo, useRef, useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppSheetProps } from './app-sheet';
import { useBottomSheetBack } from './bottom-sheet-back';
import { createBottomSheetCloseHandle } from './bottom-sheet-close-button';
import { FocusStart } from './focus-start';
import { SheetLayer } from './sheet-layer';
import { useSheetPresence } from './sheet-presence';
import { colors } from './tokens';
import { useLatestCallback } from './use-latest-callback';
import { windowSize } from './window-size';

export type SheetBodyProps = AppSheetProps & { onGone: () => void };

const HIGHEST = windowSize.height * 0.85;

const Backdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} opacity={0.5} pressBehavior="close" />
);
const LockedBackdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} opacity={0.5} pressBehavior="none" />
);

/** Keeps what it shows once the sheet is on its way out. */
const Content = memo(
  function Content({ children }: { isOpen: boolean; children: ReactNode }) {
    return children;
  },
  (_, next) => !next.isOpen,
);

export function SheetBody({
  isOpen,
  onClose,
  onGone,
  children,
  snapPoints,
  hasOwnScroll = false,
  isLocked = false,
  backgroundColor = colors.neutral.white,
}: SheetBodyProps) {
  const sheet = useRef<BottomSheetModal>(null);
  const [isVisible, setIsVisible] = useState(false);
  const close = useLatestCallback(onClose);
  const handle = useMemo(() => createBottomSheetCloseHandle(close, isVisible, isLocked), [close, isVisible, isLocked]);

  useBottomSheetBack(sheet, isOpen, close, isLocked);
  const onDismiss = useSheetPresence(sheet, isOpen, { onClose: close, onGone });

  const content = (
    <Content isOpen={isOpen}>
      <FocusStart />
      {children}
    </Content>
  );
  return (
    <SheetLayer>
      <BottomSheetModal
        ref={sheet}
        snapPoints={snapPoints}
        enableDynamicSizing={!snapPoints}
        maxDynamicContentSize={HIGHEST}
        enablePanDownToClose={!isLocked}
        backdropComponent={isLocked ? LockedBackdrop : Backdrop}
        handleComponent={handle}
        backgroundStyle={[styles.background, { backgroundColor }]}
        onChange={(index) => setIsVisible(index >= 0)}
        onDismiss={onDismiss}
      >
        {hasOwnScroll ? (
          <BottomSheetView style={styles.list}>{content}</BottomSheetView>
        ) : (
          <BottomSheetScrollView bounces={false} overScrollMode="never" showsVerticalScrollIndicator={false}>
            {content}
          </BottomSheetScrollView>
        )}
      </BottomSheetModal>
    </SheetLayer>
  );
}

const styles = StyleSheet.create({
  background: { borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  list: { flex: 1 },
});
