import { useEffect } from 'react';

import { useInterval } from '@/design-system/use-interval';
import { refreshApp, refreshNow } from '@/features/launch/refresh-app';
import { getConfiguredAt } from '@/state/configured-at';
import { refreshOpenStores } from '@/state/stores';

import { onLeavingApp } from './on-leaving-app';

const CHECK_MS = 30_000;
const LONGEST_ABSENCE_MS = 15 * 60_000;

/** Takes promises back that the clock has overtaken: no answer of the shop tells of it. */
export function RefreshPromises() {
  useInterval(() => {
    refreshOpenStores();
    void refreshApp();
  }, CHECK_MS);
  useEffect(() => onLeavingApp(LONGEST_ABSENCE_MS, refreshNow, getConfiguredAt), []);
  return null;
}
