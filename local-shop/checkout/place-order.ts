import { isMissing, linesOf } from '../cart-lines';
import { customerOf } from '../customer-record';
import { cents } from '../money';
import { createPurchase, orderLine, type Parcel } from '../orders/create';
import type { Order, OrderLine, Purchase } from '../orders/purchase';
import { openPayment } from '../payments/open';
import { place } from '../payments/settle';
import { InvalidRequest, formOf, queryOf, ErrorResponse } from '../requests';
import { originOf, sessionOf, type Session, type ShopApp } from '../session';
import { newCheckout, type Customer, type Delivery } from '../shopper';
import { presentName } from '../slots';
import { book } from '../wallet';
import { billOf, minimumMessage, presentOf } from './bill';
import { checkoutAddressOf, deliveryOf, slotAnswer, slotsFor, SLOT_GONE } from './delivery';
import { paymentMethods, presentLine } from './review';
import { walletShare } from './wallet-share';

const PROCESSING_ERROR = 'There was an error processing your order. Please try again.';

type SentSlot = { name: string; value: string; store: string };
type Sent = Record<Delivery, { products: { entity_id: string }[]; slot: SentSlot | '' }>;

const isSlot = (slot: unknown): slot is SentSlot =>
  ['name', 'value', 'store'].every((name) => typeof (slot as Record<string, unknown> | undefined)?.[name] === 'string');

function sentDeliveries(json: string): Sent {
  let sent: unknown;
  try {
    sent = JSON.parse(json);
  } catch {
    throw new InvalidRequest(`no JSON: ${json}`);
  }
  const deliveries = sent as Partial<Sent>;
  for (const name of ['standard', 'express', 'mini_factory', 'klv_daily'] as const) {
    const one = deliveries?.[name];
    const isRead = Array.isArray(one?.products) && one.products.every((each) => typeof each?.entity_id === 'string');
    if (!isRead) throw new InvalidRequest(`delivery "${name}" without products`);
    const needsSlot = name === 'standard' || one.products.length > 0;
    if (needsSlot ? !isSlot(one.slot) : one.slot !== '')
      throw new InvalidRequest(`delivery "${name}" with the slot ${JSON.stringify(one.slot)}`);
  }
  return deliveries as Sent;
}

/**
 * Checks that the field `slot` repeats the slot of the standard delivery, or the slot of the daily store if all products
 * come from that store.
 */
function checkSlot(sent: Sent, slot: string) {
  const isDailyAlone = Object.entries(sent).every(([name, { products }]) => (name === 'klv_daily') === products.length > 0);
  const named = (isDailyAlone ? sent.klv_daily : sent.standard).slot;
  if (named && named.value !== slot) throw new InvalidRequest(`slot is "${slot}", not "${named.value}"`);
}

export const successAddress = (origin: string, { number }: Purchase) => `${origin}/checkout/onepage/success/order/${number}/`;

/** If products have sold out, removes them from the cart and rejects the order. The next cart response explains why. */
function dropMissing(session: Session) {
  const { shopper } = session;
  const missing = linesOf(session).filter(({ item }) => isMissing(session, item));
  if (!missing.length) return;
  shopper.cart = shopper.cart.filter(({ id }) => !missing.some((line) => line.id === id));
  shopper.checkout.notice = 'Some of the products are currently out of stock and have been removed from the cart';
  throw new ErrorResponse(PROCESSING_ERROR);
}

/**
 * Splits the cart into deliveries, each with its items and an available slot. If the cart has no products, the only
 * delivery has no slot. Plans, gifts and add-ons join the delivery in which the review has shown them.
 */
function parcelsOf(session: Session, sent: Sent): Parcel[] {
  const parcels = new Map<Delivery, OrderLine[]>();
  const riding: OrderLine[] = [];
  for (const line of linesOf(session)) {
    const named = (Object.keys(sent) as Delivery[]).find((delivery) =>
      sent[delivery].products.some(({ entity_id: id }) => id === line.product),
    );
    if (line.item.virtual || line.addOn) riding.push(orderLine(line));
    else {
      const delivery = named ?? deliveryOf(session, line);
      parcels.set(delivery, [...(parcels.get(delivery) ?? []), orderLine(line)]);
    }
  }
  const present = presentOf(session);
  if (present) riding.push(orderLine({ ...presentLine(session, present), product: present.id }));
  if (!parcels.size) return [{ delivery: 'standard', slot: { name: '', value: '' }, lines: riding }];

  const shown = deliveryOf(session, { id: 'present' });
  const carrier = parcels.has(shown) ? shown : [...parcels.keys()][0];
  return [...parcels].map(([delivery, lines]) => {
    const asked = sent[delivery].slot;
    const slot = slotsFor(session, delivery).find(({ value }) => asked && value === asked.value);
    if (!slot) throw new ErrorResponse(SLOT_GONE, { slots: slotAnswer(session) });
    return {
      delivery,
      slot: { name: slot.name, value: slot.value, start: slot.start.getTime() },
      lines: delivery === carrier ? [...lines, ...riding] : lines,
    };
  });
}

