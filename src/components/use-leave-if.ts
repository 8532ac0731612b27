import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';

import { useLatestCallback } from '@/design-system/use-latest-callback';

/**
 * Calls `leave` if a screen has nothing to show. If another screen covers it, for example after a tap on a notification, waits until
 * the customer returns. Otherwise, the other screen would close.
 */
export function useLeaveIf(hasNothingToShow: boolean, leave: () => void): void {
  const latestLeave = useLatestCallback(leave);
  useFocusEffect(
    useCallback(() => {
      if (hasNothingToShow) latestLeave();
    }, [hasNothingToShow, latestLeave]),
  );
}
