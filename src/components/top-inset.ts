import { Platform } from 'react-native';
import { initialWindowMetrics, useSafeAreaInsets } from 'react-native-safe-area-context';

const MIN_INSET = 16;

export const getTopInset = (): number => initialWindowMetrics?.insets.top ?? 0;
/** Additional top inset for content under a transparent header: on Android, the height of the status bar. */
export const getTopInsetOnTransparentHeader = (): number => (Platform.OS === 'android' ? getTopInset() : 0);

/** Insets for a screen with an image at the top. On Android, the status bar has a background colour, so the image starts below it. */
export function useImageInset(): { marginTop: number; top: number } {
  const { top } = useSafeAreaInsets();
  return Platform.OS === 'android' ? { marginTop: top, top: 0 } : { marginTop: 0, top };
}

export const useTopInset = (): number => Math.max(MIN_INSET, useSafeAreaInsets().top);
export const useTopInsetOnTransparentHeader = (): number => useSafeAreaInsets().top + getTopInsetOnTransparentHeader();
