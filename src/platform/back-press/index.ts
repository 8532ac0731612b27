/*
 * Passes listeners straight to BackHandler, which itself calls the newest first and stops at true.
 */
import { BackHandler } from 'react-native';

import type { OnBackPress } from './types';

export const onBackPress: OnBackPress = (handle) => {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handle);
  return () => subscription.remove();
};
