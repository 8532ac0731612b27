import { getAppInfo, type AppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import { to, withTimeout } from '@/core/result';
import { getDayInCountry } from '@/core/time-format';
import { appDataReadAtom } from '@/state/app-init';
import { canRefreshLocationReadAtom } from '@/state/can-refresh';
import { getConfigFetchedAt, markConfigStale } from '@/state/config-freshness';

import { applyConfiguration } from './apply-configuration';
import { init } from './app-init';
import { isSameLocation } from './init-call';

const TIMEOUT_MS = 60_000;
const RETRY_DELAY_MS = 5 * 60_000;

/** The latest failed request. It isn't repeated within `RETRY_DELAY_MS`, except by `refreshConfigurationNow()`. */
let failed: { location: AppInfo; at: number } | undefined;
let running: Promise<void> | undefined;

async function refetchConfiguration(location: AppInfo): Promise<void> {
  const [error, response] = await to(withTimeout(TIMEOUT_MS, init()));
  failed = error ? { location, at: Date.now() } : undefined;
  // If a checkout has started during the request, its stores must not change, so ignore the response. The next visit to a home
  // tab refetches the configuration.
  if (response && store.get(canRefreshLocationReadAtom)) applyConfiguration(response);
}

/**
 * Refetches the configuration in the background if it is from an earlier day. Its delivery times, such as "Tomorrow", are then wrong.
 * The customer hasn't asked for this, so an error changes nothing and isn't shown.
 */
export async function refreshStaleConfiguration(): Promise<void> {
  const location = getAppInfo();
  const country = store.get(appDataReadAtom)?.country;
  if (!location?.city || !country || !store.get(canRefreshLocationReadAtom)) return;
  if (getDayInCountry(country, getConfigFetchedAt()) === getDayInCountry(country)) return;
  if (failed && isSameLocation(failed.location, location) && Date.now() - failed.at < RETRY_DELAY_MS) return;
  running ??= refetchConfiguration(location).finally(() => (running = undefined));
  await running;
}

/**
 * Refetches the configuration regardless of its age. Call this if the visible data may be outdated. If a refetch is already running,
 * waits for that one. During a checkout, the request waits until the next visit to a home tab.
 */
export function refreshConfigurationNow(): Promise<void> {
  markConfigStale();
  failed = undefined;
  return refreshStaleConfiguration();
}

/**
 * Sends the app's location to the server, which may use another one. If a request is already running, sends another one after it,
 * because the server may have processed the running one before the latest change.
 */
export async function resendLocation(): Promise<void> {
  await running;
  return refreshConfigurationNow();
}
