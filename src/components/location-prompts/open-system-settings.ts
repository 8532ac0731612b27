import { useEffect, useRef } from 'react';
import { AppState, Linking } from 'react-native';

import { useLatestCallback } from '@/design-system/use-latest-callback';

/** Fails on systems that have no settings page to open. */
export const openSystemSettings = async (): Promise<void> => Linking.openSettings();

/** Opens them too, and does something once the shopper is back. */
export function useVisitToSettings(onReturn: () => void): () => Promise<void> {
  const isAway = useRef(false);
  const comeBack = useLatestCallback((state: string) => {
    if (state !== 'active' || !isAway.current) return;
    isAway.current = false;
    onReturn();
  });
  useEffect(() => {
    const subscription = AppState.addEventListener('change', comeBack);
    return () => subscription.remove();
  }, [comeBack]);

  return () => {
    isAway.current = true;
    return openSystemSettings();
  };
}
