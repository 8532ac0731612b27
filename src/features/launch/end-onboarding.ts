import type { LocationInfo } from '@/core/records/place';

import { setAppInfo } from '../location/place-state';
import { forgetConfiguration } from './app-init-query';

/** The first place of a shopper: its city ends the onboarding, and the root stack goes home by itself. */
export function endOnboarding(location: Partial<LocationInfo>): void {
  forgetConfiguration();
  setAppInfo(location);
}
