import { customerOf } from '../customer-record';
import { productAddress } from '../pictures/addresses';
import type { Order, Purchase } from '../orders/purchase';
import { awaitingPurchase, findPayment, openPayment } from '../payments/open';
import { isUndecided } from '../payments/payment';
import { cancelOrders, place } from '../payments/settle';
import { InvalidRequest, formOf, queryOf, ErrorResponse } from '../requests';
import { originOf, sessionOf, type ShopApp, type ShopContext } from '../session';
import { presentName } from '../slots';
import { successAddress } from './place-order';
import { paymentMethods } from './review';

const PART = { standard: 'standard', express: 'express', mini_factory: 'mini_factory', klv_daily: 'klvdaily' };
const AWAITED = 3;
const NOT_RECEIVED = 0;
const POLL_SECONDS = 5;
const POLLS = 6;

/** Returns the payment status: 1 for a placed order (paid, or cash on delivery), 3 if a payment may still arrive, or else 0. */
function statusOf({ state, payments }: Purchase): number {
  if (state === 'placed') return 1;
  return payments.some(isUndecided) ? AWAITED : NOT_RECEIVED;
}

const partRecord = ({ delivery, slot, account, lines }: Order, origin: string) => ({
  type: PART[delivery],
  delivery_slot: presentName(slot),
  amount_pending: account.rest.toFixed(2),
  order_items: lines.map(({ name, qty, product }) => ({
    name,
    qty: String(qty),
    product_id: product,
    image: productAddress(origin, product),
  })),
});

/** Returns the purchase of the payment `sid`. Without `sid`, returns the purchase that awaits payment, or else the latest one. */
function purchaseOf(c: ShopContext, sid = ''): Purchase {
  const session = sessionOf(c);
  const purchases = customerOf(c).purchases.filter(({ country }) => country === session.country);
  const purchase = sid ? findPayment(session, sid)?.purchase : (awaitingPurchase(session) ?? purchases[0]);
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
    return { url: successAddress(origin, purchase), pg: '' };
  }
  switch (method) {
    case 'online':
      return openPayment(session, purchase, origin);
    case 'cashondelivery': {
      const { isGift, bill } = purchase;
      const methods = paymentMethods(session, { isGift, cardsOnly: Boolean(bill.coupon?.card), total: bill.total });
      if (!methods.some(({ code }) => code === method)) throw new ErrorResponse('Cash on Delivery is not available for this order');
      purchase.method = method;
      place(customer, purchase);
      return { url: successAddress(origin, purchase), pg: '' };
    }
    case 'cancel':
      cancelOrders(customer, purchase, purchase.orders);
      return { url: `${origin}/checkout/onepage/cancelled/`, pg: '' };
    default:
      throw new InvalidRequest(`no way to pay "${method}"`);
  }
}

export function unfinishedRoutes(app: ShopApp) {
  app.get('/xmlconnect/checkout/paymentStatus', (c) => {
    queryOf(c, []);
    const purchase = purchaseOf(c);
    const { number, due, orders, isGift, bill, state } = purchase;
    const status = statusOf(purchase);
    const parent = { type: 'parent', amount_pending: due.toFixed(2) };
    const canPayAtDoor = paymentMethods(sessionOf(c), { isGift, cardsOnly: Boolean(bill.coupon?.card), total: bill.total }).length > 1;
    return c.json({
      status,
      ...(status === NOT_RECEIVED &&
        state === 'awaiting' && {
          msg: 'Your payment did not go through, and you have not been charged. Please pay within 30 minutes to keep your order.',
        }),
      order_id: number,
      order_details: JSON.stringify([parent, ...orders.map((order) => partRecord(order, originOf(c)))]),
      poll_interval: POLL_SECONDS,
      polling_count: POLLS,
      allow_cancel: '1',
      show_edit_cart: 1,
      ...(canPayAtDoor && { pay_on_delivery: 1 }),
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

  // Cancels an unpaid order, returns its products to the cart and refunds the wallet. A payment that still arrives is refunded as well.
  app.get('/xmlconnect/checkout/reviewCart/', (c) => {
    queryOf(c, []);
    const customer = customerOf(c);
    const { shopper } = sessionOf(c);
    const purchase = purchaseOf(c);
    if (purchase.state === 'placed') throw new ErrorResponse('This order has already been placed. You can find it in your orders');
    if (purchase.state === 'awaiting') cancelOrders(customer, purchase, purchase.orders);
    const lines = purchase.orders.flatMap((order) => order.lines).filter(({ id }) => id !== 'present');
    const others = shopper.cart.filter(({ product }) => !lines.some((line) => line.product === product));
    shopper.checkout.coupon = purchase.bill.coupon?.code;
    shopper.cart = [...lines.map(({ id, product, qty, addOn }) => ({ id, product, qty, ...(addOn && { addOn }) })), ...others];
    return c.json({ status: 'success' });
  });
}
