import type { LocationInfo } from '@/core/records/place';

import { setAppInfo } from '../location/location-state';
import { clearConfiguration } from './app-init-query';

/** Stores the first delivery location. Its city ends the onboarding, and the root stack then shows the home tabs. */
export function endOnboarding(location: Partial<LocationInfo>): void {
  clearConfiguration();
  setAppInfo(location);
}
