import { initAppInfo } from '@/core/app-info';
import { to, type Result } from '@/core/result';

import { prefetchAppInit } from './init-call';
import { fetchOnboardingConfigV2, type CountryConfig } from './onboarding-config-call';
import { loadRemoteSwitches } from './remote-switches';

interface FirstCalls {
  switches: Promise<unknown>;
  onboardingConfig: Promise<Result<CountryConfig>>;
}

/** The home page's own call goes out with those that count before it, unless the app has its answer. */
function send(hasShop: boolean): FirstCalls {
  const appInfo = initAppInfo();
  if (appInfo.city && !hasShop) void to(prefetchAppInit(appInfo));
  return { switches: loadRemoteSwitches(), onboardingConfig: to(fetchOnboardingConfigV2()) };
}

let early: FirstCalls | undefined;

/** Sends the first calls before there is an app that would. */
export function callEarly(): void {
  early = send(false);
}

/**
 * The calls that went out early, or new ones: Android may close the app's screens and open them again in the
 * same run, and those ask anew.
 */
export function takeFirstCalls(hasShop: boolean): FirstCalls {
  const calls = early ?? send(hasShop);
  early = undefined;
  return calls;
}
