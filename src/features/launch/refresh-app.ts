import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { isUnanswered } from '@/core/errors';
import { to } from '@/core/result';
import { getDayInCountry } from '@/core/time-format';
import { storeSwitchLoaderWriteAtom } from '@/design-system/loader';
import { appDataReadAtom } from '@/state/app-init';
import { canRefreshLocationReadAtom } from '@/state/can-refresh';

import { getConfiguredAt } from './app-init';
import { reinitialiseApp } from './reinitialise';

/** Who is offline at midnight isn't told so all the time. */
const TRY_AGAIN_MS = 2 * 60_000;

/** When the home tabs were left to configure the app anew: a checkout forbade it, or the shop may be at another place. */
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
  else outdatedSince = 0;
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

/** Each look at a home tab tries again, until it is done. */
export async function refreshIfOutdated(): Promise<void> {
  if (outdatedSince > getConfiguredAt()) await configureOnce();
}

/**
 * For calls that take the shop to another place. It may be there although no answer came: then the home tabs tell it
 * where the shopper has stayed, or prices, stores and addresses would be those of the other place.
 */
export async function movingShop<Answer>(call: Promise<Answer>): Promise<Answer> {
  const [error, answer] = await to(call);
  if (!error) return answer;
  if (isUnanswered(error)) outdatedSince = Date.now();
  throw error;
}

/** At midnight "Tomorrow" has come, and stores that had closed open again. */
export async function refreshOnNewDay(): Promise<void> {
  const country = store.get(appDataReadAtom)?.country ?? '';
  const isOfToday = getDayInCountry(country, getConfiguredAt()) === getDayInCountry(country);
  if (!isOfToday && Date.now() - failedAt > TRY_AGAIN_MS) await refreshApp();
}
