import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';

import { colors } from '@/design-system';

const BULB = 40;
const RUN_MS = 2000;
const TURN_MS = 1000;
const useNativeDriver = Platform.OS !== 'web';

/** Endless animation while the app waits for a payment. */
export function Hourglass() {
  const [sand] = useState(() => new Animated.Value(0));
  const [turn] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const loop = Animated.loop(
      Animated.parallel([
        Animated.timing(sand, { toValue: 1, duration: RUN_MS, useNativeDriver }),
        Animated.timing(turn, { toValue: 1, duration: TURN_MS, delay: RUN_MS, useNativeDriver }),
      ]),
    );
    loop.start();
    return () => loop.stop();
  }, [sand, turn]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  const moved = (outputRange: number[]) => ({ transform: [{ translateY: sand.interpolate({ inputRange: [0, 1], outputRange }) }] });
  return (
    <Animated.View style={[styles.glass, { transform: [{ rotate }] }]}>
      <View style={styles.bar} />
      <View style={[styles.bulb, styles.upper]}>
        <Animated.View style={[styles.sand, moved([0, BULB])]} />
      </View>
      <View style={[styles.bulb, styles.lower]}>
        <Animated.View style={[styles.sand, moved([BULB, 0])]} />
      </View>
      <View style={styles.bar} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  glass: { alignSelf: 'center', alignItems: 'center' },
  bar: { width: BULB + 12, height: 5, borderRadius: 3, backgroundColor: colors.accent.primary },
  bulb: { width: BULB, height: BULB, overflow: 'hidden', borderWidth: 2, borderColor: colors.accent.primary },
  upper: { borderBottomWidth: 0, borderBottomLeftRadius: BULB / 2, borderBottomRightRadius: BULB / 2 },
  lower: { borderTopWidth: 0, borderTopLeftRadius: BULB / 2, borderTopRightRadius: BULB / 2 },
  sand: { width: '100%', height: '100%', backgroundColor: colors.accent.primary },
});
