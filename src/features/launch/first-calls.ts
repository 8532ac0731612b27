import { initAppInfo } from '@/core/app-info';
import { to } from '@/core/result';

import { askAhead } from './app-init';
import { loadOnboardingConfig } from './onboarding-config-query';
import { loadRemoteSwitches } from './remote-switches';

/**
 * What the first screen waits for. The calls go out as soon as this file is read, before the rest of the app:
 * browsers get it in a script of its own, so what it imports should stay small.
 */
const appInfo = initAppInfo();
if (appInfo.city) void to(askAhead(appInfo));

/** Settles once it is known which screen comes first. */
export const firstAnswers = Promise.all([loadRemoteSwitches(), loadOnboardingConfig()]);
