import type { CartItemModel } from '@/core/records/cart';
import { EXPRESS_STORE_KEYS, StoreKeys, type StoreKey } from '@/core/records/slot';
import type { DeliverySlot } from '@/state/delivery-slots';
import { ShipmentKeys, type Shipment, type ShipmentKey, type Shipments } from '@/state/shipments';

import { DeliveryOptionKeys, type DeliveryOptionKey, type DeliveryOptions } from './delivery-options';

export const SHIPMENT_KEY_BY_STORE: Record<StoreKey, ShipmentKey> = {
  [StoreKeys.STANDARD_STORE]: ShipmentKeys.STANDARD,
  [StoreKeys.KLVD_STORE]: ShipmentKeys.KLVD,
  [StoreKeys.EXPRESS_STORE]: ShipmentKeys.EXPRESS,
  [StoreKeys.MINI_FACTORY]: ShipmentKeys.MINI_FACTORY,
};

export interface SelectedSlots {
  common?: DeliverySlot;
  split: Partial<Record<StoreKey, DeliverySlot>>;
}

interface Choice {
  selectedDeliveryOption: DeliveryOptionKey;
  deliveryData: SelectedSlots;
  /** The separate options of each store, not the merged options that the screen shows. */
  deliveryOptions: DeliveryOptions;
  isMiniFactoryAsFactory: boolean;
}

const toShipment = (items: readonly CartItemModel[], slot: DeliverySlot): Shipment => ({
  products: items.map(({ cart_item_id }) => ({ item_id: cart_item_id })),
  slot,
});

/**
 * Returns the shipments of one store. If the main store, or the mini factory that replaces it, also delivers KLV Daily items,
 * these get a shipment of their own.
 */
function createStoreShipments(
  store: StoreKey,
  items: readonly CartItemModel[],
  slot: DeliverySlot,
  isMiniFactoryAsFactory: boolean,
): Shipments {
  const servesDaily = store === StoreKeys.STANDARD_STORE || (store === StoreKeys.MINI_FACTORY && isMiniFactoryAsFactory);
  const daily = servesDaily ? items.filter((item) => item.klv_daily_only) : [];
  const others = items.filter((item) => !daily.includes(item));
  return {
    ...(daily.length > 0 && { [ShipmentKeys.KLVD]: toShipment(daily, slot) }),
    [SHIPMENT_KEY_BY_STORE[store]]: toShipment(others, slot),
  };
}

/** Combines the items of shipments with the same key, so that none is lost. The slot of the first shipment applies. */
function mergeShipments(all: Shipments[]): Shipments {
  const joined: Shipments = {};
  for (const [key, shipment] of all.flatMap((each) => Object.entries(each) as [ShipmentKey, Shipment][])) {
    const known = joined[key];
    joined[key] = known ? { ...known, products: [...known.products, ...shipment.products] } : shipment;
  }
  return joined;
}

export function createShipment({ selectedDeliveryOption, deliveryData, deliveryOptions, isMiniFactoryAsFactory }: Choice): Shipments {
  const { commonOptions, splitOptionsMap } = deliveryOptions;
  if (selectedDeliveryOption === DeliveryOptionKeys.COMMON_OPTIONS) {
    const slot = deliveryData.common;
    if (!slot || !commonOptions) throw new Error('common option missing');
    return createStoreShipments(slot.store, commonOptions.products, slot, isMiniFactoryAsFactory);
  }
  if (!splitOptionsMap) throw new Error('split option missing');
  const selected = Object.entries(deliveryData.split) as [StoreKey, DeliverySlot][];
  return mergeShipments(
    selected.map(([store, slot]) => createStoreShipments(store, splitOptionsMap[store] ?? [], slot, isMiniFactoryAsFactory)),
  );
}

export function getDeliveryTypeText({
  key,
  products,
  isKlvdFromMiniFactoryAsFactoryStore,
}: {
  key: StoreKey;
  products?: readonly CartItemModel[];
  isKlvdFromMiniFactoryAsFactoryStore: boolean;
}): string {
  const hasDailyItems =
    key === StoreKeys.MINI_FACTORY && isKlvdFromMiniFactoryAsFactoryStore && products?.some((item) => item.klv_daily_only);
  return EXPRESS_STORE_KEYS.includes(key) && !hasDailyItems ? 'express delivery' : 'standard delivery';
}
