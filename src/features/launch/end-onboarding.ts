import type { LocationInfo } from '@/core/records/place';

import { setAppInfo } from '../location/place-state';
import { forgetConfiguration } from './app-init-query';

/** Stores the first delivery location. Its city ends the onboarding, and the root stack then shows the home tabs. */
export function endOnboarding(location: Partial<LocationInfo>): void {
  forgetConfiguration();
  setAppInfo(location);
}
