import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ScreenSpacing } from './tokens';

export function useBottomInset(): number {
  return Math.max(useSafeAreaInsets().bottom, ScreenSpacing.DEFAULT);
}
