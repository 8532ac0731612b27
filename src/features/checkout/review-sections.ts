import { EXPRESS_STORE_KEYS } from '@/core/records/slot';
import { ShipmentKeys, type ShipmentKey } from '@/state/shipments';

import type { MergedDeliveryOptions } from './delivery-options';
import type { ReviewProduct } from './order-review-model';
import type { ShipmentGroups } from './shipment-groups';
import { SHIPMENT_KEY_BY_STORE } from './shipments';

const { EXPRESS, MINI_FACTORY, STANDARD, KLVD } = ShipmentKeys;
const ORDER: readonly ShipmentKey[] = [EXPRESS, MINI_FACTORY, STANDARD, KLVD];
const EXPRESS_SHIPMENTS = EXPRESS_STORE_KEYS.map((store) => SHIPMENT_KEY_BY_STORE[store]);

export interface ReviewSection {
  key: ShipmentKey;
  /**
   * The delivery time and the shipment number. With `hideShipmentTitle`, the screen shows only the time. KLV Daily items can
   * share the header of the main store's items.
   */
  header?: { time: string; shipmentNumber: number; hideShipmentTitle: boolean };
  products: ReviewProduct[];
}

interface Sources {
  groups: ShipmentGroups;
  /** Stores with the same slots, which are shown as one delivery. */
  merge: NonNullable<MergedDeliveryOptions['mergedConfig']>['split'] | undefined;
  isMiniFactoryAsFactory: boolean;
  daily: { isInStandardSlot: boolean; deliveryType: string };
}

/** Returns true for items from Corlane Market in the standard delivery. The screen lists them under a heading of their own. */
const isSisterMarketItem = (key: ShipmentKey, { clm }: ReviewProduct): boolean => clm && key === STANDARD;

/**
 * Groups the order items by delivery. `sisterMarket` contains the items from Corlane Market in the standard delivery. If this
 * delivery is merged into another one, `sections` contains these items, too.
 */
export function getReviewSections({ groups, merge, isMiniFactoryAsFactory, daily }: Sources): {
  sections: ReviewSection[];
  sisterMarket: ReviewProduct[];
} {
  const target = merge?.mergedToStore && SHIPMENT_KEY_BY_STORE[merge.mergedToStore];
  const merged = merge?.mergedStores.map((store) => SHIPMENT_KEY_BY_STORE[store]) ?? [];
  const joined = target && groups[target] ? ORDER.filter((key) => key !== KLVD && merged.includes(key)) : [];
  const comesWithStandard = daily.isInStandardSlot && Boolean(groups[STANDARD]) && !groups[EXPRESS] && !groups[MINI_FACTORY];
  const shown = ORDER.filter((key) => groups[key] && !joined.includes(key));
  const counted = shown.filter((key) => (key === KLVD ? !comesWithStandard : !merged.includes(key)));

  const hasDailyHeader = daily.isInStandardSlot ? !groups[isMiniFactoryAsFactory ? MINI_FACTORY : STANDARD] : daily.deliveryType !== '';
  const isFactory = isMiniFactoryAsFactory && Boolean(groups[MINI_FACTORY]);
  const sections = shown.map((key): ReviewSection => {
    const header = {
      time: groups[key]?.time ?? '',
      shipmentNumber: counted.indexOf(key) + 1,
      hideShipmentTitle: counted.length === 1 || (isFactory && EXPRESS_SHIPMENTS.includes(key)),
    };
    return {
      key,
      ...((key !== KLVD || hasDailyHeader) && { header }),
      products: (key === target ? [key, ...joined] : [key]).flatMap(
        (each) => groups[each]?.data.filter((product) => each !== key || !isSisterMarketItem(key, product)) ?? [],
      ),
    };
  });
  return { sections, sisterMarket: groups[STANDARD]?.data.filter((product) => isSisterMarketItem(STANDARD, product)) ?? [] };
}
