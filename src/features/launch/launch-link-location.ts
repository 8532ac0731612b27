import { getAppInfo } from '@/core/app-info';
import { to } from '@/core/result';
import { getURLParams } from '@/core/url-params';

import { endOnboarding } from './end-onboarding';
import { prefetchAppInit } from './init-call';
import { getLaunchLink } from './open-link';

async function applyLocation(): Promise<void> {
  const city = getURLParams({ parameterName: 'city', url: await getLaunchLink() });
  const appInfo = getAppInfo();
  if (!city || !appInfo) return;
  const location = { city, locality: '', pincode: '', subcity: '', geoLat: '', geoLng: '' };
  const [, response] = await to(prefetchAppInit({ ...appInfo, ...location }));
  // The customer may have selected a location in the meantime.
  if (response?.city && !getAppInfo()?.city) endOnboarding(location);
}

let running: Promise<void> | undefined;

/**
 * Sets the city in the launch link as the delivery location, unless the customer has selected a location in the meantime.
 * Anybody can create such a link, so the city only counts if the server returns a configuration for it. Checks the link only
 * once per launch.
 */
export const applyLocationOfLaunchLink = (): Promise<void> => (running ??= applyLocation());
