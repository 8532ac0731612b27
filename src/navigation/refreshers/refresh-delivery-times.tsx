import { useEffect } from 'react';

import { useInterval } from '@/design-system/use-interval';
import { refreshStaleConfiguration, refreshConfigurationNow } from '@/features/launch/refresh-configuration';
import { useGetAppInfoAtom } from '@/features/location/location-state';
import { useGetCanRefreshLocationAtom } from '@/state/can-refresh';
import { getConfigFetchedAt } from '@/state/config-freshness';
import { useLocality } from '@/state/location-info';
import { refreshOpenStores } from '@/state/stores';

import { onLeavingApp } from './on-leaving-app';

const CHECK_MS = 30_000;
const MAX_ABSENCE_MS = 15 * 60_000;

/** Keeps stores and delivery times up to date, because the server doesn't notify the app when a store closes. */
export function RefreshDeliveryTimes() {
  const canRefresh = useGetCanRefreshLocationAtom();
  const appInfo = useGetAppInfoAtom();
  const locality = useLocality();
  const isListening = canRefresh && Boolean(appInfo?.city);
  useInterval(() => {
    refreshOpenStores();
    void refreshStaleConfiguration();
  }, CHECK_MS);
  // onLeavingApp() schedules a refetch. A checkout cancels it, because the stores must not change during a checkout. A change of
  // location cancels it too, because the app then fetches the new stores anyway.
  useEffect(
    () => (isListening ? onLeavingApp(MAX_ABSENCE_MS, refreshConfigurationNow, getConfigFetchedAt) : undefined),
    [isListening, appInfo, locality],
  );
  return null;
}
