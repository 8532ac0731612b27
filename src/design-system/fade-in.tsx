import { useEffect, useState } from 'react';
import { Animated, Platform, type ViewProps } from 'react-native';

interface Props extends ViewProps {
  /** In milliseconds. */
  duration: number;
  /** When this changes to false, the content fades out and is then unmounted. */
  isShown?: boolean;
}

/** Fades its content in and out. */
export function FadeIn({ duration, isShown = true, style, ...props }: Props) {
  const [opacity] = useState(() => new Animated.Value(0));
  const [isMounted, setMounted] = useState(isShown);
  if (isShown && !isMounted) setMounted(true);
  useEffect(() => {
    const fade = Animated.timing(opacity, { toValue: Number(isShown), duration, useNativeDriver: Platform.OS !== 'web' });
    fade.start(({ finished }) => finished && setMounted(isShown));
    return () => fade.stop();
  }, [opacity, duration, isShown]);
  if (!isMounted) return null;
  return <Animated.View {...props} pointerEvents={isShown ? 'auto' : 'none'} style={[style, { opacity }]} />;
}
