import { Platform, StatusBar, StyleSheet, View, type StatusBarStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useGetStatusBarColor } from '@/design-system/status-bar-color';

type Brightness = 'light' | 'dark' | 'invalid hex code';

/** Minimum brightness of a light background, from 0 to 255. On a light background, dark text is easier to read. */
const MIN_LIGHT_BRIGHTNESS = 150;

export function isLightOrDark(color: unknown): Brightness {
  const digits = typeof color === 'string' ? color.replace('#', '') : '';
  const pairs = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
  if (!/^[0-9a-f]{6}$/i.test(pairs)) return 'invalid hex code';

  const [red = 0, green = 0, blue = 0] = [0, 2, 4].map((start) => parseInt(pairs.slice(start, start + 2), 16));
  return (red * 299 + green * 587 + blue * 114) / 1000 >= MIN_LIGHT_BRIGHTNESS ? 'light' : 'dark';
}

const STYLES: Record<Brightness, StatusBarStyle> = {
  light: 'dark-content',
  dark: 'light-content',
  'invalid hex code': 'default',
};

export const getStatusBarStyleForBackground = (color: unknown): StatusBarStyle => STYLES[isLightOrDark(color)];

/** Adapts the status bar to the colour that the current screen has set: dark or light text and, on Android, the background. */
export function CustomStatusBar() {
  const color = useGetStatusBarColor();
  const { top: height } = useSafeAreaInsets();
  return (
    <>
      <StatusBar barStyle={getStatusBarStyleForBackground(color)} />
      {/* Android's status bar is transparent and its colour can't be set any more, so this view is rendered behind it. */}
      {Platform.OS === 'android' && <View style={[styles.bar, { height, backgroundColor: color }]} />}
    </>
  );
}

const styles = StyleSheet.create({ bar: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none' } });
