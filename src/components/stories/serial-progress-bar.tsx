import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { colors } from '@/design-system';
import { windowSize } from '@/design-system/window-size';

interface SerialProgressBarProps {
  /** In milliseconds; without it the present part waits. */
  duration?: number;
  numberOfStories: number;
  currentIndex?: number;
  /** Of each part. */
  width?: number;
}

/** Begins empty with each story, also when the one before was full. */
function FillingBar({ duration, width }: { duration: number | undefined; width: number }) {
  const [filled] = useState(() => new Animated.Value(0));
  useEffect(() => {
    filled.setValue(0);
    if (!duration) return undefined;
    const filling = Animated.timing(filled, { toValue: 1, duration, easing: Easing.linear, useNativeDriver: true });
    filling.start();
    return () => filling.stop();
  }, [filled, duration]);
  const translateX = filled.interpolate({ inputRange: [0, 1], outputRange: [-width, 0] });
  return <Animated.View style={[styles.bar, { transform: [{ translateX }] }]} />;
}

/** One part for each story: those before are full, the present one fills while it plays. */
export function SerialProgressBar({
  duration,
  numberOfStories,
  currentIndex = 0,
  width = windowSize.width / numberOfStories - 8,
}: SerialProgressBarProps) {
  return (
    <View style={styles.row}>
      {Array.from({ length: numberOfStories }, (_, index) => (
        <View key={index} style={[styles.track, { width }]}>
          {index < currentIndex && <View style={styles.bar} />}
          {index === currentIndex && <FillingBar duration={duration} width={width} />}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  track: { height: 2, margin: 4, marginTop: 10, borderRadius: 10, overflow: 'hidden', backgroundColor: colors.gray.dark },
  bar: { width: '100%', height: '100%', backgroundColor: colors.neutral.white },
});
