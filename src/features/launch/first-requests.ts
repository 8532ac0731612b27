import { initAppInfo } from '@/core/app-info';
import { to, type Result } from '@/core/result';

import { prefetchAppInit } from './init-call';
import { fetchOnboardingConfigV2, type CountryConfig } from './onboarding-config-call';
import { loadRemoteConfig } from './load-remote-config';

interface FirstRequests {
  remoteConfig: Promise<unknown>;
  onboardingConfig: Promise<Result<CountryConfig>>;
}

/**
 * Sends the requests that decide which screen is first. Also sends the init request of the home screen if a city is stored,
 * unless the app already has the init response (`hasConfig`).
 */
function send(hasConfig: boolean): FirstRequests {
  const appInfo = initAppInfo();
  if (appInfo.city && !hasConfig) void to(prefetchAppInit(appInfo));
  return { remoteConfig: loadRemoteConfig(), onboardingConfig: to(fetchOnboardingConfigV2()) };
}

let earlyRequests: FirstRequests | undefined;

/** Sends the first requests before the rest of the app has loaded. */
export function sendEarlyRequests(): void {
  earlyRequests = send(false);
}

/**
 * Returns the first requests. The web app has already sent them. In native apps, this function sends them.
 * `hasConfig` is true if Android has closed the app's screens and reopens them in the same process.
 */
export function takeFirstRequests(hasConfig: boolean): FirstRequests {
  const requests = earlyRequests ?? send(hasConfig);
  earlyRequests = undefined;
  return requests;
}
