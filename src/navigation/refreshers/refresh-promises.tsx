import { useInterval } from '@/design-system/use-interval';
import { refreshOpenStores } from '@/state/stores';

const CHECK_MS = 30_000;

/** Takes back the promises of a quick-delivery store when it closes: no answer of the shop tells that. */
export function RefreshPromises() {
  useInterval(refreshOpenStores, CHECK_MS);
  return null;
}
