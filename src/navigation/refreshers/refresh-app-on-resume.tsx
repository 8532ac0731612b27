import { useEffect } from 'react';

import { refreshApp } from '@/features/launch/refresh-app';
import { useGetAppInfoAtom } from '@/features/location/app-info';
import { useLocality } from '@/state/location-info';

import { onLeavingApp } from './on-leaving-app';

const DELAY_MS = 15 * 60_000;

/** Configures the app anew a quarter of an hour after it was left. */
export function RefreshAppOnResume() {
  const appInfo = useGetAppInfoAtom();
  const locality = useLocality();

  // Another place or customer starts the count anew.
  useEffect(() => (appInfo?.city ? onLeavingApp(DELAY_MS, refreshApp) : undefined), [appInfo, locality]);

  return null;
}
