import type { LocationInfo } from '@/core/records/location';

import { setAppInfo } from '../location/location-state';
import { clearConfiguration } from './app-init-query';

/** Stores the delivery location that ends the onboarding. Once a city is stored, the root stack shows the home tabs. */
export function endOnboarding(location: Partial<LocationInfo>): void {
  clearConfiguration();
  setAppInfo(location);
}
