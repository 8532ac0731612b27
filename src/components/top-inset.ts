import { Platform } from 'react-native';
import { initialWindowMetrics, useSafeAreaInsets } from 'react-native-safe-area-context';

const LEAST_INSET = 16;

export const getTopInset = (): number => initialWindowMetrics?.insets.top ?? 0;
/** Android counts the status bar a second time under a transparent header. */
export const getTopInsetOnTransparentHeader = (): number => (Platform.OS === 'android' ? getTopInset() : 0);

/** For a page that begins with a picture: Android's painted status bar would hide the top of it, so the page begins below. */
export function usePictureInset(): { marginTop: number; top: number } {
  const { top } = useSafeAreaInsets();
  return Platform.OS === 'android' ? { marginTop: top, top: 0 } : { marginTop: 0, top };
}

export const useTopInset = (): number => Math.max(LEAST_INSET, useSafeAreaInsets().top);
export const useTopInsetOnTransparentHeader = (): number => useSafeAreaInsets().top + getTopInsetOnTransparentHeader();
