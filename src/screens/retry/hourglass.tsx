import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';

import { Icon, IconSizes, colors } from '@/design-system';

const usesNativeDriver = Platform.OS !== 'web';

/** Turns over again and again, as long as nobody knows how long it takes. */
export function Hourglass() {
  const [turn] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const loop = Animated.loop(Animated.timing(turn, { toValue: 1, duration: 1000, delay: 2000, useNativeDriver: usesNativeDriver }));
    loop.start();
    return () => loop.stop();
  }, [turn]);
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  return (
    <Animated.View style={[styles.glass, { transform: [{ rotate }] }]}>
      <Icon name="hourglass-outline" size={IconSizes.EXTRA_LARGE} color={colors.accent.primary} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ glass: { alignSelf: 'center' } });
