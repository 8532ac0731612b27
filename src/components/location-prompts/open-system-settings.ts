import { useEffect, useRef } from 'react';
import { AppState, Linking } from 'react-native';

import { useLatestCallback } from '@/design-system/use-latest-callback';

/** Opens the app's page in the system settings. Rejects on the web, which has no such page. */
export const openSystemSettings = async (): Promise<void> => Linking.openSettings();

/** Returns a function that opens the system settings. Calls `onReturn` when the customer comes back to the app. */
export function useOpenSystemSettings(onReturn: () => void): () => Promise<void> {
  const isAway = useRef(false);
  const handleAppState = useLatestCallback((state: string) => {
    if (state !== 'active' || !isAway.current) return;
    isAway.current = false;
    onReturn();
  });
  useEffect(() => {
    const subscription = AppState.addEventListener('change', handleAppState);
    return () => subscription.remove();
  }, [handleAppState]);

  return () => {
    isAway.current = true;
    return openSystemSettings();
  };
}
