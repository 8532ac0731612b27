import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import type { AppInfo } from '@/core/app-info';
import { getAppVersion, getCodePushVersion } from '@/core/app-version';
import { API_SOURCE } from '@/core/constants';
import type { AppInitAnswer } from '@/core/records/app-init';
import { asAppInitNeeding } from '@/core/records/app-init-reader';

/** Without a country there is no shop. Without a city there is one, but not where the shopper is. */
const asAnswer = asAppInitNeeding(['country']);

export async function ask(appInfo: AppInfo): Promise<AppInitAnswer> {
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
let ahead: { appInfo: AppInfo; answer: Promise<AppInitAnswer> } | undefined;

/** Asks about a place beforehand. Once it is the stored one, `init` needs no call of its own. */
export function askAhead(appInfo: AppInfo): Promise<AppInitAnswer> {
  ahead = { appInfo, answer: ask(appInfo) };
  return ahead.answer;
}

/** The answer that was asked for beforehand, if it is for this place; it serves once. */
export function takeAnswerAhead(appInfo: AppInfo): Promise<AppInitAnswer> | undefined {
  const answer = ahead && isSamePlace(ahead.appInfo, appInfo) ? ahead.answer : undefined;
  ahead = undefined;
  return answer;
}
