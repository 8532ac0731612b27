import { apiEndpoints } from '@/core/api-endpoints';
import { appDataModel } from '@/core/app-data-model';
import { getAppInfo, type AppInfo } from '@/core/app-info';
import { AppStrings } from '@/core/app-strings';
import { Queries } from '@/core/constants';
import { EnvConfig } from '@/core/env-config';
import { FormerShopperError } from '@/core/errors';
import type { AppInitData } from '@/core/records/app-init';
import { to } from '@/core/result';
import { whileSameShopper } from '@/state/customer';

import { firstAnswer } from './first-answer';
import { fetchAppInit, isSamePlace, takePrefetchedAppInit } from './init-call';

/** The cache entry of the latest init answer; a set-city answer is merged into it. */
export const INIT_QUERY_KEY = [Queries.APP_INIT] as const;

/** Only a development build, which talks to this machine, may be sent to an address that is not secure. */
function getWebsiteBase(websiteUrl: string | undefined): string | undefined {
  if (!websiteUrl || !(websiteUrl.startsWith('https://') || EnvConfig.IS_DEV_ENV)) return undefined;
  return websiteUrl.endsWith('/') ? websiteUrl : `${websiteUrl}/`;
}

/**
 * Asks for the configuration that belongs to the stored place and customer. `onLate` is given a way to
 * retry when the answer takes long. `describe` gives what the call says, where that isn't what is stored.
 */
export async function init(
  onLate: (retry: () => void) => void = () => undefined,
  describe = (stored: AppInfo): AppInfo => stored,
): Promise<AppInitData> {
  const appInfo = getAppInfo();
  if (!appInfo) throw new Error(AppStrings.errors.UNABLE_TO_GET_APP_INFO);

  let prefetched = takePrefetchedAppInit(appInfo);
  const [error, answer] = await to(
    whileSameShopper(
      firstAnswer(() => {
        const call = prefetched ?? fetchAppInit(describe(appInfo));
        prefetched = undefined;
        return call;
      }, onLate),
    ),
  );
  if (error && !(error instanceof FormerShopperError)) throw error;
  // The shopper has signed in or out meanwhile, or chosen another place: this answer would undo it.
  if (error || !isSamePlace(getAppInfo(), appInfo)) return init(onLate, describe);

  const websiteBase = getWebsiteBase(answer.website_url);
  if (websiteBase) apiEndpoints.setWebsiteUrl(websiteBase);
  return appDataModel(answer);
}
