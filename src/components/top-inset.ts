import { Platform } from 'react-native';
import { initialWindowMetrics, useSafeAreaInsets } from 'react-native-safe-area-context';

const LEAST_INSET = 16;

export const getTopInset = (): number => initialWindowMetrics?.insets.top ?? 0;
/** Android counts the status bar a second time under a transparent header. */
export const getTopInsetOnTransparentHeader = (): number => (Platform.OS === 'android' ? getTopInset() : 0);

export const useTopInset = (): number => Math.max(LEAST_INSET, useSafeAreaInsets().top);
export const useTopInsetOnTransparentHeader = (): number => useSafeAreaInsets().top + getTopInsetOnTransparentHeader();
