/*
 * Covers its parent while the shared loader state asks for it. The layer can hold a delayed
 * spinner, a card with a notice and a button that ends the wait, or both, and it disappears when
 * neither is needed. Touches and keys are blocked separately, since a view on top stops touches
 * but not the keyboard.
 */
import { useEffect } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { Button } from './buttons';
import { ButtonSize } from './button-styles';
import { DelayedSpinner } from './delayed-spinner';
import { useGetLoaderStateAtom, useLoaderExit, type LoaderExit } from './loader';
import type { SpinnerProps } from './spinner';
import { Text } from './text';
import { BorderRadius, SHADOW_LIGHT, ScreenSpacing, colors, typography } from './tokens';

/**
 * The live region lets a screen reader announce the notice without interrupting current speech.
 */
const LoaderExitCard = ({ notice, text, endWait }: LoaderExit) => (
  <View accessibilityLiveRegion="polite" style={styles.card}>
    <Text style={styles.notice}>{notice}</Text>
    <Button size={ButtonSize.LARGE} title={text} onPress={endWait} testID="loaderExit" />
  </View>
);

/** Shows the shared loader over its parent, where it blocks all taps except on the button that ends the wait. */
export function FullScreenLoader(props: SpinnerProps) {
  const isShown = useGetLoaderStateAtom();
  const loaderExit = useLoaderExit();
  // The block ends as soon as the exit card appears, because its button must work with Enter and
  // Space, too.
  useBlockKeys(isShown && !loaderExit);
  if (!isShown && !loaderExit) return null;
  // Claims touches that no child takes. The exit button lies deeper and is asked first, so it
  // still works.
  return (
    <View accessibilityViewIsModal onStartShouldSetResponder={() => true} style={styles.layer}>
      {isShown && <DelayedSpinner backdrop {...props} />}
      {loaderExit && <LoaderExitCard {...loaderExit} />}
    </View>
  );
}

/** Blocks the Enter and Space keys on the web, because they would still activate the focused button below the loader. */
function useBlockKeys(isBlocked: boolean): void {
  useEffect(() => {
    if (!isBlocked || Platform.OS !== 'web') return undefined;
    const blockKey = (event: KeyboardEvent) => {
      // Other keys, such as Tab, keep working.
      if (event.key !== 'Enter' && event.key !== ' ') return;
      event.preventDefault();
      event.stopImmediatePropagation();
    };
    // Listening on the window in the capture phase comes before the handlers of the focused
    // element. The removal has to pass the same `true`, or the listener would stay.
    window.addEventListener('keydown', blockKey, true);
    return () => window.removeEventListener('keydown', blockKey, true);
  }, [isBlocked]);
}

/**
 * The card is positioned absolutely, so it doesn't push the spinner out of the center.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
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
