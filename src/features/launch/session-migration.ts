import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getAppInfo } from '@/core/app-info';
import { Queries } from '@/core/constants';
import { asLocationInfo, type LocationInfo } from '@/core/records/place';
import { to } from '@/core/result';

import { endOnboarding } from './end-onboarding';

export const sessionMigrationApi = () => Api.get({ baseURL: apiEndpoints.getUtilsUrl(), endpoint: '/migrateRN', read: asLocationInfo });

/** Returns the delivery location of an older installation. An error counts as none, because the customer hasn't asked for this. */
export async function sessionMigration(): Promise<Partial<LocationInfo> | null> {
  const [, location] = await to(sessionMigrationApi());
  return location?.city && location.pincode ? { ...location, geoLat: '', geoLng: '' } : null;
}

/** Fetches the old delivery location once per app start, and sets it as the current one. */
export const useSessionMigrationQuery = () =>
  useQuery({
    queryKey: [Queries.SESSION_MIGRATION],
    async queryFn() {
      const location = await sessionMigration();
      // A launch link may have been faster, but it only sets a city. This location then replaces that city, although
      // the home screen is already open.
      if (location && !getAppInfo()?.pincode) endOnboarding(location);
      return location;
    },
    staleTime: Infinity,
    gcTime: Infinity,
  });
