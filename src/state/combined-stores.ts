import { isValidStore } from '@/core/records/slot';

import { deliverOnSameDay, type StorePair } from './store-order';

export function checkSameExpressDeliveryTime({ expressStore, miniFactory }: StorePair): boolean {
  if (!isValidStore(expressStore) || !isValidStore(miniFactory)) return false;
  const window = expressStore.slot_window;
  return Boolean(window) && window === miniFactory.slot_window && deliverOnSameDay(expressStore, miniFactory);
}

export interface CombinedExpressConfig {
  active?: unknown;
  label?: string;
  hasSameDeliveryTime?: boolean;
}

/**
 * Returns the configuration of the single tile that represents the express store and the mini factory. If both have the same
 * delivery time, the app creates this configuration. Otherwise, it uses `configured`, the configuration from the server.
 */
export function combineExpressStores(
  configured: CombinedExpressConfig | null | undefined,
  { expressStore, miniFactory }: StorePair,
): CombinedExpressConfig | null {
  if (!isValidStore(expressStore) || !isValidStore(miniFactory)) return configured ?? null;
  const [express, mini] = [expressStore, miniFactory];
  const areScheduled = [express, mini].map((store) => Boolean(store.use_scheduled_delivery_slot));
  const haveSameDeliveryTime = express.delivery === mini.delivery;
  const isSameSlot = areScheduled.every(Boolean) && express.scheduled_slot_id === mini.scheduled_slot_id;
  const isSameTime = !areScheduled.some(Boolean) && checkSameExpressDeliveryTime({ expressStore, miniFactory });
  if (!haveSameDeliveryTime || !(isSameSlot || isSameTime)) return configured ?? null;
  return { active: 1, label: express.delivery || express.category_label, hasSameDeliveryTime: true };
}
