/*
 * Answers the app's tracking request for one order. The stage is calculated from the elapsed time
 * at each request, and everything else follows from it: the completed steps, the status for the
 * map and the texts. Nothing is stored here, so the app sees progress by asking again.
 */
import { ErrorResponse, queryOf } from '../requests';
import type { ShopApp } from '../session';
import { orderOf, statusOf } from './list';
import { isPlanOnly, isWaiting, stageOf, type Stage } from './progress';

const STEPS: [Stage, string][] = [
  ['placed', 'Order placed'],
  ['packing', 'Being packed'],
  ['pickedup', 'Out for delivery'],
  ['delivered', 'Delivered'],
];
/**
 * The stages must stay in the order of time, because the route compares their positions to find
 * the completed steps. "arrived" has no step of its own: at position 3 it completes "placed",
 * "packing" and "pickedup", but not "delivered" at position 4.
 */
const STAGES: Stage[] = ['placed', 'packing', 'pickedup', 'arrived', 'delivered'];

/**
 * Status texts for the tracking screen. For quick-commerce orders, the screen shows only the description of "delivered", and
 * messages from `location/rider.ts`.
 */
const STAGE_TEXTS: Record<Stage, { title: string; description: string }> = {
  placed: { title: 'Order received', description: 'The store will start packing it shortly' },
  packing: { title: 'Being packed', description: 'The store is packing your order' },
  pickedup: { title: 'On the way', description: 'Your rider has left the store' },
  arrived: { title: 'At your door', description: 'Your rider has arrived' },
  delivered: { title: 'Delivered', description: 'Enjoy your meal' },
};

/**
 * No time zone is given, so the text uses that of the server.
 */
const dateTimeText = (time: number) =>
  new Date(time).toLocaleString('en-GB', {
    day: 'numeric',
    month: 'short',
    year: 'numeric',
    hour: 'numeric',
    minute: '2-digit',
    hourCycle: 'h12',
  });

export function trackingRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/getOrderTracking/order_id/:id', (c) => {
    queryOf(c, []);
    const { purchase, order } = orderOf(c);
    if (order.cancelledAt) throw new ErrorResponse('This order has been cancelled');
    if (isPlanOnly(order)) throw new ErrorResponse('This order has no delivery to track');
    const stage = stageOf(order);
    // The response knows just three values for `order_status`: "arrived" is sent as "pickedup",
    // and "placed" as "packing".
    const isWithRider = stage === 'pickedup' || stage === 'arrived';
    // The last point of the route is the door. With an empty route, the coordinates are sent as an
    // empty string.
    const door = order.route.at(-1);
    // A waiting order has negative minutes and so counts as "placed". It gets its own text,
    // because the usual one says that packing starts shortly.
    return c.json({
      success: true,
      number: order.number,
      created_at: dateTimeText(purchase.placedAt),
      status: statusOf(order),
      info: STEPS.map(([step, status]) => ({ status, complete: STAGES.indexOf(step) <= STAGES.indexOf(stage) })),
      order_tracking_feature: { enableOrderTrackingV2: true, enableQuickCommerceOrderTracking: true, polling_frequency: 5000 },
      order_tracking_info: {
        shipping_latlng: door ? `${door.lat},${door.lng}` : '',
        order_status: isWithRider ? 'pickedup' : stage === 'delivered' ? 'delivered' : 'packing',
        order_status_details: isWaiting(order)
          ? { title: 'Order received', description: 'The store will pack it just before your delivery slot' }
          : STAGE_TEXTS[stage],
        address_overlay: { title: 'Packing your order', description: 'You will see your rider here soon' },
      },
    });
  });
}
