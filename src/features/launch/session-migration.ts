import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getAppInfo } from '@/core/app-info';
import { Queries } from '@/core/constants';
import { asLocationInfo, type LocationInfo } from '@/core/records/place';
import { to } from '@/core/result';

import { endOnboarding } from './end-onboarding';

export const sessionMigrationApi = () => Api.get({ baseURL: apiEndpoints.getUtilsUrl(), endpoint: '/migrateRN', read: asLocationInfo });

/** The place that an older installation delivered to. Nobody has asked for it: a failure counts as none. */
export async function sessionMigration(): Promise<Partial<LocationInfo> | null> {
  const [, location] = await to(sessionMigrationApi());
  return location?.city && location.pincode ? { ...location, geoLat: '', geoLng: '' } : null;
}

/** Asks once a run, and delivers there. */
export const useSessionMigrationQuery = () =>
  useQuery({
    queryKey: [Queries.SESSION_MIGRATION],
    async queryFn() {
      const location = await sessionMigration();
      // A link may have been quicker, and names a mere city. The shopper is at home by then, and the shop moves.
      if (location && !getAppInfo()?.pincode) endOnboarding(location);
      return location;
    },
    staleTime: Infinity,
    gcTime: Infinity,
  });
