import { remoteConfigDefaults } from '@/analytics/remote-config-switches';
import { store } from '@/core/atoms';
import { remoteConfig } from '@/platform/remote-config';
import { appDataReadAtom } from '@/state/app-init';

import { takeFirstCalls } from './first-calls';
import { applyOnboardingConfig } from './onboarding-config-query';

/** A phone may lack the service that keeps them, which must not keep the app shut. */
function setStandardSwitches(): void {
  try {
    remoteConfig.setDefaults(remoteConfigDefaults);
  } catch {
    // Screens then take every switch for one without a value.
  }
}

/** Settles once it is known which screen comes first. */
export async function decideFirstScreen(): Promise<void> {
  // Before the calls: on phones, putting fetched switches into force replaces all values that are known.
  setStandardSwitches();
  const calls = takeFirstCalls(Boolean(store.get(appDataReadAtom)));
  const [[error, answer]] = await Promise.all([calls.onboardingConfig, calls.switches]);
  if (!error) applyOnboardingConfig(answer);
}
