/*
 * Decides which order the app should ask the customer to rate, and accepts ratings for whole
 * orders and for single products. Both routes look up the order by its number among the customer's
 * own orders and then set `isRated`, the flag that makes `orderToRate()` stop asking. The stars
 * and the comment are not kept.
 */
import { dailyCategoryData } from '../data/categories';
import { ErrorResponse, formOf, InvalidRequest } from '../requests';
import type { Session, ShopApp, ShopContext } from '../session';
import { productById } from '../products';
import { customerOf } from '../customer-record';
import { deliveryDay, isDelivered, ordersOf } from './list';
import { isPlanOnly } from './progress';

/**
 * If there is no category with this name, the list is empty and `has_veg` is never sent.
 */
const vegetables = dailyCategoryData.find(({ name }) => name === 'Vegetables')?.subcategories.map(({ id }) => id) ?? [];

/** Returns the order that the app asks the customer to rate: the newest delivered one, if it has no rating yet. */
export function orderToRate({ customer }: Session) {
  // `find()` takes the first match, so this relies on `ordersOf()` listing the newest orders
  // first.
  const latest = customer && ordersOf(customer).find(({ order }) => isDelivered(order) && !isPlanOnly(order));
  // Once the newest delivered order is rated, the result is empty, even if older orders have no
  // rating.
  if (!latest || latest.order.isRated) return {};
  const { order, purchase } = latest;
  const hasVegetables = order.items.some(({ productId }) => vegetables.includes(productById(productId)?.category ?? 0));
  return { rate_order: { order_id: order.number, delivery_at: deliveryDay(order, purchase), ...(hasVegetables && { has_veg: 1 }) } };
}

/** Returns an order by its number. Ratings contain the number that the customer sees, not the entity ID. */
function ratedOrder(c: ShopContext, number: string) {
  const found = ordersOf(customerOf(c)).find(({ order }) => order.number === number);
  if (!found) throw new ErrorResponse('Order not found');
  return found.order;
}

export function ratingRoutes(app: ShopApp) {
  app.post('/xmlconnect/customer/addOrderRating', async (c) => {
    const form = await formOf(
      c,
      ['rating=1|2|3|4|5', 'source=app', 'comment', 'order_id', 'val[0]=0|1', 'val[1]=0|1', 'val[2]=0|1'],
      ['val[3]=0|1', 'crates=0|1'],
    );
    const { rating, order_id: number, 'val[3]': wrongItems } = form;
    // The comparison with 4 is evaluated first. What counts is whether `val[3]` was sent, not its
    // value: "0" is a non-empty string and therefore true. Three stars with "0" pass, and four
    // stars with "0" are refused.
    if (Boolean(wrongItems) !== Number(rating) < 4) throw new InvalidRequest('val[3] must be sent for up to three stars, but not for more');
    ratedOrder(c, number).isRated = true;
    return c.json({ status: 'success' });
  });

  app.post('/xmlconnect/customer/addProductRating', async (c) => {
    const { order_id: number, product_id: product } = await formOf(c, [
      'comment',
      'order_id',
      'product_id',
      'rating=1|2|3|4|5',
      'source=app',
    ]);
    const order = ratedOrder(c, number);
    if (!order.items.some((item) => item.productId === product)) throw new InvalidRequest(`"${product}" is not in this order`);
    order.isRated = true;
    return c.json({ status: 'success' });
  });
}
