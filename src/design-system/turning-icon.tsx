/*
 * Turns an icon with a spring whenever `isTurned` changes, by moving one animated value between 0
 * and 1.
 */
import { useEffect, useState, type ComponentProps } from 'react';
import { Animated, Platform } from 'react-native';

import { Icon } from './icon';

interface Props extends ComponentProps<typeof Icon> {
  isTurned: boolean;
  degrees: number;
}

/** An icon that rotates to show whether the section beside it is open. */
export function TurningIcon({ isTurned, degrees, ...icon }: Props) {
  // Starts at the end that fits the first `isTurned`, so an icon that is mounted turned doesn't
  // spin into place.
  const [turn] = useState(() => new Animated.Value(isTurned ? 1 : 0));
  useEffect(() => Animated.spring(turn, { toValue: isTurned ? 1 : 0, useNativeDriver: Platform.OS !== 'web' }).start(), [turn, isTurned]);
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', `${degrees}deg`] });
  return (
    <Animated.View style={{ transform: [{ rotate }] }}>
      <Icon {...icon} />
    </Animated.View>
  );
}
