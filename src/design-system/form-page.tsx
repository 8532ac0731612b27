import { useEffect, useRef, type ReactNode, type RefObject } from 'react';
import { ScrollView, StyleSheet, TextInput, type ScrollViewProps } from 'react-native';

import { useBottomInset } from './bottom-inset';
import { useKeyboardHeight } from './keyboard-height';
import { ScreenSpacing, colors } from './tokens';

/** Between the field that is typed in and the keyboard. */
const SPACE_BELOW_FIELD = 20;

interface FormPageProps extends Pick<ScrollViewProps, 'showsVerticalScrollIndicator'> {
  children: ReactNode;
  ref?: RefObject<ScrollView | null>;
  /** Of what floats above the end of the page. */
  footerHeight?: number;
  /** On either side of the fields. */
  margin?: number;
}

/** Keeps the field that is typed in above the keyboard, and lets buttons work while it is open. */
export function FormPage({ children, ref, footerHeight = 0, margin = ScreenSpacing.DEFAULT, showsVerticalScrollIndicator }: FormPageProps) {
  const own = useRef<ScrollView>(null);
  const page = ref ?? own;
  const keyboardHeight = useKeyboardHeight();
  const paddingBottom = useBottomInset() + footerHeight + keyboardHeight;

  function showField(): void {
    const field = keyboardHeight ? TextInput.State.currentlyFocusedInput() : null;
    if (!field) return;
    // The keyboard is measured from the window's top, and the page may begin far below that: under a header, or a map.
    page.current?.getNativeScrollRef()?.measureInWindow((_left, top) => {
      page.current?.scrollResponderScrollNativeHandleToKeyboard(field, top + SPACE_BELOW_FIELD, true);
    });
  }
  // oxlint-disable-next-line react/exhaustive-deps -- only the keyboard's coming and growing moves the page
  useEffect(showField, [keyboardHeight]);

  return (
    <ScrollView
      ref={page}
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
