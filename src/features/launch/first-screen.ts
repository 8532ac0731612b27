import { remoteConfigDefaults } from '@/analytics/feature-flags';
import { store } from '@/core/atoms';
import { remoteConfig } from '@/platform/remote-config';
import { appDataReadAtom } from '@/state/app-init';

import { takeFirstRequests } from './first-requests';
import { applyOnboardingConfig } from './onboarding-config-query';

/** Sets the default values of Remote Config. The app has to start even if this fails. */
function setRemoteConfigDefaults(): void {
  try {
    remoteConfig.setDefaults(remoteConfigDefaults);
  } catch {
    // Without defaults, a value that was not fetched is empty.
  }
}

/** Resolves when it is known which screen comes first. */
export async function decideFirstScreen(): Promise<void> {
  // Set the defaults first. In native apps, activating the fetched values could remove defaults that are set in the meantime.
  setRemoteConfigDefaults();
  const calls = takeFirstRequests(Boolean(store.get(appDataReadAtom)));
  const [[error, response]] = await Promise.all([calls.onboardingConfig, calls.remoteConfig]);
  if (!error) applyOnboardingConfig(response);
}
