import { customerOf } from '../customer-record';
import { ContractBreach, formOf } from '../requests';
import type { Session, ShopApp } from '../session';
import { itemById } from '../shelf';
import { deliveryTime, isDelivered, orderOf, ordersOf } from './list';
import { isPlanAlone } from './progress';

const STARS = ['1', '2', '3', '4', '5'];

function checkStars(rating: string) {
  if (!STARS.includes(rating)) throw new ContractBreach(`no rating "${rating}"`);
}

/** What init asks a rating for: the order that came last, until it has one. */
export function orderToRate({ shopper: { customer } }: Session) {
  const known = customer && ordersOf(customer).find(({ order }) => isDelivered(order) && !isPlanAlone(order));
  if (!known || known.order.isRated) return {};
  const { order, purchase } = known;
  const hasCrates = order.lines.some(({ product }) => itemById(product)?.veg);
  return { rate_order: { order_id: order.id, delivery_at: deliveryTime(order, purchase), ...(hasCrates && { has_veg: 1 }) } };
}

export function ratingRoutes(app: ShopApp) {
  app.post('/xmlconnect/customer/addOrderRating', async (c) => {
    const { rating, order_id: id } = await formOf(c, ['rating', 'source=app', 'comment', 'order_id', 'val[0]', 'val[1]', 'val[2]'], ['val[3]', 'crates']);
    checkStars(rating);
    orderOf(c, id).order.isRated = true;
    return c.json({ status: 'success' });
  });

  app.post('/xmlconnect/customer/addProductRating', async (c) => {
    const { rating, order_id: id, product_id: product } = await formOf(c, ['comment', 'order_id', 'product_id', 'rating', 'source=app']);
    customerOf(c);
    checkStars(rating);
    const { order } = orderOf(c, id);
    if (!order.lines.some((line) => line.product === product)) throw new ContractBreach(`"${product}" is not in this order`);
    order.isRated = true;
    return c.json({ status: 'success' });
  });
}
