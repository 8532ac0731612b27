import { ContractBreach, formOf } from '../requests';
import type { Session, ShopApp } from '../session';
import { itemById } from '../shelf';
import { deliveryTime, isDelivered, orderOf, ordersOf } from './list';
import { isPlanAlone } from './progress';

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
    const asked = await formOf(c, ['rating=1|2|3|4|5', 'source=app', 'comment', 'order_id', 'val[0]=0|1', 'val[1]=0|1', 'val[2]=0|1'], ['val[3]=0|1', 'crates=0|1']);
    const { rating, order_id: id, 'val[3]': wrongItems } = asked;
    if (Boolean(wrongItems) !== Number(rating) < 4) throw new ContractBreach('wrong items are asked for up to three stars');
    orderOf(c, id).order.isRated = true;
    return c.json({ status: 'success' });
  });

  app.post('/xmlconnect/customer/addProductRating', async (c) => {
    const { order_id: id, product_id: product } = await formOf(c, ['comment', 'order_id', 'product_id', 'rating=1|2|3|4|5', 'source=app']);
    const { order } = orderOf(c, id);
    if (!order.lines.some((line) => line.product === product)) throw new ContractBreach(`"${product}" is not in this order`);
    order.isRated = true;
    return c.json({ status: 'success' });
  });
}
