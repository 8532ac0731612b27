import { useEffect } from 'react';

import { getConfiguredAt } from '@/features/launch/app-init';
import { refreshApp } from '@/features/launch/refresh-app';
import { useGetAppInfoAtom } from '@/features/location/app-info';
import { useLocality } from '@/state/location-info';

import { onLeavingApp } from './on-leaving-app';

const DELAY_MS = 15 * 60_000;

/** Configures the app anew a quarter of an hour after it was left, and for whoever comes back to an older one. */
export function RefreshAppOnResume() {
  const appInfo = useGetAppInfoAtom();
  const locality = useLocality();

  // Another place or customer starts the count anew.
  useEffect(() => (appInfo?.city ? onLeavingApp(DELAY_MS, refreshApp, getConfiguredAt) : undefined), [appInfo, locality]);

  return null;
}
