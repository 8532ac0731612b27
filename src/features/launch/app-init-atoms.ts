import { appData } from '@/core/app-data';
import { updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import type { AppInitData } from '@/core/records/app-init';
import { updateCustomer } from '@/features/account/logout';
import { appDataWriteAtom } from '@/state/app-init';
import { categoryMapWriteAtom } from '@/state/categories';
import { markConfigFresh } from '@/state/config-freshness';
import { locationInfoReadAtom } from '@/state/location-info';
import { progressiveOfferWriteAtom } from '@/state/progressive-offers';
import { specialInfoWriteAtom } from '@/state/special-info';
import { updateStoreAtoms } from '@/state/update-store-atoms';
import { vipReSubscriptionPlanWriteAtom } from '@/state/subscription';

import { setAppInfo, showSavedDeliveryLocation } from '../location/location-state';

/**
 * Stores the plan that previous members can resume. Not part of `writeAppInitAtoms`, because a background refetch must keep the
 * stored plan, which may come from the sign-in.
 */
export const offerPreviousPlan = (configuration: Pick<AppInitData, 'subscription_plans'> | null): void =>
  store.set(vipReSubscriptionPlanWriteAtom, configuration?.subscription_plans?.resubscription_plan ?? []);

/** Writes the data of a city. `merge` keeps fields that the response doesn't contain, except the categories and progressive offers. */
export function writeCityAtoms(response: AppInitData, { merge }: { merge: boolean }): void {
  store.set(categoryMapWriteAtom, response.category_map ?? null);
  store.set(appDataWriteAtom, { data: response, merge });
  store.set(progressiveOfferWriteAtom, response.progressive_offers_v2 ?? null);
  appData.setStoreId(response.store_id);
}

/** Writes the response to the shared atoms synchronously, so that no screen renders while only some of them are updated. */
export function writeAppInitAtoms(response: AppInitData, stores: AppInitData = response): void {
  markConfigFresh();
  appData.setCountry(response.country);
  updateCustomer(response.customer_info);
  writeCityAtoms(response, { merge: false });
  updateStoreAtoms({ ...stores, app_express_config: response.app_express_config });
  store.set(specialInfoWriteAtom, response.special_info ?? null);
  updateAppInfoItems({ country: response.country ?? '', express_store_id: String(response.express_store_info?.store_id ?? '') });
  // After a change of the country, the delivery location stays empty until the customer selects one in the new country.
  if (store.get(locationInfoReadAtom).city) showSavedDeliveryLocation();
  updateAppInfoItems({ city: response.city ?? '' });
  // A response without a city means that no store delivers to the location, so the customer has to select another one.
  if (!response.city) setAppInfo({ city: '' });
}
