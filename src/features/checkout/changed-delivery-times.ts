import { store } from '@/core/atoms';
import { SaveOrderSlotError } from '@/core/errors';
import { showErrorToast } from '@/design-system/toasts';
import { deliverySlotConfigReadAtom, findSlot, isSameDeliveryTime, type DeliverySlot } from '@/state/delivery-slots';
import { shipmentReadAtom, shipmentWriteAtom, type ShipmentKey, type Shipments } from '@/state/shipments';

import type { ShipmentGroups } from './shipment-groups';

const SLOT_EXPIRED = 'Selected slot is not available';

export const showNewDeliveryTimes = (times: readonly string[]): void =>
  showErrorToast({ message: `Your delivery time is now ${[...new Set(times)].join(', ')}. Please check it and try again.` });

/**
 * Shows the delivery times in a toast if they differ from those that the customer has seen. Returns whether they differ.
 * At midnight, for example, "Tomorrow" becomes "Today". Ignores the number in a duration such as "30 minutes", which can change
 * with each response.
 */
export function showTimesIfChanged(shown: readonly string[], times: readonly string[]): boolean {
  const haveChanged = !shown.every((time, index) => isSameDeliveryTime(time, times[index]));
  if (haveChanged) showNewDeliveryTimes(times);
  return haveChanged;
}

/** Returns the shipments with the latest names and keys of their slots. The server may have changed them, for example at midnight. */
function updateSlotNames(shipments: Shipments): Shipments {
  const config = store.get(deliverySlotConfigReadAtom);
  return Object.fromEntries(
    Object.entries(shipments).map(([key, { products, slot }]) => [key, { products, slot: (slot && findSlot(config, slot)) ?? slot }]),
  );
}

/** Returns true if a slot has expired: its store still offers slots, but no longer this one. */
function isExpired(slot: DeliverySlot | undefined): boolean {
  const config = store.get(deliverySlotConfigReadAtom);
  return Boolean(slot && config.slots[slot.store]?.length && !findSlot(config, slot));
}

/**
 * Updates the delivery times on the screen. If they have changed, shows them in a toast and returns false. Throws if the customer
 * has to select another slot.
 */
export function updateAndCheckDeliveryTimes(groups: ShipmentGroups): boolean {
  const shipments = updateSlotNames(store.get(shipmentReadAtom));
  const keys = Object.keys(groups) as ShipmentKey[];
  if (keys.some((key) => isExpired(shipments[key]?.slot))) throw new SaveOrderSlotError(SLOT_EXPIRED, null);
  store.set(shipmentWriteAtom, shipments);
  return !showTimesIfChanged(
    keys.map((key) => groups[key]?.time ?? ''),
    keys.map((key) => shipments[key]?.slot?.name ?? ''),
  );
}
