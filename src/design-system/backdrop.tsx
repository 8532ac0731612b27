import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { AppStrings } from '@/core/app-strings';

export const BACKDROP_COLOR = 'rgba(0,0,0,0.5)';

/** Longer than between the two presses of somebody in a hurry. */
const HURRY_MS = 350;

/** Dims the page under a popup; a press closes it, but not the second press of whoever opened it with two. */
export function Backdrop({ onPress }: { onPress: () => void }) {
  // Not the time of day: a clock that is set back would keep the popup open.
  const [shownAt] = useState(() => performance.now());
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={AppStrings.product.CLOSE}
      onPress={() => {
        if (performance.now() - shownAt > HURRY_MS) onPress();
      }}
      style={styles.backdrop}
      testID="closeBackdrop"
    />
  );
}

const styles = StyleSheet.create({ backdrop: { ...StyleSheet.absoluteFill, backgroundColor: BACKDROP_COLOR } });
