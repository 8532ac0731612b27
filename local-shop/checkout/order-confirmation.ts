/*
 * Builds the success URL of a purchase and serves the confirmation that belongs to the number in
 * it. Each order becomes a record with its amounts as text. A purchase with several orders gets a
 * parent record in front, whose amounts are sums of those records rather than of the original
 * numbers, so that they match what is shown for the parts.
 */
import { customerOf } from '../customer-record';
import { cents } from '../money';
import type { Order, Purchase } from '../orders/purchase';
import { ErrorResponse, queryOf } from '../requests';
import type { ShopApp } from '../session';
import { currentSlotName } from '../slots';

/** Returns the URL of the success page. The app recognises it and opens its own success screen. */
export const successUrl = (origin: string, { number }: Purchase) => `${origin}/checkout/onepage/success/order/${number}/`;

/** Returns an order in the format of the order confirmation. */
function orderRecord(order: Order, { method }: Purchase) {
  const { items, slot, totals } = order;
  // Starts from the discount of the order and adds what each item costs less than its regular
  // price: a discount of 50 and an item at 349 instead of 400 give 101.
  const savings = items.reduce((sum, { regular, price }) => sum + regular - price, totals.discount);
  return {
    order_id: order.number,
    type: 'single',
    order_items: items.map(({ id, productId, name, qty, unit }) => ({
      itemId: id,
      product_id: productId,
      name,
      qty: qty.toFixed(3),
      price: unit.price.toFixed(2),
      sku: `KLV-${productId}`,
    })),
    delivery_info: currentSlotName(slot),
    savings: savings.toFixed(2),
    shipping_amount: totals.delivery.toFixed(2),
    shipping_discount: '0',
    order_total: totals.due.toFixed(2),
    subtotal: totals.subtotal.toFixed(2),
    payment_type: method,
  };
}

/** Returns the totals of a purchase that is split into several orders. */
function parentRecord(purchase: Purchase) {
  const records = purchase.orders.map((order) => orderRecord(order, purchase));
  // The amounts are text at this point, so without Number they would be joined instead of added.
  const sum = (name: 'savings' | 'shipping_amount' | 'order_total' | 'subtotal') =>
    cents(records.reduce((all, record) => all + Number(record[name]), 0)).toFixed(2);
  return {
    order_id: purchase.number,
    type: 'parent',
    order_items: [],
    delivery_info: '',
    savings: sum('savings'),
    shipping_amount: sum('shipping_amount'),
    shipping_discount: '0',
    order_total: sum('order_total'),
    subtotal: sum('subtotal'),
    payment_type: purchase.method,
  };
}

export function orderConfirmationRoutes(app: ShopApp) {
  app.get('/xmlconnect/checkout/getOrderConfirmation/order_id/:number', (c) => {
    queryOf(c, []);
    // A purchase of another customer, or one in a state other than placed, gives the same error as
    // an unknown number.
    const purchase = customerOf(c).purchases.find(({ number, state }) => number === c.req.param('number') && state === 'placed');
    if (!purchase) throw new ErrorResponse('Order not found');
    const orders = purchase.orders.map((order) => orderRecord(order, purchase));
    return c.json({ orders: JSON.stringify(orders.length > 1 ? [parentRecord(purchase), ...orders] : orders) });
  });
}
