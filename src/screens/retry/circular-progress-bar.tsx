import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';

import { Text, colors, typography } from '@/design-system';
import { useInterval } from '@/design-system/use-interval';

const SIZE = 140;
const WIDTH = 10;
const usesNativeDriver = Platform.OS !== 'web';

interface Props {
  /** Milliseconds between two polls. */
  duration: number;
  /** Maximum number of polls. */
  iterations: number;
  title: string;
  description: string;
}

/** Countdown in seconds while the app waits for a payment, inside a ring that fills up. */
export function CircularProgressBar({ duration, iterations, title, description }: Props) {
  const [total] = useState(duration * iterations);
  const [left, setLeft] = useState(Math.round(total / 1000));
  const [progress] = useState(() => new Animated.Value(0));
  // Count ticks instead of reading the clock: the polling pauses while the bank's app is in front, so the countdown must pause too.
  useInterval(() => setLeft(left - 1), left > 0 ? 1000 : null);
  useEffect(() => {
    const run = Animated.timing(progress, { toValue: 100, duration: total, useNativeDriver: usesNativeDriver, isInteraction: false });
    run.start();
    return () => run.stop();
  }, [progress, total]);

  const turn = (inputRange: number[], outputRange: string[]) => ({
    transform: [{ rotate: progress.interpolate({ inputRange, outputRange, extrapolate: 'clamp' }) }],
  });
  const secondHalf = progress.interpolate({ inputRange: [0, 49, 50, 100], outputRange: [0, 0, 1, 1] });
  return (
    <View style={styles.area}>
      <View style={styles.ring} accessibilityRole="timer">
        <View style={[styles.layer, styles.dark]} />
        <Animated.View style={[styles.layer, styles.half, styles.light, turn([0, 50], ['0deg', '180deg'])]} />
        <View style={[styles.layer, styles.half, styles.cover]} />
        <Animated.View style={[styles.layer, styles.half, styles.light, turn([0, 100], ['0deg', '360deg']), { opacity: secondHalf }]} />
        <Text style={styles.seconds}>{String(left).padStart(2, '0')}</Text>
      </View>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.description}>{description}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', gap: 12 },
  ring: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center', marginBottom: 12, transform: [{ rotate: '-45deg' }] },
  layer: { ...StyleSheet.absoluteFill, borderWidth: WIDTH, borderRadius: SIZE / 2 },
  dark: { borderColor: colors.countDown.left },
  half: { borderRightColor: 'transparent', borderBottomColor: 'transparent' },
  light: { borderLeftColor: colors.countDown.past, borderTopColor: colors.countDown.past },
  cover: { borderLeftColor: colors.countDown.left, borderTopColor: colors.countDown.left },
  seconds: { ...typography.heading.default, color: colors.countDown.left, transform: [{ rotate: '45deg' }] },
  title: { ...typography.title.bold, fontSize: 20, lineHeight: 28, textAlign: 'center' },
  description: { ...typography.body.default, textAlign: 'center', color: colors.gray.dark },
});
