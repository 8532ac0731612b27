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

const toastLook = (borderLeftColor: string) =>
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
  success: toastLook(colors.accent.primary),
  error: toastLook(colors.state.error),
  info: toastLook(colors.accent.secondary),
};

const MOTION = { duration: 180, useNativeDriver: Platform.OS !== 'web' };

export function ToastHost({ config = toastConfig }: { config?: ToastConfig }) {
  const toast = useAtomValue(toastAtom);
  const isOnTop = useIsTopModal();
  const { top } = useSafeAreaInsets();
  const [presence] = useState(() => new Animated.Value(0));
  const leave = useCallback(
    () => Animated.timing(presence, { toValue: 0, ...MOTION }).start(({ finished }) => finished && hideToast()),
    [presence],
  );
  useEffect(() => {
    if (!toast || !isOnTop) return undefined;
    AccessibilityInfo.announceForAccessibility(toast.text);
    Animated.timing(presence, { toValue: 1, ...MOTION }).start();
    const timer = setTimeout(leave, toast.displayTime ?? DISPLAY_TIME);
    return () => clearTimeout(timer);
  }, [toast, isOnTop, presence, leave]);
  if (!toast || !isOnTop) return null;
  const Look = config[toast.kind];
  const translateY = presence.interpolate({ inputRange: [0, 1], outputRange: [-24, 0] });
  return (
    <Animated.View style={[styles.host, { top: top + ScreenSpacing.SMALL, opacity: presence, transform: [{ translateY }] }]}>
      <Pressable accessibilityRole="alert" onPress={leave}>
        <Look text={toast.text} />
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
