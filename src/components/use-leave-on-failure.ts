import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

import { showErrorToast } from '@/design-system/toasts';

/**
 * If the content of a screen can't be loaded, shows an error toast and goes back to the previous screen, if there is one. If another
 * screen covers this one, for example after a tap on a notification, waits until the customer returns.
 */
export function useLeaveOnFailure(hasFailed: boolean, error?: Error | null): void {
  const navigation = useNavigation();
  useFocusEffect(
    useCallback(() => {
      if (!hasFailed) return;
      showErrorToast({ error });
      if (navigation.canGoBack()) navigation.goBack();
    }, [hasFailed, error, navigation]),
  );
}
