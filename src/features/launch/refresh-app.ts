import { getAppInfo, type AppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { to, withinTime } from '@/core/result';
import { getDayInCountry } from '@/core/time-format';
import { appDataReadAtom } from '@/state/app-init';
import { canRefreshLocationReadAtom } from '@/state/can-refresh';
import { getConfiguredAt, outdate } from '@/state/configured-at';

import { adoptConfiguration } from './adopt-configuration';
import { init } from './app-init';
import { isSamePlace } from './init-call';

const PATIENCE_MS = 60_000;
const TRY_AGAIN_MS = 5 * 60_000;

/** The place whose configuration could not be had. Another one, to which a checkout has delivered since, doesn't wait for it. */
let failed: { place: AppInfo; at: number } | undefined;
let running: Promise<void> | undefined;

async function configureAnew(place: AppInfo): Promise<void> {
  const [error, answer] = await to(withinTime(PATIENCE_MS, init()));
  failed = error ? { place, at: Date.now() } : undefined;
  // A checkout that has begun meanwhile keeps its stores; the next look at a home tab asks again.
  if (answer && store.get(canRefreshLocationReadAtom)) adoptConfiguration(answer);
}

/**
 * Brings an outdated shop up to date, behind the page that shows: at midnight "Tomorrow" has come, and stores that had
 * closed open again. Nobody has asked for it, so a failure leaves all as it was and is told to nobody.
 */
export async function refreshApp(): Promise<void> {
  const place = getAppInfo();
  const country = store.get(appDataReadAtom)?.country;
  if (!place?.city || !country || !store.get(canRefreshLocationReadAtom)) return;
  if (getDayInCountry(country, getConfiguredAt()) === getDayInCountry(country)) return;
  if (failed && isSamePlace(failed.place, place) && Date.now() - failed.at < TRY_AGAIN_MS) return;
  running ??= configureAnew(place).finally(() => (running = undefined));
  await running;
}

/** For what the clock doesn't tell: what shows may no longer hold, or the shop may be elsewhere than the shopper. */
export function refreshNow(): Promise<void> {
  outdate();
  failed = undefined;
  return refreshApp();
}
