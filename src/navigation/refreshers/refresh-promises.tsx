import { useEffect } from 'react';

import { useInterval } from '@/design-system/use-interval';
import { refreshApp, refreshNow } from '@/features/launch/refresh-app';
import { useGetCanRefreshLocationAtom } from '@/state/can-refresh';
import { getConfiguredAt } from '@/state/configured-at';
import { refreshOpenStores } from '@/state/stores';

import { onLeavingApp } from './on-leaving-app';

const CHECK_MS = 30_000;
const LONGEST_ABSENCE_MS = 15 * 60_000;

/** Takes promises back that the clock has overtaken: no answer of the shop tells of it. */
export function RefreshPromises() {
  const canRefresh = useGetCanRefreshLocationAtom();
  useInterval(() => {
    refreshOpenStores();
    void refreshApp();
  }, CHECK_MS);
  // Absences until the end of a checkout don't count: it asks for stores and times by itself.
  useEffect(() => (canRefresh ? onLeavingApp(LONGEST_ABSENCE_MS, refreshNow, getConfiguredAt) : undefined), [canRefresh]);
  return null;
}
