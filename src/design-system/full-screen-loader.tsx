import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';

import { Button } from './buttons';
import { ButtonSize } from './button-styles';
import { useGetLoaderStateAtom, useLoaderExit, type LoaderExit } from './loader';
import { Spinner, type SpinnerProps } from './spinner';
import { Text } from './text';
import { BorderRadius, SHADOW_LIGHT, ScreenSpacing, colors, typography } from './tokens';

/** Waits before showing the spinner, because most work ends sooner and the screen would only flicker. */
const FADE_IN = { delay: 300, duration: 200, useNativeDriver: Platform.OS !== 'web' };

function DelayedSpinner({ backdrop = true, ...props }: SpinnerProps) {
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

const LoaderExitCard = ({ notice, text, endWait }: LoaderExit) => (
  <View accessibilityLiveRegion="polite" style={styles.card}>
    <Text style={styles.notice}>{notice}</Text>
    <Button size={ButtonSize.LARGE} title={text} onPress={endWait} testID="loaderExit" />
  </View>
);

/** Covers its parent while the shared loader is on, and blocks all taps except on the button that ends the wait. */
export function FullScreenLoader(props: SpinnerProps) {
  const isShown = useGetLoaderStateAtom();
  const loaderExit = useLoaderExit();
  useBlockKeys(isShown && !loaderExit);
  if (!isShown && !loaderExit) return null;
  return (
    <View accessibilityViewIsModal onStartShouldSetResponder={() => true} style={styles.layer}>
      {isShown && <DelayedSpinner {...props} />}
      {loaderExit && <LoaderExitCard {...loaderExit} />}
    </View>
  );
}

/** Blocks the Enter and Space keys on the web, because they would still activate the focused button below the loader. */
function useBlockKeys(isBlocked: boolean): void {
  useEffect(() => {
    if (!isBlocked || Platform.OS !== 'web') return undefined;
    const blockKey = (event: KeyboardEvent) => {
      if (event.key !== 'Enter' && event.key !== ' ') return;
      event.preventDefault();
      event.stopImmediatePropagation();
    };
    window.addEventListener('keydown', blockKey, true);
    return () => window.removeEventListener('keydown', blockKey, true);
  }, [isBlocked]);
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  area: { flex: 1, padding: ScreenSpacing.DEFAULT, alignItems: 'center', justifyContent: 'center' },
  dimmed: { backgroundColor: 'rgba(0,0,0,0.3)' },
  card: {
    position: 'absolute',
    bottom: 48,
    left: ScreenSpacing.DEFAULT,
    right: ScreenSpacing.DEFAULT,
    gap: 12,
    padding: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
    ...SHADOW_LIGHT,
  },
  notice: { ...typography.body.default, textAlign: 'center' },
});
