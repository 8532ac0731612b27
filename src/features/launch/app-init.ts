import { apiEndpoints } from '@/core/api-endpoints';
import { appDataModel } from '@/core/app-data-model';
import { getAppInfo, type AppInfo } from '@/core/app-info';
import { AppStrings } from '@/core/app-strings';
import { Queries } from '@/core/constants';
import { EnvConfig } from '@/core/env-config';
import { PreviousCustomerError } from '@/core/errors';
import type { AppInitData } from '@/core/records/app-init';
import { to } from '@/core/result';
import { rejectIfCustomerChanged } from '@/state/customer';

import { firstResponse } from './first-response';
import { fetchAppInit, isSameLocation, takePrefetchedAppInit } from './init-call';

/** The cache key of the latest init response. Set-city responses are merged into this entry. */
export const INIT_QUERY_KEY = [Queries.APP_INIT] as const;

/**
 * Returns the website URL with a trailing slash. Ignores HTTP URLs, except in development builds, whose server is on the
 * developer's machine.
 */
function getWebsiteBase(websiteUrl: string | undefined): string | undefined {
  if (!websiteUrl || !(websiteUrl.startsWith('https://') || EnvConfig.IS_DEV_ENV)) return undefined;
  return websiteUrl.endsWith('/') ? websiteUrl : `${websiteUrl}/`;
}

/**
 * Fetches the configuration for the stored location and customer. If the response takes long, `onLate` receives a
 * function to retry.
 * `getAppInfoToSend` can replace fields of the stored app info in the request.
 */
export async function init(
  onLate: (retry: () => void) => void = () => undefined,
  getAppInfoToSend = (stored: AppInfo): AppInfo => stored,
): Promise<AppInitData> {
  const appInfo = getAppInfo();
  if (!appInfo) throw new Error(AppStrings.errors.UNABLE_TO_GET_APP_INFO);

  let prefetched = takePrefetchedAppInit(appInfo);
  const [error, response] = await to(
    rejectIfCustomerChanged(
      firstResponse(() => {
        const call = prefetched ?? fetchAppInit(getAppInfoToSend(appInfo));
        prefetched = undefined;
        return call;
      }, onLate),
    ),
  );
  if (error && !(error instanceof PreviousCustomerError)) throw error;
  // During the request, the customer has signed in or out or has changed the location. The response would undo this change,
  // so send a new request.
  if (error || !isSameLocation(getAppInfo(), appInfo)) return init(onLate, getAppInfoToSend);

  const websiteBase = getWebsiteBase(response.website_url);
  if (websiteBase) apiEndpoints.setWebsiteUrl(websiteBase);
  return appDataModel(response);
}
