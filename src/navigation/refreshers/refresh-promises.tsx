import { useInterval } from '@/design-system/use-interval';
import { refreshOnNewDay } from '@/features/launch/refresh-app';
import { refreshOpenStores } from '@/state/stores';

const CHECK_MS = 30_000;

/** Takes promises back that the clock has overtaken: no answer of the shop tells of it. */
export function RefreshPromises() {
  useInterval(() => {
    refreshOpenStores();
    void refreshOnNewDay();
  }, CHECK_MS);
  return null;
}
