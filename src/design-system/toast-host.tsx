/*
 * Draws the toast held in `toastAtom` near the top of the window and removes it after a delay or a
 * tap. The effect announces the text, fades the card in and starts a timer. The timer and a tap
 * both end in `close`, which fades the card out and then empties the atom. A host that
 * `useIsTopModal` doesn't report as on top renders nothing and runs no timer.
 */
import { useCallback, useEffect, useState, type ComponentType } from 'react';
import { AccessibilityInfo, Animated, Platform, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useAtomValue } from '@/core/atoms';

import { Text } from './text';
import { hideToast, toastAtom, type ToastKind } from './toasts';
import { BorderRadius, SHADOW_LIGHT, ScreenSpacing, colors, typography } from './tokens';
import { useIsTopModal } from './open-modals';

const DISPLAY_TIME = 4000;

type ToastConfig = Record<ToastKind, ComponentType<{ text: string }>>;

/**
 * Runs once per kind while the module loads, so a card keeps the same component type across
 * renders. A new function on each render would make React remount the card.
 */
const createToastCard = (borderLeftColor: string) =>
  function ToastCard({ text }: { text: string }) {
    return (
      <View style={[styles.card, { borderLeftColor }]}>
        <Text numberOfLines={10} style={styles.text}>
          {text}
        </Text>
      </View>
    );
  };

export const toastConfig: ToastConfig = {
  success: createToastCard(colors.accent.primary),
  error: createToastCard(colors.state.error),
  info: createToastCard(colors.accent.secondary),
};

const ANIMATION = { duration: 180, useNativeDriver: Platform.OS !== 'web' };

export function ToastHost({ config = toastConfig }: { config?: ToastConfig }) {
  const toast = useAtomValue(toastAtom);
  const isOnTop = useIsTopModal();
  const { top } = useSafeAreaInsets();
  const [visibility] = useState(() => new Animated.Value(0));
  // A toast that arrives during the fade-out starts another animation on the same value. This one
  // then ends with `finished` false and leaves the new toast in place.
  const close = useCallback(
    () => Animated.timing(visibility, { toValue: 0, ...ANIMATION }).start(({ finished }) => finished && hideToast()),
    [visibility],
  );
  useEffect(() => {
    if (!toast || !isOnTop) return undefined;
    AccessibilityInfo.announceForAccessibility(toast.text);
    Animated.timing(visibility, { toValue: 1, ...ANIMATION }).start();
    const timer = setTimeout(close, toast.displayTime ?? DISPLAY_TIME);
    // Without this, the timer of a replaced toast would close its successor too early.
    return () => clearTimeout(timer);
  }, [toast, isOnTop, visibility, close]);
  if (!toast || !isOnTop) return null;
  const ToastCard = config[toast.kind];
  // Slides the card down as it fades in: at 0.5 it is still 12 above its final place.
  const translateY = visibility.interpolate({ inputRange: [0, 1], outputRange: [-24, 0] });
  return (
    <Animated.View style={[styles.host, { top: top + ScreenSpacing.SMALL, opacity: visibility, transform: [{ translateY }] }]}>
      <Pressable accessibilityRole="alert" onPress={close}>
        <ToastCard text={toast.text} />
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  host: { position: 'absolute', left: ScreenSpacing.DEFAULT, right: ScreenSpacing.DEFAULT, zIndex: 10 },
  card: {
    minHeight: 50,
    justifyContent: 'center',
    paddingVertical: ScreenSpacing.DEFAULT,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    borderLeftWidth: 5,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
    ...SHADOW_LIGHT,
  },
  text: { ...typography.subtitle.default, lineHeight: 18 },
});
