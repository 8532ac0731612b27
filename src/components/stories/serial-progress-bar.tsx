import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { colors } from '@/design-system';
import { windowSize } from '@/design-system/window-size';

interface SerialProgressBarProps {
  /** Duration of the current story in milliseconds. While undefined, the part for this story is empty. */
  duration?: number;
  numberOfStories: number;
  currentIndex?: number;
  /** Width of each part. */
  width?: number;
}

/** The part for the current story. Starts empty, and is full after `duration`. */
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

/** Progress bar with one part for each story. The parts of previous stories are full. The current part fills while its story plays. */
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
