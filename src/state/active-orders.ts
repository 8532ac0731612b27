import { partition } from 'es-toolkit/array/partition';

import { AppStrings } from '@/core/app-strings';
import { cellFamily, reading, selecting, store, writing } from '@/core/cells';
import { asId, asRecord, asSwitch, asText } from '@/core/records/readers';
import type { Id, Switch } from '@/core/records/server-values';
import { getDeliveredOrderFromStorage } from '@/core/storage';

import { useGetRiderLocationAtom } from './rider-location';

export interface ActiveOrder {
  entity_id: Id;
  number?: string;
  status?: string;
  delivered?: Switch;
  created_at?: string;
  can_show_eta_in_home?: Switch;
  redirect_to_order_details?: Switch;
}
export const asActiveOrder = asRecord<ActiveOrder>(
  {
    entity_id: asId,
    number: asText,
    status: asText,
    delivered: asSwitch,
    created_at: asText,
    can_show_eta_in_home: asSwitch,
    redirect_to_order_details: asSwitch,
  },
  ['entity_id'],
);

const TRACKED_STATUSES = ['pending', 'queued', 'processing', 'complete'];
const isTracked = (order: ActiveOrder): boolean => TRACKED_STATUSES.includes(order.status ?? '');

/** Orders on their way; null until they were asked for. */
export const [__activeOrdersAtom, activeOrdersReadAtom, activeOrdersWriteAtom] = cellFamily<ActiveOrder[] | null>(null);
export const useActiveOrders = reading(activeOrdersReadAtom);
export const useGetActiveOrdersAtom = useActiveOrders;
export const useSetActiveOrdersAtom = writing(activeOrdersWriteAtom);

export const useActiveOrdersTrackingStatus = selecting(activeOrdersReadAtom, (orders) =>
  orders?.some((order) => order.status !== 'complete')
    ? AppStrings.home.YOUR_ORDER_IS_BEING_PROCESSED
    : AppStrings.home.YOUR_ORDER_IS_SHIPPED,
);
export const useCanShowTrackForActiveOrder = selecting(
  activeOrdersReadAtom,
  (orders) => orders?.some((order) => !order.delivered && isTracked(order)) ?? false,
);
export const useCanShowTrackForDynamicETAOrder = selecting(
  activeOrdersReadAtom,
  (orders) => orders?.some((order) => Boolean(order.can_show_eta_in_home)) ?? false,
);

/** The one order that the home page follows: one on its way before one that came, and first one with a live arrival time. */
export function getFollowedOrder(
  orders: ActiveOrder[] | null,
  closedIds: readonly Id[],
  hasCome = (order: ActiveOrder) => Boolean(order.delivered),
): ActiveOrder | null {
  const followed = (orders ?? []).filter((order) => isTracked(order) && !closedIds.includes(order.entity_id));
  const [coming, come] = partition(followed, (order) => !hasCome(order));
  const candidates = coming.length ? coming : come;
  return candidates.find((order) => order.can_show_eta_in_home === true) ?? candidates[0] ?? null;
}
export function useGetActiveOrder(): ActiveOrder | null {
  const riders = useGetRiderLocationAtom();
  return getFollowedOrder(
    useActiveOrders(),
    getDeliveredOrderFromStorage() ?? [],
    // The rider knows it before the list of orders does.
    ({ delivered, number = '' }) => Boolean(delivered) || riders?.[number]?.data.deliveryStatus === 'delivered',
  );
}

export function removeActiveOrder(orderId: Id): void {
  const orders = store.get(activeOrdersReadAtom);
  if (orders) store.set(activeOrdersWriteAtom, orders.filter((order) => String(order.entity_id) !== String(orderId)));
}
export const useRemoveSelectedActiveOrder = () => removeActiveOrder;
