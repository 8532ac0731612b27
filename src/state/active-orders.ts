/*
 * Keeps the customer's active orders in one atom and derives from it what the home screen needs: a
 * status text, whether tracking can be shown, and the one order to track. Components read it
 * through hooks, while removal goes straight to the store and so also works outside React.
 */
import { AppStrings } from '@/core/app-strings';
import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { asId, asRecord, asFlag, asText } from '@/core/records/readers';
import type { Id, Flag } from '@/core/records/server-values';
import { getDeliveredOrderFromStorage } from '@/core/storage';

/**
 * Only the ID is sure to be there, so code that reads another field must cope with undefined.
 */
export interface ActiveOrder {
  entity_id: Id;
  number?: string;
  status?: string;
  delivered?: Flag;
  created_at?: string;
  can_show_eta_in_home?: Flag;
  redirect_to_order_details?: Flag;
}
export const asActiveOrder = asRecord<ActiveOrder>(
  {
    entity_id: asId,
    number: asText,
    status: asText,
    delivered: asFlag,
    created_at: asText,
    can_show_eta_in_home: asFlag,
    redirect_to_order_details: asFlag,
  },
  ['entity_id'],
);

const TRACKED_STATUSES = ['pending', 'queued', 'processing', 'complete'];
/**
 * An order without a status becomes an empty text here, which is not in the list, so it is not
 * tracked.
 */
const isTracked = (order: ActiveOrder): boolean => TRACKED_STATUSES.includes(order.status ?? '');

/** The customer's orders in progress, and those that were delivered recently. Null until they have been fetched. */
export const [__activeOrdersAtom, activeOrdersReadAtom, activeOrdersWriteAtom] = readWriteAtoms<ActiveOrder[] | null>(null);
export const useActiveOrders = createValueHook(activeOrdersReadAtom);
export const useGetActiveOrdersAtom = useActiveOrders;
export const useSetActiveOrdersAtom = createSetterHook(activeOrdersWriteAtom);

/**
 * A single order that is not complete is enough for the first text. Null and an empty list give
 * the second one.
 */
export const useActiveOrdersTrackingStatus = createSelectorHook(activeOrdersReadAtom, (orders) =>
  orders?.some((order) => order.status !== 'complete')
    ? AppStrings.home.YOUR_ORDER_IS_BEING_PROCESSED
    : AppStrings.home.YOUR_ORDER_IS_SHIPPED,
);
/**
 * Delivered orders don't count here, whereas `getTrackedOrder` still accepts them until their
 * message is closed.
 */
export const useCanShowTrackForActiveOrder = createSelectorHook(
  activeOrdersReadAtom,
  (orders) => orders?.some((order) => !order.delivered && isTracked(order)) ?? false,
);
export const useCanShowTrackForDynamicETAOrder = createSelectorHook(
  activeOrdersReadAtom,
  (orders) => orders?.some((order) => Boolean(order.can_show_eta_in_home)) ?? false,
);

/**
 * Returns the order for the tracking message on the home screen, preferably one with a live arrival time. Skips orders whose
 * message the customer has closed.
 */
export function getTrackedOrder(orders: ActiveOrder[] | null, closedIds: readonly Id[]): ActiveOrder | null {
  const tracked = (orders ?? []).filter((order) => isTracked(order) && !closedIds.includes(order.entity_id));
  // Closed and untracked orders are already gone at this point, so a live arrival time can't bring
  // one back. Without a live order, the first one left in list order wins.
  return tracked.find((order) => order.can_show_eta_in_home === true) ?? tracked[0] ?? null;
}
export const useGetActiveOrder = (): ActiveOrder | null => getTrackedOrder(useActiveOrders(), getDeliveredOrderFromStorage() ?? []);

/**
 * Compares the IDs as text, so 12 and '12' mean the same order. A list that is still null stays
 * null, which keeps "not fetched" apart from "no orders".
 */
export function removeActiveOrder(orderId: Id): void {
  const orders = store.get(activeOrdersReadAtom);
  if (orders)
    store.set(
      activeOrdersWriteAtom,
      orders.filter((order) => String(order.entity_id) !== String(orderId)),
    );
}
export const useRemoveSelectedActiveOrder = () => removeActiveOrder;
