import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { showErrorToast } from '@/design-system/toasts';

/** A page that has nothing to show gives way to the one that it was opened from. */
export function useLeaveOnFailure(hasFailed: boolean): void {
  const navigation = useNavigation();
  useEffect(() => {
    if (!hasFailed) return;
    showErrorToast({});
    navigation.goBack();
  }, [hasFailed, navigation]);
}
