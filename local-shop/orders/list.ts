import { phoneTime } from '../clock';
import { customerOf } from '../customer-record';
import { queryOf } from '../requests';
import type { ShopApp } from '../session';
import type { Customer } from '../shopper';
import { isPlanAlone, minutesOf, stageOf, type Stage } from './progress';
import type { Order, Purchase } from './purchase';

/** The app follows an order for a while after it came. */
const FORGOTTEN = 30;

export type Known = { purchase: Purchase; order: Order };

/** Newest first; one that still waits for its payment is none yet. */
export const ordersOf = ({ purchases }: Customer): Known[] =>
  purchases.filter(({ wasPlaced }) => wasPlaced).flatMap((purchase) => purchase.orders.map((order) => ({ purchase, order })));

export const placedTime = ({ placedAt }: Purchase) => phoneTime(new Date(placedAt)).replace(' ', 'T');

const ACTIVE: Record<Stage, string> = { placed: 'pending', packing: 'processing', pickedup: 'complete', arrived: 'complete', delivered: 'complete' };

export const activeOrders = (customer: Customer) =>
  ordersOf(customer)
    .filter(({ order }) => !order.cancelledAt && !isPlanAlone(order) && minutesOf(order) < FORGOTTEN)
    .map(({ purchase, order }) => ({
      entity_id: order.id,
      number: order.number,
      status: ACTIVE[stageOf(order)],
      ...(stageOf(order) === 'delivered' && { delivered: 1 }),
      created_at: placedTime(purchase),
      can_show_eta_in_home: true,
    }));

export function orderListRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/activeorders', (c) => {
    queryOf(c, ['np_app_code=true']);
    return c.json({ active_orders: activeOrders(customerOf(c)) });
  });
}
