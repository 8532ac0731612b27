import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import type { Id } from '@/core/records/server-values';

import type { DeliverySlot } from './delivery-slots';

export const ShipmentKeys = { STANDARD: 'standard', KLVD: 'klv_daily', EXPRESS: 'express', MINI_FACTORY: 'mini_factory' } as const;
export type ShipmentKey = (typeof ShipmentKeys)[keyof typeof ShipmentKeys];

export interface Shipment {
  products: { item_id: Id }[];
  slot?: DeliverySlot;
}
/** The shipments of an order, each with its products and its delivery slot. */
export type Shipments = Partial<Record<ShipmentKey, Shipment>>;

export const [__shipmentAtom, shipmentReadAtom, shipmentWriteAtom] = readWriteAtoms<Shipments>({});
export const useShipment = createValueHook(shipmentReadAtom);
export const useSaveShipment = createSetterHook(shipmentWriteAtom);

/** Returns 1 if the order has a standard and an express shipment, otherwise 0. A mini factory shipment doesn't count as express. */
export const isMultiShipment = ({ standard, express }: Shipments): 0 | 1 => (standard?.products.length && express?.products.length ? 1 : 0);
