import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import type { Id } from '@/core/records/server-values';

import type { DeliverySlot } from './delivery-slots';

export const ShipmentKeys = { STANDARD: 'standard', KLVD: 'klv_daily', EXPRESS: 'express', MINI_FACTORY: 'mini_factory' } as const;
export type ShipmentKey = (typeof ShipmentKeys)[keyof typeof ShipmentKeys];

export interface Shipment {
  products: { item_id: Id }[];
  slot?: DeliverySlot;
}
/** What comes when: one entry for each delivery of the order. */
export type Shipments = Partial<Record<ShipmentKey, Shipment>>;

export const [__shipmentAtom, shipmentReadAtom, shipmentWriteAtom] = readWriteAtoms<Shipments>({});
export const useShipment = createValueHook(shipmentReadAtom);
export const useSaveShipment = createSetterHook(shipmentWriteAtom);

/** Whether goods come both quickly and as scheduled, as the server counts it. */
export const isMultiShipment = ({ standard, express }: Shipments): 0 | 1 => (standard?.products.length && express?.products.length ? 1 : 0);
