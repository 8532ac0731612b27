import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { to } from '@/core/result';
import { getDayInCountry } from '@/core/time-format';
import { storeSwitchLoaderWriteAtom } from '@/design-system/loader';
import { appDataReadAtom } from '@/state/app-init';
import { canRefreshLocationReadAtom } from '@/state/can-refresh';

import { getConfiguredAt } from './app-init';
import { reinitialiseApp } from './reinitialise';

/** Who is offline at midnight isn't told so all the time. */
const TRY_AGAIN_MS = 2 * 60_000;

/** When the app should have been configured anew, while a checkout forbade it. */
let outdatedSince = 0;
let failedAt = 0;
let running: Promise<void> | undefined;

async function configureAnew(): Promise<void> {
  // Read now: the push token or the place may have changed since the app was left.
  const location = getAppInfo();
  if (!location?.city) return;
  store.set(storeSwitchLoaderWriteAtom, true);
  const [error] = await to(reinitialiseApp({ location }));
  store.set(storeSwitchLoaderWriteAtom, false);
  if (error) failedAt = Date.now();
}

function configureOnce(): Promise<void> {
  running ??= configureAnew().finally(() => (running = undefined));
  return running;
}

/** Takes back old promises of delivery; those of a checkout that is under way stand until the home tabs show again. */
export async function refreshApp(): Promise<void> {
  if (store.get(canRefreshLocationReadAtom)) await configureOnce();
  else outdatedSince = Date.now();
}

export async function refreshIfOutdated(): Promise<void> {
  const isOutdated = outdatedSince > getConfiguredAt();
  outdatedSince = 0;
  if (isOutdated) await configureOnce();
}

/** At midnight "Tomorrow" has come, and stores that had closed open again. */
export async function refreshOnNewDay(): Promise<void> {
  const country = store.get(appDataReadAtom)?.country ?? '';
  const isOfToday = getDayInCountry(country, getConfiguredAt()) === getDayInCountry(country);
  if (!isOfToday && Date.now() - failedAt > TRY_AGAIN_MS) await refreshApp();
}
