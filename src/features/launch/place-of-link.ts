import { getAppInfo } from '@/core/app-info';
import { to } from '@/core/result';
import { getURLParams } from '@/core/url-params';

import { endOnboarding } from './end-onboarding';
import { prefetchAppInit } from './init-call';
import { getLaunchLink } from './open-link';

async function adopt(): Promise<void> {
  const city = getURLParams({ parameterName: 'city', url: await getLaunchLink() });
  const appInfo = getAppInfo();
  if (!city || !appInfo) return;
  const place = { city, locality: '', pincode: '', subcity: '', geoLat: '', geoLng: '' };
  const [, answer] = await to(prefetchAppInit({ ...appInfo, ...place }));
  // By then the shopper may have a place.
  if (answer?.city && !getAppInfo()?.city) endOnboarding(place);
}

let adopting: Promise<void> | undefined;

/**
 * Delivers to the city that the launch link names. Anybody can write a link: its city counts once the shop
 * has configured the app for it, and one that was refused is not tried again.
 */
export const adoptPlaceOfLink = (): Promise<void> => (adopting ??= adopt());
