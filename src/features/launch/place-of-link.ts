import { getAppInfo } from '@/core/app-info';
import { to, withinTime } from '@/core/result';
import { getURLParams } from '@/core/url-params';

import { setAppInfo } from '../location/app-info';
import { askAhead } from './init-call';
import { getLaunchLink } from './open-link';

const PATIENCE_MS = 15_000;

let isRead = false;

/**
 * Delivers to the city that the launch link names. Anybody can write a link: its city counts once the shop
 * has configured the app for it, and one that was refused is not tried again.
 */
export async function adoptPlaceOfLink(): Promise<void> {
  if (isRead) return;
  isRead = true;
  const city = getURLParams({ parameterName: 'city', url: await getLaunchLink() });
  const appInfo = getAppInfo();
  if (!city || !appInfo) return;
  const place = { city, locality: '', pincode: '', subcity: '', geoLat: '', geoLng: '' };
  const [error] = await to(withinTime(PATIENCE_MS, askAhead({ ...appInfo, ...place })));
  if (!error) setAppInfo(place);
}
