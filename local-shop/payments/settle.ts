import { extendMembership, shortenMembership } from '../membership';
import { cents } from '../money';
import { beginOrder, stageOf } from '../orders/progress';
import type { Order, Purchase } from '../orders/purchase';
import type { Session } from '../session';
import type { Customer } from '../shopper';
import { book } from '../wallet';
import { isUndecided, type Payment } from './payment';

const MINUTE = 60_000;
/** Time after which an unpaid order is cancelled, unless the result of a payment is still unknown. */
const PAYMENT_TIME = 30 * MINUTE;

const planLinesOf = (orders: Order[]) => orders.flatMap(({ lines }) => lines.filter((line) => line.virtual));

/** Places an order that is paid, or will be paid on delivery. Its progress starts now. */
export function place(customer: Customer, purchase: Purchase) {
  purchase.state = 'placed';
  purchase.wasPlaced = true;
  purchase.placedAt = Date.now();
  for (const order of purchase.orders) beginOrder(order, purchase.placedAt);
  for (const line of planLinesOf(purchase.orders)) line.membershipDays = extendMembership(customer, line.product);
  // Refund all other payments that gateways have charged for this order.
  for (const payment of purchase.payments) if (payment.state === 'charged') payment.state = 'returned';
}

/** Books a successful payment. If the purchase no longer awaits payment, refunds the payment. */
export function receive(customer: Customer, purchase: Purchase, payment: Payment) {
  payment.notification = undefined;
  payment.state = purchase.state === 'awaiting' ? 'paid' : 'returned';
  if (purchase.state === 'awaiting') place(customer, purchase);
}

/**
 * Cancels orders and refunds them the way they were paid: store credit and coins to
 * the wallet, the rest through the gateway.
 */
export function cancelOrders(customer: Customer, purchase: Purchase, orders: Order[]) {
  for (const order of orders) {
    order.cancelledAt = Date.now();
    const { storecredit, kelmerit, rest } = order.account;
    book(customer, 'storecredit', storecredit, `Refund for order #${order.number}`, purchase.country);
    book(customer, 'kelmerit', kelmerit, `Refund for order #${order.number}`);
    const paid = purchase.payments.find(({ state }) => state === 'paid');
    if (paid) paid.refunded = cents(paid.refunded + rest);
  }
  for (const { membershipDays } of planLinesOf(orders)) if (membershipDays) shortenMembership(customer, membershipDays);
  if (purchase.orders.every((order) => order.cancelledAt)) purchase.state = 'cancelled';
  for (const payment of purchase.payments) if (payment.state === 'charged') payment.state = 'returned';
}

function applyGatewayNotifications(customer: Customer, purchase: Purchase) {
  for (const payment of purchase.payments) {
    if (!payment.notification || payment.notification.at > Date.now()) continue;
    if (payment.notification.isPaid) receive(customer, purchase, payment);
    else Object.assign(payment, { state: 'refused', notification: undefined });
  }
}

function giveCashback(customer: Customer, { bill, orders, country }: Purchase, order: Order) {
  if (order.cashbackGiven || order.cancelledAt || stageOf(order) !== 'delivered') return;
  order.cashbackGiven = true;
  book(customer, 'kelmerit', order.coins, `Cashback for order #${order.number}`);
  // Book the members' cashback as store credit, because "View cashback" on the membership screen opens the store credit wallet.
  book(customer, 'storecredit', order.cashback, `Cashback for order #${order.number}`, country);
  if (!bill.isMember || !customer.membership) return;
  customer.membership.saved.cashback += order.cashback;
  if (order === orders[0]) customer.membership.saved.delivery += bill.fullDelivery;
}

/**
 * Applies everything that has happened since the last request: late payments, unpaid orders that have expired, and
 * cashback for delivered orders.
 */
export function catchUp({ shopper }: Session) {
  for (const customer of shopper.known.values()) {
    for (const purchase of customer.purchases) {
      applyGatewayNotifications(customer, purchase);
      const isGivenUp =
        purchase.state === 'awaiting' && Date.now() - purchase.placedAt > PAYMENT_TIME && !purchase.payments.some(isUndecided);
      if (isGivenUp) cancelOrders(customer, purchase, purchase.orders);
      if (purchase.state === 'placed') for (const order of purchase.orders) giveCashback(customer, purchase, order);
    }
  }
}
