import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { to } from '@/core/result';
import { storeSwitchLoaderWriteAtom } from '@/design-system/loader';
import { canRefreshLocationReadAtom } from '@/state/can-refresh';

import { getConfiguredAt, reinitialiseApp } from './reinitialise';

/** When the app should have been configured anew, while a checkout forbade it. */
let outdatedSince = 0;

async function configureAnew(): Promise<void> {
  // Read now: the push token or the place may have changed since the app was left.
  const location = getAppInfo();
  if (!location?.city) return;
  store.set(storeSwitchLoaderWriteAtom, true);
  await to(reinitialiseApp({ location }));
  store.set(storeSwitchLoaderWriteAtom, false);
}

/** Takes back old promises of delivery; those of a checkout that is under way stand until the home tabs show again. */
export async function refreshApp(): Promise<void> {
  if (store.get(canRefreshLocationReadAtom)) await configureAnew();
  else outdatedSince = Date.now();
}

export async function refreshIfOutdated(): Promise<void> {
  const isOutdated = outdatedSince > getConfiguredAt();
  outdatedSince = 0;
  if (isOutdated) await configureAnew();
}
