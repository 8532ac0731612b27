import type { RiderInfo } from '@/state/rider-location';

import { ORDER_DELIVERED } from './order-rules';
import type { OrderTracking } from './order-tracking';

/** What the shopper can see of an order; `door` is where it goes. */
type View =
  | { shows: 'steps' }
  | { shows: 'delivered' }
  | { shows: 'wholeMap'; door: [number, number] }
  | { shows: 'riderMap'; door: [number, number]; isInStore: boolean; isRiderOnMap: boolean };

type Order = Pick<OrderTracking, 'userLatLng' | 'isQuickCommerce' | 'orderStatus'>;

/** On the map where the shop knows the door: a quick order from the beginning, others once their rider has a position. */
export function followOnMap({ userLatLng: door, isQuickCommerce, orderStatus }: Order, rider: RiderInfo | undefined): View {
  if (!door) return { shows: 'steps' };
  if (orderStatus === ORDER_DELIVERED || rider?.deliveryStatus === ORDER_DELIVERED) return { shows: 'delivered' };
  if (isQuickCommerce) return { shows: 'wholeMap', door };
  return { shows: 'riderMap', door, isInStore: orderStatus !== 'pickedup', isRiderOnMap: Boolean(rider?.location) };
}
