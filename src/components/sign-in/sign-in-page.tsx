import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { ScreenSpacing, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useKeyboardHeight } from '@/design-system/keyboard-height';

/** A short form that can be scrolled out from behind the keyboard, and whose buttons work while it is open. */
export function SignInPage({ children }: { children: ReactNode }) {
  const paddingBottom = useBottomInset() + useKeyboardHeight();
  return (
    <ScrollView
      bounces={false}
      keyboardShouldPersistTaps="handled"
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom }]}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { gap: ScreenSpacing.LARGE, padding: ScreenSpacing.DEFAULT },
});
