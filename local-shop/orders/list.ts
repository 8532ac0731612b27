import { toIsoDateTime } from '../date-time';
import { customerOf } from '../customer-record';
import { priceText } from '../money';
import { productImageUrl } from '../pictures/image-urls';
import { ErrorResponse, InvalidRequest, queryOf } from '../requests';
import { originOf, type ShopApp, type ShopContext } from '../session';
import type { Customer } from '../customer-session';
import { isPlanOnly, minutesOf, stageOf, type Stage } from './progress';
import type { Order, OrderItem, Purchase } from './purchase';

/** Orders are listed as active until they have been in progress for this number of minutes, even if they are delivered earlier. */
const ACTIVE_MINUTES = 30;
const PAGE_SIZE = 10;
/** Time limit for reporting an issue, in days. The app subtracts one day: with "3", the limit is two days after the order. */
export const REPORT_LIMIT = '3';

export type OrderWithPurchase = { purchase: Purchase; order: Order };

/** Returns the orders of a customer that were paid or ordered with cash on delivery, newest first. */
export const ordersOf = ({ purchases }: Customer): OrderWithPurchase[] =>
  purchases.filter(({ wasPlaced }) => wasPlaced).flatMap((purchase) => purchase.orders.map((order) => ({ purchase, order })));

/** Returns an order of the signed-in customer by its entity ID. */
export function orderOf(c: ShopContext, id = c.req.param('id')): OrderWithPurchase {
  const found = ordersOf(customerOf(c)).find(({ order }) => order.id === id);
  if (!found) throw new ErrorResponse('Order not found');
  return found;
}

const METHOD_NAMES: Record<string, string> = { pg: 'Online Payment', cashondelivery: 'Cash on Delivery' };
const paymentMethodName = ({ method, due }: Purchase) => (due ? (METHOD_NAMES[method] ?? method) : 'Wallet');

/** The status of active orders, by their stage. */
const ACTIVE_STATUSES: Record<Stage, string> = {
  placed: 'pending',
  packing: 'processing',
  pickedup: 'complete',
  arrived: 'complete',
  delivered: 'complete',
};

/**
 * Returns the status for the order list, the order details and the tracking. A delivered order keeps the status "shipped",
 * so that issues can be reported. Only a membership plan gets the status "delivered".
 */
export function statusOf(order: Order): string {
  if (order.cancelledAt) return 'canceled';
  const stage = stageOf(order);
  if (stage === 'placed') return 'pending';
  if (stage === 'packing') return 'processing';
  return isPlanOnly(order) ? 'delivered' : 'shipped';
}

export const isDelivered = (order: Order) => !order.cancelledAt && stageOf(order) === 'delivered';

/** Returns a date such as "23 Dec", because the name of the slot may only say "Tomorrow". */
export function deliveryDay({ slot }: Order, { placedAt }: Purchase): string {
  const day = slot.value.split(',')[1];
  const date = day ? new Date(`${day}T12:00:00`) : new Date(placedAt);
  return date.toLocaleDateString('en-GB', { day: 'numeric', month: 'short' });
}

/** Returns a text such as "23 Dec, 7:00 am - 9:00 am" or "23 Dec, within 30 minutes". */
export function deliveryTime(order: Order, purchase: Purchase): string {
  const time = order.slot.name.split(' : ')[1]?.replace(/(.*) - Express Delivery/, 'within $1');
  return [deliveryDay(order, purchase), time].filter(Boolean).join(', ');
}

/** Returns the OTP for the rider, until the order is delivered or cancelled. */
export function deliveryOtp(order: Order) {
  if (order.cancelledAt || isPlanOnly(order) || isDelivered(order)) return {};
  return { delivery_otp: { title: 'Share this code', subtitle: 'with the rider at the door', otp: order.otp } };
}

export const itemRecord = ({ productId, name, virtual }: OrderItem, origin: string) => ({
  name,
  imageURL: productImageUrl(origin, productId),
  entity_type: virtual ? 'virtual' : 'simple',
});

const orderRecord = ({ purchase, order }: OrderWithPurchase, origin: string) => ({
  entity_id: order.id,
  number: order.number,
  created_timestamp: toIsoDateTime(purchase.placedAt),
  total: priceText(purchase.country, order.totals.total),
  status: statusOf(order),
  ...(isDelivered(order) && { is_delivered: '1' }),
  is_virtual: isPlanOnly(order) ? '1' : '0',
  payment_method: paymentMethodName(purchase),
  delivery_details: isPlanOnly(order) ? '' : deliveryTime(order, purchase),
  ...deliveryOtp(order),
  itemList: order.items.map((item) => itemRecord(item, origin)),
});

const activeOrderRecord = ({ purchase, order }: OrderWithPurchase) => ({
  entity_id: order.id,
  number: order.number,
  status: ACTIVE_STATUSES[stageOf(order)],
  ...(isDelivered(order) && { delivered: 1 }),
  created_at: toIsoDateTime(purchase.placedAt),
  can_show_eta_in_home: true,
});

export function orderListRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/activeorders', (c) => {
    queryOf(c, ['np_app_code=true']);
    const active = ordersOf(customerOf(c)).filter(
      ({ order }) => !order.cancelledAt && !isPlanOnly(order) && minutesOf(order) < ACTIVE_MINUTES,
    );
    // The home screen tracks the first order, so put the one with the most progress on top.
    active.sort((a, b) => minutesOf(b.order) - minutesOf(a.order));
    return c.json({ active_orders: active.map(activeOrderRecord) });
  });

  app.get('/xmlconnect/customer/orderList/count/10/offset/:offset', (c) => {
    queryOf(c, ['no_app_code=true']);
    const offset = Number(c.req.param('offset'));
    if (!Number.isInteger(offset) || offset < 0) throw new InvalidRequest(`invalid offset "${c.req.param('offset')}"`);
    const orders = ordersOf(customerOf(c));
    const item = orders.slice(offset, offset + PAGE_SIZE).map((each) => orderRecord(each, originOf(c)));
    return c.json({
      '@attributes': { orders_count: String(orders.length), report_issue_timelimit: REPORT_LIMIT },
      ...(item.length && { item: item.length === 1 ? item[0] : item }),
    });
  });
}
