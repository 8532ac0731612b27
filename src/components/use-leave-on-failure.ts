import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { showErrorToast } from '@/design-system/toasts';

/** A page that has nothing to show gives way to the one that it was opened from. */
export function useLeaveOnFailure(hasFailed: boolean, error?: Error | null): void {
  const navigation = useNavigation();
  useEffect(() => {
    if (!hasFailed) return;
    showErrorToast({ error });
    if (navigation.canGoBack()) navigation.goBack();
  }, [hasFailed, error, navigation]);
}
