import { useEffect, useState } from 'react';
import { Animated, Platform, type ViewProps } from 'react-native';

interface Props extends ViewProps {
  /** In milliseconds. */
  duration: number;
}

/** What appears by a press, or changes by it, does so softly. */
export function FadeIn({ duration, style, ...props }: Props) {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => Animated.timing(opacity, { toValue: 1, duration, useNativeDriver: Platform.OS !== 'web' }).start(), [opacity, duration]);
  return <Animated.View {...props} style={[style, { opacity }]} />;
}
