/*
 * Draws a gradient bar whose width follows an animated value from 0 to 100.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { Gradient, colors } from '@/design-system';
import { LinearGradient } from '@/design-system/linear-gradient';

const FILLING_MS = 250;

/** Progress bar that animates to `gradientWidth` percent. */
export function ProgressiveBar({ gradientWidth = 0 }: { gradientWidth?: number }) {
  // The initializer function runs only on mount, so one value survives all renders. Each animation
  // therefore starts from the current width, and the first one from 0.
  const [filled] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // The native driver can't animate layout properties such as `width`, so it must stay off.
    const motion = { duration: FILLING_MS, easing: Easing.inOut(Easing.ease), useNativeDriver: false };
    Animated.timing(filled, { toValue: Math.round(gradientWidth), ...motion }).start();
  }, [filled, gradientWidth]);
  // A `gradientWidth` of 62.4 is rounded to 62 and becomes "62%". Values above 100 extrapolate,
  // and the track clips the overflow.
  const width = filled.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'] });
  return (
    <View style={styles.track}>
      <Animated.View style={[styles.fill, { width }]}>
        <LinearGradient colors={[Gradient.START, Gradient.END]} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.gradient} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 9, borderRadius: 5, overflow: 'hidden', backgroundColor: colors.extras.lightOrange },
  fill: { height: '100%', borderRadius: 5, overflow: 'hidden' },
  gradient: { flex: 1 },
});
