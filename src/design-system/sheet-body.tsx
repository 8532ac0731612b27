import {
  BottomSheetBackdrop,
  BottomSheetModal,
  BottomSheetScrollView,
  type BottomSheetBackdropProps,
  type BottomSheetScrollViewMethods,
} from '@gorhom/bottom-sheet';
import { memo, useCallback, useMemo, useRef, useState, type ReactNode } from 'react';
import { Platform } from 'react-native';

import type { AppSheetProps } from './app-sheet';
import { useBottomSheetBack } from './bottom-sheet-back';
import { createBottomSheetCloseHandle } from './bottom-sheet-close-button';
import { FocusTrap } from './focus-trap';
import { SheetLayer } from './sheet-layer';
import { useSheetPresence } from './sheet-presence';
import { SheetScrollContext } from './sheet-scroll';
import { colors } from './tokens';
import { useLatestCallback } from './use-latest-callback';
import { windowSize } from './window-size';

export type SheetBodyProps = AppSheetProps & { onClosed: () => void };

/** Maximum height of a sheet without snap points, as a fraction of the available height. */
const MAX_HEIGHT = 0.85;

const Backdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} opacity={0.5} pressBehavior="close" />
);
/** Gets darker by a third with each snap point. With three snap points, it would hide the screen behind it completely. */
const GradualBackdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={2} disappearsOnIndex={-1} opacity={1} pressBehavior="close" />
);
const LockedBackdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} opacity={0.5} pressBehavior="none" />
);

/**
 * Returns how much of the sheet is below the window until it is dragged up. A mouse wheel scrolls the content without moving
 * the sheet, so the content needs this much padding to be scrolled to its end.
 */
function getHeightBelow(snapPoints: string[], position: number, availableHeight: number): number {
  const heights = snapPoints.map(Number.parseFloat);
  const highest = heights.at(-1) ?? 0;
  return ((highest - (heights[position] ?? highest)) / 100) * availableHeight;
}

/** Stops updating once the sheet is closing, so that the last content stays visible. */
const Content = memo(
  function Content({ children }: { isOpen: boolean; children: ReactNode }) {
    return children;
  },
  (_, next) => !next.isOpen,
);

export function SheetBody({
  isOpen,
  onClose,
  onClosed,
  children,
  header,
  snapPoints,
  hasCloseButton = true,
  dimsByHeight = false,
  isLocked = false,
  backgroundColor = colors.neutral.white,
  radius = 16,
}: SheetBodyProps) {
  const sheet = useRef<BottomSheetModal>(null);
  const [position, setPosition] = useState(-1);
  const isVisible = position >= 0;
  // The available height changes in split screen and when the device is folded.
  const [availableHeight, setAvailableHeight] = useState(windowSize.height);
  const corners = { borderTopLeftRadius: radius, borderTopRightRadius: radius };
  const close = useLatestCallback(onClose);
  const handle = useMemo(() => createBottomSheetCloseHandle(close, isVisible, isLocked), [close, isVisible, isLocked]);

  // Handles back navigation even while the sheet is opening. Otherwise the customer would leave the screen below and lose
  // everything typed there.
  useBottomSheetBack(sheet, isOpen, close, isLocked);
  const onDismiss = useSheetPresence(sheet, isOpen, { onClose: close, onClosed });

  const scroller = useRef<BottomSheetScrollViewMethods>(null);
  const offset = useRef(0);
  const scrollBy = useCallback(
    (distance: number) => scroller.current?.scrollTo({ y: Math.max(0, offset.current + distance), animated: true }),
    [],
  );
  return (
    <SheetLayer onLayout={({ nativeEvent }) => setAvailableHeight(nativeEvent.layout.height)}>
      <BottomSheetModal
        ref={sheet}
        // Otherwise VoiceOver treats the sheet as a single element and hides its buttons.
        accessible={false}
        snapPoints={snapPoints}
        enableDynamicSizing={!snapPoints}
        maxDynamicContentSize={availableHeight * MAX_HEIGHT}
        enablePanDownToClose={!isLocked}
        // With the other behaviours, the keyboard could push the sheet up until its close button is outside of the window.
        keyboardBehavior="extend"
        keyboardBlurBehavior="restore"
        backdropComponent={isLocked ? LockedBackdrop : dimsByHeight ? GradualBackdrop : Backdrop}
        handleComponent={hasCloseButton ? handle : null}
        backgroundStyle={{ ...corners, backgroundColor }}
        onChange={setPosition}
        onDismiss={onDismiss}
      >
        <Content isOpen={isOpen}>
          <FocusTrap />
          <SheetScrollContext value={scrollBy}>{header}</SheetScrollContext>
        </Content>
        <BottomSheetScrollView
          ref={scroller}
          scrollEnabled={!isLocked}
          bounces={false}
          // On the web, every movement of the content counts as a drag, which would take the focus away while the customer types.
          keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
          // Otherwise the first tap on a button would only close the keyboard.
          keyboardShouldPersistTaps="handled"
          // On iOS, keeps the keyboard from covering the focused field. Sheets with snap points have their fields in the fixed
          // header, so iOS would only add empty space below their content.
          automaticallyAdjustKeyboardInsets={!snapPoints}
          overScrollMode="never"
          showsVerticalScrollIndicator={false}
          // Keeps images and backgrounds out of the rounded corners.
          style={corners}
          contentContainerStyle={snapPoints && { flexGrow: 1, paddingBottom: getHeightBelow(snapPoints, position, availableHeight) }}
          onScroll={({ nativeEvent }) => {
            offset.current = nativeEvent.contentOffset.y;
          }}
        >
          <Content isOpen={isOpen}>
            <SheetScrollContext value={scrollBy}>{children}</SheetScrollContext>
          </Content>
        </BottomSheetScrollView>
      </BottomSheetModal>
    </SheetLayer>
  );
}
