import { store } from '@/core/cells';
import type { AppInitData } from '@/core/records/app-init';
import { receiveCustomer } from '@/features/account/logout';
import { appDataWriteAtom } from '@/state/app-init';
import { categoryMapWriteAtom } from '@/state/categories';
import { progressiveOfferWriteAtom } from '@/state/progressive-offers';
import { specialInfoWriteAtom } from '@/state/special-info';
import { writeStoresFromAnswer } from '@/state/store-answer';
import { vipReSubscriptionPlanWriteAtom } from '@/state/subscription';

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
