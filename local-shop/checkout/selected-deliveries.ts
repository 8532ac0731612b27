import type { DeliveryType } from '../customer-session';
import { InvalidRequest, parseJson } from '../requests';

type SelectedSlot = { name: string; value: string; store: string };
/** The deliveries that the customer has selected. A delivery without products has no slot, except the standard delivery. */
export type SelectedDeliveries = Record<DeliveryType, { products: { entity_id: string }[]; slot: SelectedSlot | '' }>;

const isSlot = (slot: unknown): slot is SelectedSlot =>
  ['name', 'value', 'store'].every((name) => typeof (slot as Record<string, unknown> | undefined)?.[name] === 'string');

/** Parses the field `delivery_options` of an order. */
export function parseDeliveries(json: string): SelectedDeliveries {
  const deliveries = parseJson(json) as Partial<SelectedDeliveries>;
  for (const type of ['standard', 'express', 'mini_factory', 'klv_daily'] as const) {
    const delivery = deliveries?.[type];
    const hasProducts = Array.isArray(delivery?.products) && delivery.products.every((each) => typeof each?.entity_id === 'string');
    if (!hasProducts) throw new InvalidRequest(`delivery "${type}" without products`);
    const needsSlot = type === 'standard' || delivery.products.length > 0;
    if (needsSlot ? !isSlot(delivery.slot) : delivery.slot !== '')
      throw new InvalidRequest(`delivery "${type}" with the slot ${JSON.stringify(delivery.slot)}`);
  }
  return deliveries as SelectedDeliveries;
}

/**
 * Checks that the field `slot` repeats the slot of the standard delivery, or of the KLV Daily delivery if no other delivery
 * has products.
 */
export function checkSlot(deliveries: SelectedDeliveries, value: string) {
  const isDailyOnly = Object.entries(deliveries).every(([type, { products }]) => (type === 'klv_daily') === products.length > 0);
  const { slot } = isDailyOnly ? deliveries.klv_daily : deliveries.standard;
  if (slot && slot.value !== value) throw new InvalidRequest(`slot is "${value}", not "${slot.value}"`);
}
