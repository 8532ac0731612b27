import type { RiderInfo } from '@/state/rider-location';

import { ORDER_DELIVERED } from './order-rules';
import type { OrderTracking } from './order-tracking';

/** What the tracking screen shows. `isInStore` is true until the rider has picked up the order. */
type TrackingView =
  | { shows: 'steps' }
  | { shows: 'delivered' }
  | { shows: 'wholeMap'; deliveryPosition: [number, number] }
  | { shows: 'riderMap'; deliveryPosition: [number, number]; isInStore: boolean; isRiderOnMap: boolean };

type Order = Pick<OrderTracking, 'userLatLng' | 'isQuickCommerce' | 'orderStatus'>;

/**
 * Returns how an order can be tracked. A map needs the delivery position. Quick-commerce orders show the map from the
 * beginning, other orders as soon as the rider has a position.
 */
export function getTrackingView(
  { userLatLng: deliveryPosition, isQuickCommerce, orderStatus }: Order,
  rider: RiderInfo | undefined,
): TrackingView {
  if (!deliveryPosition) return { shows: 'steps' };
  if (orderStatus === ORDER_DELIVERED || rider?.deliveryStatus === ORDER_DELIVERED) return { shows: 'delivered' };
  if (isQuickCommerce) return { shows: 'wholeMap', deliveryPosition };
  return { shows: 'riderMap', deliveryPosition, isInStore: orderStatus !== 'pickedup', isRiderOnMap: Boolean(rider?.location) };
}
