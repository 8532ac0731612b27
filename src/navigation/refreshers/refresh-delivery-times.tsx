import { useEffect } from 'react';

import { useInterval } from '@/design-system/use-interval';
import { refreshApp, refreshNow } from '@/features/launch/refresh-app';
import { useGetAppInfoAtom } from '@/features/location/place-state';
import { useGetCanRefreshLocationAtom } from '@/state/can-refresh';
import { getConfiguredAt } from '@/state/configured-at';
import { useLocality } from '@/state/location-info';
import { refreshOpenStores } from '@/state/stores';

import { onLeavingApp } from './on-leaving-app';

const CHECK_MS = 30_000;
const LONGEST_ABSENCE_MS = 15 * 60_000;

/** Takes delivery times back that the clock has overtaken: no answer of the shop tells of it. */
export function RefreshDeliveryTimes() {
  const canRefresh = useGetCanRefreshLocationAtom();
  const appInfo = useGetAppInfoAtom();
  const locality = useLocality();
  const isListening = canRefresh && Boolean(appInfo?.city);
  useInterval(() => {
    refreshOpenStores();
    void refreshApp();
  }, CHECK_MS);
  // Absences until the end of a checkout don't count, nor those before a move: both ask for stores and times by themselves.
  useEffect(
    () => (isListening ? onLeavingApp(LONGEST_ABSENCE_MS, refreshNow, getConfiguredAt) : undefined),
    [isListening, appInfo, locality],
  );
  return null;
}
