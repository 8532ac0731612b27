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

export type SheetBodyProps = AppSheetProps & { onGone: () => void };

/** Of the room that a sheet opens in. */
const HIGHEST = 0.85;

const Backdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} opacity={0.5} pressBehavior="close" />
);
/** A third of full darkness for each height, of which no sheet has three. */
const GradualBackdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={2} disappearsOnIndex={-1} opacity={1} pressBehavior="close" />
);
const LockedBackdrop = (props: BottomSheetBackdropProps) => (
  <BottomSheetBackdrop {...props} appearsOnIndex={0} disappearsOnIndex={-1} opacity={0.5} pressBehavior="none" />
);

/** What of a sheet lies below the window until it is drawn up. A wheel scrolls it without drawing, and must reach its end. */
function getHeightBelow(snapPoints: string[], position: number, room: number): number {
  const heights = snapPoints.map(Number.parseFloat);
  const highest = heights.at(-1) ?? 0;
  return ((highest - (heights[position] ?? highest)) / 100) * room;
}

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
  header,
  snapPoints,
  hasCross = true,
  dimsByHeight = false,
  isLocked = false,
  backgroundColor = colors.neutral.white,
  radius = 16,
}: SheetBodyProps) {
  const sheet = useRef<BottomSheetModal>(null);
  const [position, setPosition] = useState(-1);
  const isVisible = position >= 0;
  // The window gets lower beside another app, or when its phone is turned or folded.
  const [room, setRoom] = useState(windowSize.height);
  const corners = { borderTopLeftRadius: radius, borderTopRightRadius: radius };
  const close = useLatestCallback(onClose);
  const handle = useMemo(() => createBottomSheetCloseHandle(close, isVisible, isLocked), [close, isVisible, isLocked]);

  // Also while it slides in: the press would leave the page below, with all that was typed there.
  useBottomSheetBack(sheet, isOpen, close, isLocked);
  const onDismiss = useSheetPresence(sheet, isOpen, { onClose: close, onGone });

  const scroller = useRef<BottomSheetScrollViewMethods>(null);
  const offset = useRef(0);
  const scrollBy = useCallback(
    (distance: number) => scroller.current?.scrollTo({ y: Math.max(0, offset.current + distance), animated: true }),
    [],
  );
  return (
    <SheetLayer onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}>
      <BottomSheetModal
        ref={sheet}
        // As one element of its own a sheet would hide its buttons from the screen reader of iPhones.
        accessible={false}
        snapPoints={snapPoints}
        enableDynamicSizing={!snapPoints}
        maxDynamicContentSize={room * HIGHEST}
        enablePanDownToClose={!isLocked}
        // Above the keyboard the sheet would leave the window, and its cross with it.
        keyboardBehavior="extend"
        keyboardBlurBehavior="restore"
        backdropComponent={isLocked ? LockedBackdrop : dimsByHeight ? GradualBackdrop : Backdrop}
        handleComponent={hasCross ? handle : null}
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
          // In a browser whatever moves the content would count as a drag, and take the field from whoever types.
          keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
          // The first press beside a field would else only send the keyboard away.
          keyboardShouldPersistTaps="handled"
          // The keyboard may cover the field that it came for. In a sheet with heights of its own that stands at the top, and
          // an iPhone would add all that lies below the window as empty space.
          automaticallyAdjustKeyboardInsets={!snapPoints}
          overScrollMode="never"
          showsVerticalScrollIndicator={false}
          // A picture or a colour of its own would fill the corners.
          style={corners}
          contentContainerStyle={snapPoints && { flexGrow: 1, paddingBottom: getHeightBelow(snapPoints, position, room) }}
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
