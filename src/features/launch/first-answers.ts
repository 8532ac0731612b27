import { remoteConfigDefaults } from '@/analytics/remote-config-switches';
import { store } from '@/core/cells';
import { to } from '@/core/result';
import { remoteConfig } from '@/platform/remote-config';
import { appDataReadAtom } from '@/state/app-init';

import { takeFirstCalls } from './first-calls';
import { applyOnboardingConfig } from './onboarding-config-query';

async function setStandardSwitches(): Promise<void> {
  remoteConfig.setDefaults(remoteConfigDefaults);
}

/** Settles once it is known which screen comes first. */
export async function firstAnswers(): Promise<void> {
  const calls = takeFirstCalls(Boolean(store.get(appDataReadAtom)));
  const [[error, answer]] = await Promise.all([calls.onboardingConfig, calls.switches, to(setStandardSwitches())]);
  if (!error) applyOnboardingConfig(answer);
}
