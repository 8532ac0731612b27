import { useEffect, useRef, type ReactNode, type RefObject } from 'react';
import { ScrollView, StyleSheet, TextInput, type ScrollViewProps } from 'react-native';

import { useBottomInset } from './bottom-inset';
import { useKeyboardHeight } from './keyboard-height';
import { ScreenSpacing, colors } from './tokens';

/** Space between the focused field and the keyboard. */
const SPACE_BELOW_FIELD = 20;

interface FormPageProps extends Pick<ScrollViewProps, 'showsVerticalScrollIndicator'> {
  children: ReactNode;
  ref?: RefObject<ScrollView | null>;
  /** Height of a footer that floats over the end of the form. */
  footerHeight?: number;
  /** Space on the left and right of the fields. */
  margin?: number;
}

/** A scrolling form that keeps the focused field above the keyboard. Buttons work while the keyboard is open. */
export function FormPage({ children, ref, footerHeight = 0, margin = ScreenSpacing.DEFAULT, showsVerticalScrollIndicator }: FormPageProps) {
  const ownRef = useRef<ScrollView>(null);
  const scrollView = ref ?? ownRef;
  const keyboardHeight = useKeyboardHeight();
  const paddingBottom = useBottomInset() + footerHeight + keyboardHeight;

  function showField(): void {
    const field = keyboardHeight ? TextInput.State.currentlyFocusedInput() : null;
    if (!field) return;
    // The keyboard's position counts from the top of the window, but the form may start far below, under a header or a map.
    scrollView.current?.getNativeScrollRef()?.measureInWindow((_left, top) => {
      scrollView.current?.scrollResponderScrollNativeHandleToKeyboard(field, top + SPACE_BELOW_FIELD, true);
    });
  }
  // oxlint-disable-next-line react/exhaustive-deps -- scroll only when the keyboard opens or changes its height
  useEffect(showField, [keyboardHeight]);

  return (
    <ScrollView
      ref={scrollView}
      bounces={false}
      overScrollMode="never"
      showsVerticalScrollIndicator={showsVerticalScrollIndicator}
      keyboardShouldPersistTaps="handled"
      onFocus={showField}
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom, paddingHorizontal: margin }]}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { gap: ScreenSpacing.LARGE, padding: ScreenSpacing.DEFAULT },
});
