import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';

import { useLatestCallback } from '@/design-system/use-latest-callback';

/** Calls `onReturn` when the customer returns to the app. If another screen is focused then, waits until this screen is focused again. */
export function useReturnToApp(onReturn: () => void): void {
  const isFocused = useIsFocused();
  const wasAway = useRef(false);
  const returned = useLatestCallback(() => {
    if (!isFocused || !wasAway.current) return;
    wasAway.current = false;
    onReturn();
  });
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') returned();
      else wasAway.current = true;
    });
    return () => subscription.remove();
  }, [returned]);
  useEffect(returned, [isFocused, returned]);
}
