import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import type { AppInfo } from '@/core/app-info';
import { getAppVersion, getCodePushVersion } from '@/core/app-version';
import { API_SOURCE } from '@/core/constants';
import type { AppInitResponse } from '@/core/records/app-init';
import { createAppInitReader } from '@/core/records/app-init-reader';

/** A response without a country is invalid. Without a city it is valid, but no store delivers to the location. */
const asResponse = createAppInitReader(['country']);

export async function fetchAppInit(appInfo: AppInfo): Promise<AppInitResponse> {
  return Api.post({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/init',
    params: { v: 7 },
    postData: { ...appInfo, source: API_SOURCE, version: getAppVersion(), fu_version: await getCodePushVersion() },
    read: asResponse,
  });
}

const LOCATION_FIELDS = ['country', 'city', 'subcity', 'locality', 'pincode', 'geoLat', 'geoLng'] as const;
export const isSameLocation = (one: AppInfo | null, other: AppInfo): boolean =>
  LOCATION_FIELDS.every((field) => one?.[field] === other[field]);

/** The prefetched init response, and the app info with which it was requested. */
let prefetched: { appInfo: AppInfo; response: Promise<AppInitResponse> } | undefined;

/** Fetches the configuration before `init` is called, so that `init` needs no request of its own. */
export function prefetchAppInit(appInfo: AppInfo): Promise<AppInitResponse> {
  prefetched = { appInfo, response: fetchAppInit(appInfo) };
  return prefetched.response;
}

/** Removes the prefetched response, and returns it if it is for this location. */
export function takePrefetchedAppInit(appInfo: AppInfo): Promise<AppInitResponse> | undefined {
  const response = prefetched && isSameLocation(prefetched.appInfo, appInfo) ? prefetched.response : undefined;
  prefetched = undefined;
  return response;
}
