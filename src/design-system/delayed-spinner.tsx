import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';

import { Spinner, type SpinnerProps } from './spinner';
import { ScreenSpacing } from './tokens';

/** Without the delay, the spinner would flicker if the work takes only a moment. */
const FADE_IN = { delay: 300, duration: 200, useNativeDriver: Platform.OS !== 'web' };

/** Fades in a spinner in the middle of its parent after a short delay. With `backdrop`, it also dims the parent. */
export function DelayedSpinner({ backdrop = false, ...props }: SpinnerProps) {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const fading = Animated.timing(opacity, { toValue: 1, ...FADE_IN });
    fading.start();
    return () => fading.stop();
  }, [opacity]);
  return (
    <Animated.View style={[styles.area, backdrop && styles.dimmed, { opacity }]}>
      <Spinner {...props} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, padding: ScreenSpacing.DEFAULT, alignItems: 'center', justifyContent: 'center' },
  dimmed: { backgroundColor: 'rgba(0,0,0,0.3)' },
});
