import { useEffect } from 'react';

import { getAppInfo } from '@/core/app-info';
import { to } from '@/core/result';
import { useSetStoreSwitchLoader } from '@/design-system/loader';
import { reinitialiseApp } from '@/features/launch/app-init-query';
import { useGetAppInfoAtom } from '@/features/location/app-info';
import { useGetCanRefreshLocationAtom } from '@/state/can-refresh';
import { useLocality } from '@/state/location-info';

import { onLeavingApp } from './on-leaving-app';

const DELAY_MS = 15 * 60_000;

function RefreshAppOnResumeListener() {
  const appInfo = useGetAppInfoAtom();
  const locality = useLocality();
  const { startStoreSwitchLoader, stopStoreSwitchLoader } = useSetStoreSwitchLoader();

  // Another place or customer starts the count anew.
  useEffect(() => {
    if (!appInfo?.city) return undefined;
    return onLeavingApp(DELAY_MS, async () => {
      // Read now: the push token or the place may have changed since the app was left.
      const location = getAppInfo();
      if (!location?.city) return;
      startStoreSwitchLoader();
      await to(reinitialiseApp({ location }));
      stopStoreSwitchLoader();
    });
  }, [appInfo, locality, startStoreSwitchLoader, stopStoreSwitchLoader]);

  return null;
}

/** Configures the app anew a quarter of an hour after it was left. */
export function RefreshAppOnResume() {
  return useGetCanRefreshLocationAtom() ? <RefreshAppOnResumeListener /> : null;
}
