import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { AppStrings } from '@/core/app-strings';

export const BACKDROP_COLOR = 'rgba(0,0,0,0.5)';

/** A tap within this time after the popup has opened counts as the second tap of a double tap. */
const DOUBLE_TAP_MS = 350;

/** Dims the screen behind a popup. A tap closes the popup, unless it is the second tap of the double tap that opened the popup. */
export function Backdrop({ onPress }: { onPress: () => void }) {
  // Not Date.now(): if the device's clock were set back, taps on the backdrop would be ignored.
  const [shownAt] = useState(() => performance.now());
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={AppStrings.product.CLOSE}
      onPress={() => {
        if (performance.now() - shownAt > DOUBLE_TAP_MS) onPress();
      }}
      style={styles.backdrop}
      testID="closeBackdrop"
    />
  );
}

const styles = StyleSheet.create({ backdrop: { ...StyleSheet.absoluteFill, backgroundColor: BACKDROP_COLOR } });
