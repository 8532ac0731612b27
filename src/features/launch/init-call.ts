import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import type { AppInfo } from '@/core/app-info';
import { getAppVersion, getCodePushVersion } from '@/core/app-version';
import { API_SOURCE } from '@/core/constants';
import type { AppInitAnswer } from '@/core/records/app-init';
import { asAppInitNeeding } from '@/core/records/app-init-reader';

/** Without a country there is no shop. Without a city there is one, but not where the shopper is. */
const asAnswer = asAppInitNeeding(['country']);

export async function fetchAppInit(appInfo: AppInfo): Promise<AppInitAnswer> {
  return Api.post({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/init',
    params: { v: 7 },
    postData: { ...appInfo, source: API_SOURCE, version: getAppVersion(), fu_version: await getCodePushVersion() },
    read: asAnswer,
  });
}

const PLACE = ['country', 'city', 'subcity', 'locality', 'pincode', 'geoLat', 'geoLng'] as const;
export const isSamePlace = (one: AppInfo | null, other: AppInfo): boolean => PLACE.every((field) => one?.[field] === other[field]);

/** The latest call that went out before `init` wanted its answer. */
let prefetched: { appInfo: AppInfo; answer: Promise<AppInitAnswer> } | undefined;

/** For a place that may soon be the stored one: `init` then needs no call of its own. */
export function prefetchAppInit(appInfo: AppInfo): Promise<AppInitAnswer> {
  prefetched = { appInfo, answer: fetchAppInit(appInfo) };
  return prefetched.answer;
}

/** The prefetched answer, if it is for this place; it serves once. */
export function takePrefetchedAppInit(appInfo: AppInfo): Promise<AppInitAnswer> | undefined {
  const answer = prefetched && isSamePlace(prefetched.appInfo, appInfo) ? prefetched.answer : undefined;
  prefetched = undefined;
  return answer;
}
