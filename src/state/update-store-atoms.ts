import { store } from '@/core/atoms';
import type { AppInitResponse } from '@/core/records/app-init';
import { isValidStore } from '@/core/records/slot';

import { klvDailyWriteAtom } from './delivery-time';
import { getSortedExpressStoreIdByTime } from './store-order';
import { factoryStandardSlotInfoWriteAtom, standardSlotInfoWriteAtom } from './store-slots';
import {
  appExpressConfigWriteAtom,
  combinedExpressConfigWriteAtom,
  expressWriteAtom,
  miniFactoryWriteAtom,
  sortedExpressIdsWriteAtom,
} from './stores';

/** Updates the store and slot atoms from a response with the stores of a location. A missing field clears its atom. */
export function updateStoreAtoms(response: AppInitResponse): void {
  const { express_store_info: expressStore, mini_factory_info: miniFactory } = response;
  const isMiniFactoryAsFactory = Boolean(response.minifactory_as_factory) && isValidStore(miniFactory);
  store.set(expressWriteAtom, { store: expressStore });
  store.set(miniFactoryWriteAtom, { store: miniFactory, isMiniFactoryAsFactory });
  store.set(sortedExpressIdsWriteAtom, getSortedExpressStoreIdByTime({ expressStore, miniFactory }));
  // Write this atom after `expressWriteAtom` and `miniFactoryWriteAtom`, because it uses their values.
  store.set(combinedExpressConfigWriteAtom, response.combined_express_category);
  store.set(klvDailyWriteAtom, response.klv_daily_store_info ?? null);
  store.set(standardSlotInfoWriteAtom, response.standard_slot_info);
  store.set(factoryStandardSlotInfoWriteAtom, { isMiniFactoryAsFactory, slotInfo: response.factory_standard_slot_info });
  store.set(appExpressConfigWriteAtom, response.app_express_config ?? null);
}
