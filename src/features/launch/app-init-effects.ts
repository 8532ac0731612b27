import { getAdvertisementId, getUniqueDeviceId } from '@/analytics/adjust';
import { getAppid } from '@/core/app-info';
import type { AppInitData } from '@/core/records/app-init';
import { to } from '@/core/result';
import { ClarityTracking } from '@/core/session-recording';
import { klvDailyCategoriesMutation } from '@/features/catalogue/klvd-categories';
import { runQuietly } from '@/state/query-client';

import { storeDeviceIdsMutation } from './device-ids-mutation';

/** Returns true if the location has an active KLV Daily store with categories to fetch. */
export function hasDailyStoreCategories({ store_id, klv_daily_store_info: daily }: AppInitData): boolean {
  return Number(store_id) !== -1 && Boolean(daily?.active && (daily.category_url_v2 || daily.category_url));
}

export function syncDailyStoreCategories(stores: AppInitData): Promise<unknown> {
  return runQuietly(klvDailyCategoriesMutation, {
    store_id: stores.store_id,
    miniFactoryInfo: stores.mini_factory_info,
    isMiniFactoryAsFactory: stores.minifactory_as_factory,
    catalogConfig: stores.catalog_service_config,
  });
}

export async function syncDeviceIds(response: AppInitData): Promise<void> {
  const [, advertisementId] = await to(getAdvertisementId(Boolean(response.disable_att)));
  if (!advertisementId) return;
  void to(runQuietly(storeDeviceIdsMutation, { advertisementId, appId: getAppid(), deviceId: getUniqueDeviceId() }));
}

/** Resumes or pauses session recording, as the server decides. */
export function applyRecordingFlag(response: AppInitData): void {
  const shouldRecord = Boolean(response.clarity_feature_flag?.active);
  const isPaused = ClarityTracking.isPaused();
  if (shouldRecord && isPaused) ClarityTracking.resume();
  if (!shouldRecord && isPaused === false) ClarityTracking.pause();
}
