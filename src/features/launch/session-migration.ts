import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { asLocationInfo, type LocationInfo } from '@/core/records/place';

export const sessionMigrationApi = () =>
  Api.get({ baseURL: apiEndpoints.getUtilsUrl(), endpoint: '/migrateRN', read: asLocationInfo });

/** The place that an older installation delivered to. */
export async function sessionMigration(): Promise<Partial<LocationInfo> | null> {
  const location = await sessionMigrationApi();
  return location.city && location.pincode ? { ...location, geoLat: '', geoLng: '' } : null;
}

export const useSessionMigrationQuery = () =>
  useQuery({ queryKey: [Queries.SESSION_MIGRATION], queryFn: sessionMigration, staleTime: Infinity, gcTime: Infinity, retry: false });
