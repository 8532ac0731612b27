import { getAdvertisementId, getUniqueDeviceId } from '@/analytics/adjust';
import { getAppid } from '@/core/app-info';
import { store } from '@/core/cells';
import type { AppInitData } from '@/core/records/app-init';
import { to } from '@/core/result';
import { ClarityTracking } from '@/core/session-recording';
import { customerInfoSync } from '@/features/account/customer-info-sync';
import { receiveCustomer } from '@/features/account/logout';
import { cartSync } from '@/features/cart/cart-api';
import { favoritesSync } from '@/features/catalogue/favourites';
import { klvdCategoriesSync } from '@/features/catalogue/klvd-categories';
import { activeOrdersSync } from '@/features/orders/active-orders-sync';
import { specialInfoWriteAtom } from '@/state/active-orders';
import { savedAddressesSync } from '@/state/addresses';
import { appDataWriteAtom } from '@/state/app-init';
import { categoryMapWriteAtom } from '@/state/categories';
import { progressiveOfferWriteAtom } from '@/state/progressive-offers';
import { vipReSubscriptionPlanWriteAtom } from '@/state/subscription';
import { runMutation } from '@/state/query-client';
import { writeStoresFromAnswer } from '@/state/store-answer';

import { deviceIdsSync } from './device-ids-sync';

/** What both forms of app initialisation do with an answer. */

/** What a city decides. An answer for the city alone is laid over the configuration that is there. */
export function writeCityCells(answer: AppInitData, { merge }: { merge: boolean }): void {
  store.set(categoryMapWriteAtom, answer.category_map ?? null);
  store.set(appDataWriteAtom, { data: answer, merge });
  store.set(progressiveOfferWriteAtom, answer.progressive_offers_v2 ?? null);
  store.set(vipReSubscriptionPlanWriteAtom, answer.subscription_plans?.resubscription_plan ?? []);
}

/** Fills the shared cells without a pause, so that no screen sees a half of them. */
export function writeCells(answer: AppInitData, stores: AppInitData = answer): void {
  receiveCustomer(answer.customer_info);
  writeCityCells(answer, { merge: false });
  writeStoresFromAnswer({ ...stores, app_express_config: answer.app_express_config });
  store.set(specialInfoWriteAtom, answer.special_info ?? null);
}

/** Begins a sync that nobody waits for; its failure shows where the cache routes it. */
export function start(sync: Promise<unknown>): void {
  void to(sync);
}

/** Whether the daily-essentials store has categories to ask for. */
export function hasDailyStoreCategories({ store_id, klv_daily_store_info: daily }: AppInitData): boolean {
  return Number(store_id) !== -1 && Boolean(daily?.active && (daily.category_url_v2 || daily.category_url));
}

export function syncDailyStoreCategories(stores: AppInitData): Promise<unknown> {
  return runMutation(klvdCategoriesSync, {
    store_id: stores.store_id,
    miniFactoryInfo: stores.mini_factory_info,
    isMiniFactoryAsFactory: stores.minifactory_as_factory,
    catalogConfig: stores.catalog_service_config,
  });
}

export function startCustomerSyncs(): void {
  start(runMutation(activeOrdersSync, undefined));
  start(runMutation(favoritesSync, undefined));
  start(runMutation(customerInfoSync, undefined));
}

export const startAddressSync = () => start(runMutation(savedAddressesSync, undefined));
export const startCartSync = () => start(runMutation(cartSync, undefined));

export async function syncDeviceIds(answer: AppInitData): Promise<void> {
  const [, advertisementId] = await to(getAdvertisementId(Boolean(answer.disable_att)));
  if (!advertisementId) return;
  start(runMutation(deviceIdsSync, { advertisementId, appId: getAppid(), deviceId: getUniqueDeviceId() }));
}

/** The server decides whether sessions are recorded. */
export function applyRecordingFlag(answer: AppInitData): void {
  const isWanted = Boolean(answer.clarity_feature_flag?.active);
  const isPaused = ClarityTracking.isPaused();
  if (isWanted && isPaused) ClarityTracking.resume();
  if (!isWanted && isPaused === false) ClarityTracking.pause();
}
