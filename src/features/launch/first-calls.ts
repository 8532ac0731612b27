import { initAppInfo } from '@/core/app-info';
import { to, type Result } from '@/core/result';

import { prefetchAppInit } from './init-call';
import { fetchOnboardingConfigV2, type CountryConfig } from './onboarding-config-call';
import { loadRemoteSwitches } from './remote-switches';

interface FirstCalls {
  switches: Promise<unknown>;
  onboardingConfig: Promise<Result<CountryConfig>>;
}

/** Sends the first requests. The init request of the home screen goes out at the same time, unless the app already has its response. */
function send(hasShop: boolean): FirstCalls {
  const appInfo = initAppInfo();
  if (appInfo.city && !hasShop) void to(prefetchAppInit(appInfo));
  return { switches: loadRemoteSwitches(), onboardingConfig: to(fetchOnboardingConfigV2()) };
}

let early: FirstCalls | undefined;

/** Sends the first requests before the rest of the app has loaded. */
export function callEarly(): void {
  early = send(false);
}

/**
 * Returns the requests that were sent early, or sends new ones.
 * New ones are needed when Android has closed the app's screens and reopens them in the same process.
 */
export function takeFirstCalls(hasShop: boolean): FirstCalls {
  const calls = early ?? send(hasShop);
  early = undefined;
  return calls;
}
