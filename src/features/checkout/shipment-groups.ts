import type { DeliverySlot } from '@/state/delivery-slots';
import { ShipmentKeys, type ShipmentKey, type Shipments } from '@/state/shipments';

import type { ReviewProduct } from './order-review-model';

interface ShipmentGroup {
  /** The delivery time, as the server formats it. */
  time: string;
  data: ReviewProduct[];
}
/** The items of the order except membership plans, grouped by shipment. */
export type ShipmentGroups = Partial<Record<ShipmentKey, ShipmentGroup>>;

const { EXPRESS, MINI_FACTORY, KLVD, STANDARD } = ShipmentKeys;

const keyOf = ({ express, mini_factory, klv_daily_only }: ReviewProduct): ShipmentKey =>
  express ? EXPRESS : mini_factory ? MINI_FACTORY : klv_daily_only ? KLVD : STANDARD;

export function createShipmentGroup(products: readonly ReviewProduct[], shipments: Shipments): ShipmentGroups {
  const groups: ShipmentGroups = {};
  for (const product of products) {
    const key = keyOf(product);
    const shipment = shipments[key];
    if (product.entity_type === 'virtual' || !shipment) continue;
    (groups[key] ??= { time: shipment.slot?.name ?? '', data: [] }).data.push(product);
  }
  return groups;
}

export const getSaveOrderProducts = (group: ShipmentGroup | undefined) =>
  group?.data.map(({ entity_id, name }) => ({ entity_id, name })) ?? [];

export function getSlotForShipment(shipments: Shipments, key: ShipmentKey): Record<keyof DeliverySlot, string> {
  const { name = '', value = '', store = '' } = shipments[key]?.slot ?? {};
  return { name, value, store };
}
