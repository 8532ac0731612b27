import { appData } from '@/core/app-data';
import { updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import type { AppInitData } from '@/core/records/app-init';
import { receiveCustomer } from '@/features/account/logout';
import { appDataWriteAtom } from '@/state/app-init';
import { categoryMapWriteAtom } from '@/state/categories';
import { noteConfigured } from '@/state/configured-at';
import { locationInfoReadAtom } from '@/state/location-info';
import { progressiveOfferWriteAtom } from '@/state/progressive-offers';
import { specialInfoWriteAtom } from '@/state/special-info';
import { writeStoresFromAnswer } from '@/state/store-answer';
import { vipReSubscriptionPlanWriteAtom } from '@/state/subscription';

import { setAppInfo, showStoredPlace } from '../location/place-state';

/** The plan that a former member may take up again. A mere refresh leaves the latest offer, which the sign-in may have brought. */
export const offerFormerPlan = (configuration: Pick<AppInitData, 'subscription_plans'> | null): void =>
  store.set(vipReSubscriptionPlanWriteAtom, configuration?.subscription_plans?.resubscription_plan ?? []);

/** What a city decides. An answer for the city alone is laid over the configuration that is there. */
export function writeCityAtoms(answer: AppInitData, { merge }: { merge: boolean }): void {
  store.set(categoryMapWriteAtom, answer.category_map ?? null);
  store.set(appDataWriteAtom, { data: answer, merge });
  store.set(progressiveOfferWriteAtom, answer.progressive_offers_v2 ?? null);
  appData.setStoreId(answer.store_id);
}

/** Fills the shared atoms without a pause, so that no screen sees a half of them. */
export function writeAppInitAtoms(answer: AppInitData, stores: AppInitData = answer): void {
  noteConfigured();
  appData.setCountry(answer.country);
  receiveCustomer(answer.customer_info);
  writeCityAtoms(answer, { merge: false });
  writeStoresFromAnswer({ ...stores, app_express_config: answer.app_express_config });
  store.set(specialInfoWriteAtom, answer.special_info ?? null);
  updateAppInfoItems({ country: answer.country ?? '', express_store_id: String(answer.express_store_info?.store_id ?? '') });
  // Whoever has changed the country has yet to choose a place there.
  if (store.get(locationInfoReadAtom).city) showStoredPlace();
  updateAppInfoItems({ city: answer.city ?? '' });
  // The shop doesn't know the place: the shopper chooses anew.
  if (!answer.city) setAppInfo({ city: '' });
}
