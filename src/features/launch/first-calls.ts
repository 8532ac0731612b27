import { initAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { to } from '@/core/result';
import { appDataReadAtom } from '@/state/app-init';

import { askAhead } from './app-init';
import { loadOnboardingConfig } from './onboarding-config-query';
import { loadRemoteSwitches } from './remote-switches';

function ask(): Promise<unknown> {
  const appInfo = initAppInfo();
  // The home page's own call goes out with those that count before it. An answer that nobody takes now would be old later.
  if (appInfo.city && !store.get(appDataReadAtom)) void to(askAhead(appInfo));
  return Promise.all([loadRemoteSwitches(), loadOnboardingConfig()]);
}

let early: Promise<unknown> | undefined;

/** Sends the first calls before there is an app that would. */
export function callEarly(): void {
  early = ask();
}

/**
 * Settles once it is known which screen comes first. Android may close the app's screens and open them again
 * in the same run: those ask anew.
 */
export function firstAnswers(): Promise<unknown> {
  const answers = early ?? ask();
  early = undefined;
  return answers;
}
