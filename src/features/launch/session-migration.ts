import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getAppInfo } from '@/core/app-info';
import { Queries } from '@/core/constants';
import { asLocationInfo, type LocationInfo } from '@/core/records/location';
import { to } from '@/core/result';

import { endOnboarding } from './end-onboarding';

export const sessionMigrationApi = () => Api.get({ baseURL: apiEndpoints.getUtilsUrl(), endpoint: '/migrateRN', read: asLocationInfo });

/**
 * Returns the delivery location from an older installation of the app, or null if there is none. Ignores errors, because the
 * request runs in the background.
 */
export async function sessionMigration(): Promise<Partial<LocationInfo> | null> {
  const [, location] = await to(sessionMigrationApi());
  return location?.city && location.pincode ? { ...location, geoLat: '', geoLng: '' } : null;
}

/** Fetches the delivery location from an older installation, at most once per launch. Uses it unless the device has stored a pincode. */
export const useSessionMigrationQuery = () =>
  useQuery({
    queryKey: [Queries.SESSION_MIGRATION],
    async queryFn() {
      const location = await sessionMigration();
      // A launch link may have set a city in the meantime, but never sets a pincode. The old location is more precise and
      // replaces this city, although the home screen is already open.
      if (location && !getAppInfo()?.pincode) endOnboarding(location);
      return location;
    },
    staleTime: Infinity,
    gcTime: Infinity,
  });
