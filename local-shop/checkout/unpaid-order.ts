import { customerOf } from '../customer-record';
import { productImageUrl } from '../pictures/image-urls';
import type { Order, Purchase } from '../orders/purchase';
import { unpaidPurchase, findPayment, startPayment } from '../payments/open';
import { isPending } from '../payments/payment';
import { cancelOrders, placeOrders } from '../payments/settle';
import { ErrorResponse, formOf, InvalidRequest, queryOf } from '../requests';
import { originOf, sessionOf, type ShopApp, type ShopContext } from '../session';
import { currentSlotName } from '../slots';
import { successUrl } from './order-confirmation';
import { paymentMethods } from './review';

/** The names of the delivery types in the payment status. */
const TYPE_NAMES = { standard: 'standard', express: 'express', mini_factory: 'mini_factory', klv_daily: 'klvdaily' };
const PLACED = 1;
const PENDING = 3;
const NOT_PAID = 0;
const POLL_SECONDS = 5;
const MAX_POLLS = 6;

/** Returns the payment status. An order is placed if it is paid, or will be paid on delivery. */
function statusOf({ state, payments }: Purchase): number {
  if (state === 'placed') return PLACED;
  return payments.some(isPending) ? PENDING : NOT_PAID;
}

const orderRecord = ({ deliveryType, slot, totals, items }: Order, origin: string) => ({
  type: TYPE_NAMES[deliveryType],
  delivery_slot: currentSlotName(slot),
  amount_pending: totals.due.toFixed(2),
  order_items: items.map(({ name, qty, productId }) => ({
    name,
    qty: String(qty),
    product_id: productId,
    image: productImageUrl(origin, productId),
  })),
});

/** Returns the purchase of the payment `sid`. Without `sid`, returns the purchase that awaits payment, or else the latest one. */
function purchaseOf(c: ShopContext, sid = ''): Purchase {
  const session = sessionOf(c);
  const purchases = customerOf(c).purchases.filter(({ country }) => country === session.country);
  const purchase = sid ? findPayment(session, sid)?.purchase : (unpaidPurchase(session) ?? purchases[0]);
  if (!purchase || !purchases.includes(purchase)) throw new ErrorResponse('You have no unpaid orders');
  return purchase;
}

function retry(c: ShopContext, purchase: Purchase, method: string) {
  const session = sessionOf(c);
  const customer = customerOf(c);
  const origin = originOf(c);
  if (purchase.state === 'cancelled') throw new ErrorResponse('This order has been cancelled');
  if (purchase.state === 'placed') {
    if (method === 'cancel') throw new ErrorResponse('This order has already been placed. You can cancel it from your orders');
    return { url: successUrl(origin, purchase), pg: '' };
  }
  switch (method) {
    case 'online':
      return startPayment(session, purchase, origin);
    case 'cashondelivery': {
      const { isGift, bill } = purchase;
      const methods = paymentMethods(session, { isGift, cardsOnly: Boolean(bill.coupon?.cardsOnly), total: bill.total });
      if (!methods.some(({ code }) => code === method)) throw new ErrorResponse('Cash on Delivery is not available for this order');
      purchase.method = method;
      placeOrders(customer, purchase);
      return { url: successUrl(origin, purchase), pg: '' };
    }
    case 'cancel':
      cancelOrders(customer, purchase, purchase.orders);
      return { url: `${origin}/checkout/onepage/cancelled/`, pg: '' };
    default:
      throw new InvalidRequest(`unknown payment method "${method}"`);
  }
}

export function unpaidOrderRoutes(app: ShopApp) {
  app.get('/xmlconnect/checkout/paymentStatus', (c) => {
    queryOf(c, []);
    const purchase = purchaseOf(c);
    const { number, due, orders, isGift, bill, state } = purchase;
    const status = statusOf(purchase);
    const parent = { type: 'parent', amount_pending: due.toFixed(2) };
    const canPayOnDelivery =
      paymentMethods(sessionOf(c), { isGift, cardsOnly: Boolean(bill.coupon?.cardsOnly), total: bill.total }).length > 1;
    return c.json({
      status,
      ...(status === NOT_PAID &&
        state === 'awaiting' && {
          msg: 'Your payment did not go through, and you have not been charged. Please pay within 30 minutes to keep your order.',
        }),
      order_id: number,
      order_details: JSON.stringify([parent, ...orders.map((order) => orderRecord(order, originOf(c)))]),
      poll_interval: POLL_SECONDS,
      polling_count: MAX_POLLS,
      allow_cancel: '1',
      show_edit_cart: 1,
      ...(canPayOnDelivery && { pay_on_delivery: 1 }),
      timer: { title: 'Hold On!', description: 'Verifying your payment.' },
      ...(state === 'cancelled' && {
        cancelled: 1,
        cancelledMessage: 'Your order has been cancelled. Any amount you paid will be refunded.',
      }),
    });
  });

  for (const path of ['/xmlconnect/checkout/retry/sid/:sid', '/xmlconnect/checkout/retry/sid/']) {
    app.post(path, async (c) => {
      const { paymentMethod } = await formOf(c, ['paymentMethod']);
      return c.json(retry(c, purchaseOf(c, c.req.param('sid')), paymentMethod));
    });
  }

  // Cancels an unpaid order, returns its products to the cart and refunds the wallet. If a payment arrives later, it is refunded too.
  app.get('/xmlconnect/checkout/reviewCart/', (c) => {
    queryOf(c, []);
    const customer = customerOf(c);
    const session = sessionOf(c);
    const purchase = purchaseOf(c);
    if (purchase.state === 'placed') throw new ErrorResponse('This order has already been placed. You can find it in your orders');
    if (purchase.state === 'awaiting') cancelOrders(customer, purchase, purchase.orders);
    const items = purchase.orders.flatMap((order) => order.items).filter(({ id }) => id !== 'gift');
    const others = session.cart.filter(({ productId }) => !items.some((item) => item.productId === productId));
    session.checkout.coupon = purchase.bill.coupon?.code;
    session.cart = [...items.map(({ id, productId, qty, addOn }) => ({ id, productId, qty, ...(addOn && { addOn }) })), ...others];
    return c.json({ status: 'success' });
  });
}
