import { useNavigation } from '@react-navigation/native';

import { showErrorToast } from '@/design-system/toasts';

import { useLeaveIf } from './use-leave-if';

/** If the content of a screen can't be loaded, shows an error toast and goes back to the previous screen, if there is one. */
export function useLeaveOnFailure(hasFailed: boolean, error?: Error | null): void {
  const navigation = useNavigation();
  useLeaveIf(hasFailed, () => {
    showErrorToast({ error });
    if (navigation.canGoBack()) navigation.goBack();
  });
}