/** Deducts the store credit and the coins immediately, so that they can't be spent twice. A cancellation refunds them. */
function takeFromWallet(customer: Customer, { orders, country }: Purchase) {
  for (const { number, account } of orders) {
    book(customer, 'storecredit', -account.storecredit, `Used on order #${number}`, country);
    book(customer, 'kelmerit', -account.kelmerit, `Used on order #${number}`);
  }
}

function orderRecord(order: Order, { method }: Purchase) {
  const { lines, slot, account } = order;
  const savings = lines.reduce((sum, { regular, price }) => sum + regular - price, account.discount);
  return {
    order_id: order.number,
    type: 'single',
    order_items: lines.map(({ id, product, name, qty, each }) => ({
      itemId: id,
      product_id: product,
      name,
      qty: qty.toFixed(3),
      price: each.price.toFixed(2),
      sku: `KLV-${product}`,
    })),
    delivery_info: presentName(slot),
    savings: savings.toFixed(2),
    shipping_amount: account.delivery.toFixed(2),
    shipping_discount: '0',
    order_total: account.rest.toFixed(2),
    subtotal: account.goods.toFixed(2),
    payment_type: method,
  };
}

/** Returns the totals of a purchase that is split into several orders. */
function parentRecord(purchase: Purchase) {
  const records = purchase.orders.map((order) => orderRecord(order, purchase));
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

export function orderingRoutes(app: ShopApp) {
  app.post('/xmlconnect/checkout/saveOrder', async (c) => {
    queryOf(c, ['v=3'], ['use_dynamic_eta=1']);
    const asked = await formOf(c, ['payment_method', 'delivery_options', 'slot', 'source=app', 'is_gift=0|1'], ['external_member_id']);
    const sent = sentDeliveries(asked.delivery_options);
    checkSlot(sent, asked.slot);
    const customer = customerOf(c);
    const session = sessionOf(c);
    const { shopper } = session;
    if (!shopper.cart.length) throw new ErrorResponse(PROCESSING_ERROR);
    const address = checkoutAddressOf(c);
    dropMissing(session);
    const tooSmall = minimumMessage(session);
    if (tooSmall) throw new ErrorResponse(tooSmall);

    const isGift = asked.is_gift === '1';
    const bill = billOf(session);
    const method = paymentMethods(session, { isGift, cardsOnly: Boolean(bill.coupon?.card), total: bill.total }).find(
      ({ code }) => code === asked.payment_method,
    );
    if (!method) throw new ErrorResponse('This payment method is not available for your order. Please choose another one');

    const surcharge = 'surcharge' in method ? Number(method.surcharge.value) : 0;
    const { storecredit, kelmerit } = walletShare(session);
    const purchase = createPurchase(session, parcelsOf(session, sent), {
      method: method.code,
      surcharge,
      isGift,
      address,
      storecredit,
      kelmerit,
    });
    customer.purchases.unshift(purchase);
    takeFromWallet(customer, purchase);
    shopper.cart = [];
    shopper.checkout = newCheckout(address.id);
    if (method.code === 'pg' && purchase.due > 0) return c.json(openPayment(session, purchase, originOf(c)));
    place(customer, purchase);
    return c.json({ url: successAddress(originOf(c), purchase), pg: '' });
  });

  app.get('/xmlconnect/checkout/getOrderConfirmation/order_id/:number', (c) => {
    queryOf(c, []);
    const purchase = customerOf(c).purchases.find(({ number, state }) => number === c.req.param('number') && state === 'placed');
    if (!purchase) throw new ErrorResponse('Order not found');
    const orders = purchase.orders.map((order) => orderRecord(order, purchase));
    return c.json({ orders: JSON.stringify(orders.length > 1 ? [parentRecord(purchase), ...orders] : orders) });
  });
}
