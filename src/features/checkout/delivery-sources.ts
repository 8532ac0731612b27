import { atom } from 'jotai';

import { createValueHook } from '@/core/atoms';
import { StoreKeys } from '@/core/records/slot';
import { appDataReadAtom } from '@/state/app-init';
import { cartReadAtom } from '@/state/cart';
import { checkoutStoreConfigReadAtom } from '@/state/checkout-stores';
import { deliverySlotConfigReadAtom } from '@/state/delivery-slots';
import { isMiniFactoryAsFactoryAtom } from '@/state/store-slots';
import { combinedExpressConfigReadAtom, priorityExpressStoreAtom, sortedExpressKeysAtom } from '@/state/stores';

import { getDeliveryOptions, getMergedDeliveryOptions, type DeliverySources } from './delivery-options';

/**
 * The store that delivers the items which both the express store and the mini factory have. Null if their delivery times differ,
 * or if the mini factory also delivers KLV Daily items of the cart.
 */
const preferredExpressStoreAtom = atom((get) => {
  const data = get(appDataReadAtom);
  const isDailyFromFactory = get(isMiniFactoryAsFactoryAtom) && Boolean(data?.klv_daily_store_info?.use_standard_slot);
  const hasDailyFromFactory = isDailyFromFactory && get(cartReadAtom)?.products.some((line) => line.klv_daily_only);
  if (!get(combinedExpressConfigReadAtom)?.hasSameDeliveryTime || hasDailyFromFactory) return null;
  return get(priorityExpressStoreAtom) ?? StoreKeys.EXPRESS_STORE;
});

const sourcesAtom = atom((get): DeliverySources => ({
  items: get(cartReadAtom)?.products ?? [],
  expressStores: get(sortedExpressKeysAtom),
  preferredExpressStore: get(preferredExpressStoreAtom),
  slots: get(deliverySlotConfigReadAtom),
  checkoutStores: get(checkoutStoreConfigReadAtom),
}));

/** The delivery options of the cart. In `merged`, stores with identical slots are combined for display. */
export const deliveryAtom = atom((get) => {
  const sources = get(sourcesAtom);
  return { options: getDeliveryOptions(sources), merged: getMergedDeliveryOptions(sources), config: sources.slots };
});
export const useDelivery = createValueHook(deliveryAtom);
export type Delivery = ReturnType<typeof useDelivery>;
