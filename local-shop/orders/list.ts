import { phoneTime } from '../clock';
import { customerOf } from '../customer-record';
import { priceText } from '../money';
import { productAddress } from '../pictures/addresses';
import { InvalidRequest, queryOf, ErrorResponse } from '../requests';
import { originOf, type ShopApp, type ShopContext } from '../session';
import type { Customer } from '../shopper';
import { isPlanAlone, minutesOf, stageOf, type Stage } from './progress';
import type { Order, OrderLine, Purchase } from './purchase';

/** Minutes of progress after which an order is no longer active. Until then, even a delivered order is listed as active. */
const FORGOTTEN = 30;
const PAGE = 10;
/** Number of days in which an issue can be reported. */
export const REPORT_LIMIT = '3';

export type Known = { purchase: Purchase; order: Order };

/** Returns the orders of a customer that were paid or ordered with cash on delivery, newest first. */
export const ordersOf = ({ purchases }: Customer): Known[] =>
  purchases.filter(({ wasPlaced }) => wasPlaced).flatMap((purchase) => purchase.orders.map((order) => ({ purchase, order })));

/** Returns an order of the signed-in customer by its entity ID. */
export function orderOf(c: ShopContext, id = c.req.param('id')): Known {
  const known = ordersOf(customerOf(c)).find(({ order }) => order.id === id);
  if (!known) throw new ErrorResponse('Order not found');
  return known;
}

const PAID_BY: Record<string, string> = { pg: 'Online Payment', cashondelivery: 'Cash on Delivery' };
const paidBy = ({ method, due }: Purchase) => (due ? (PAID_BY[method] ?? method) : 'Wallet');

const ACTIVE: Record<Stage, string> = {
  placed: 'pending',
  packing: 'processing',
  pickedup: 'complete',
  arrived: 'complete',
  delivered: 'complete',
};

/** Returns the status for order lists and details. A delivered order stays "shipped", so that issues can be reported. */
export function statusOf(order: Order): string {
  if (order.cancelledAt) return 'canceled';
  const stage = stageOf(order);
  if (stage === 'placed') return 'pending';
  if (stage === 'packing') return 'processing';
  return isPlanAlone(order) ? 'delivered' : 'shipped';
}

export const isDelivered = (order: Order) => !order.cancelledAt && stageOf(order) === 'delivered';

const placedTime = ({ placedAt }: Purchase) => phoneTime(new Date(placedAt)).replace(' ', 'T');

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

export function codeRecord(order: Order) {
  if (order.cancelledAt || isPlanAlone(order) || isDelivered(order)) return {};
  return { delivery_otp: { title: 'Share this code', subtitle: 'with the rider at the door', otp: order.code } };
}

export const lineRecord = ({ product, name, virtual }: OrderLine, origin: string) => ({
  name,
  imageURL: productAddress(origin, product),
  entity_type: virtual ? 'virtual' : 'simple',
});

const listRow = ({ purchase, order }: Known, origin: string) => ({
  entity_id: order.id,
  number: order.number,
  created_timestamp: placedTime(purchase),
  total: priceText(purchase.country, order.account.total),
  status: statusOf(order),
  ...(isDelivered(order) && { is_delivered: '1' }),
  is_virtual: isPlanAlone(order) ? '1' : '0',
  payment_method: paidBy(purchase),
  delivery_details: isPlanAlone(order) ? '' : deliveryTime(order, purchase),
  ...codeRecord(order),
  itemList: order.lines.map((line) => lineRecord(line, origin)),
});

const activeRow = ({ purchase, order }: Known) => ({
  entity_id: order.id,
  number: order.number,
  status: ACTIVE[stageOf(order)],
  ...(isDelivered(order) && { delivered: 1 }),
  created_at: placedTime(purchase),
  can_show_eta_in_home: true,
});

export function orderListRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/activeorders', (c) => {
    queryOf(c, ['np_app_code=true']);
    const active = ordersOf(customerOf(c)).filter(({ order }) => !order.cancelledAt && !isPlanAlone(order) && minutesOf(order) < FORGOTTEN);
    // The home screen tracks the first order, so the one that arrives first must be on top.
    active.sort((a, b) => minutesOf(b.order) - minutesOf(a.order));
    return c.json({ active_orders: active.map(activeRow) });
  });

  app.get('/xmlconnect/customer/orderList/count/10/offset/:offset', (c) => {
    queryOf(c, ['no_app_code=true']);
    const offset = Number(c.req.param('offset'));
    if (!Number.isInteger(offset) || offset < 0) throw new InvalidRequest(`no offset "${c.req.param('offset')}"`);
    const orders = ordersOf(customerOf(c));
    const item = orders.slice(offset, offset + PAGE).map((known) => listRow(known, originOf(c)));
    return c.json({
      '@attributes': { orders_count: String(orders.length), report_issue_timelimit: REPORT_LIMIT },
      ...(item.length && { item: item.length === 1 ? item[0] : item }),
    });
  });
}
