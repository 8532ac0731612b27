import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { showErrorToast } from '@/design-system/toasts';

/** If the content of a screen can't be loaded, shows an error toast and goes back to the previous screen, if there is one. */
export function useLeaveOnFailure(hasFailed: boolean, error?: Error | null): void {
  const navigation = useNavigation();
  useEffect(() => {
    if (!hasFailed) return;
    showErrorToast({ error });
    if (navigation.canGoBack()) navigation.goBack();
  }, [hasFailed, error, navigation]);
}
