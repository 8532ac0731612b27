import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';

import { ScreenSpacing, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useKeyboardHeight } from '@/design-system/keyboard-height';
import { SHADOW_EXTRA_DARK } from '@/design-system/tokens';
import { windowSize } from '@/design-system/window-size';

interface SlideUpFromBottomProps {
  children: ReactNode;
  duration?: number;
}

/** Panel that slides up when its screen is first shown, and stays above the keyboard. */
export function SlideUpFromBottom({ children, duration = 300 }: SlideUpFromBottomProps) {
  const isFocused = useIsFocused();
  const [offset] = useState(() => new Animated.Value(windowSize.height));
  const bottomInset = useBottomInset();
  const keyboardHeight = useKeyboardHeight();
  useEffect(() => {
    if (isFocused) Animated.timing(offset, { toValue: 0, duration, useNativeDriver: Platform.OS !== 'web' }).start();
  }, [isFocused, offset, duration]);

  return (
    <Animated.View style={[styles.panel, { paddingBottom: keyboardHeight + bottomInset, transform: [{ translateY: offset }] }]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: {
    ...SHADOW_EXTRA_DARK,
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    gap: ScreenSpacing.DEFAULT,
    padding: ScreenSpacing.DEFAULT,
    paddingTop: ScreenSpacing.LARGE,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colors.neutral.white,
  },
});
