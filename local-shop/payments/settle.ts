import { extendMembership, shortenMembership } from '../membership';
import { cents } from '../money';
import { startOrder, stageOf } from '../orders/progress';
import type { Order, Purchase } from '../orders/purchase';
import type { Session } from '../session';
import type { Customer } from '../customer-session';
import { addTransaction } from '../wallet';
import { isPending, type Payment } from './payment';

const MINUTE = 60_000;
/** Time after which an unpaid order is cancelled, unless the result of a payment is still unknown. */
const PAYMENT_TIMEOUT = 30 * MINUTE;

const plansIn = (orders: Order[]) => orders.flatMap(({ items }) => items.filter((item) => item.virtual));

/** Places the orders of a purchase that is paid, or will be paid on delivery, and starts their progress. */
export function placeOrders(customer: Customer, purchase: Purchase) {
  purchase.state = 'placed';
  purchase.wasPlaced = true;
  purchase.placedAt = Date.now();
  for (const order of purchase.orders) startOrder(order, purchase.placedAt);
  for (const plan of plansIn(purchase.orders)) plan.membershipDays = extendMembership(customer, plan.productId);
  // Refund all other payments that gateways have charged for this purchase.
  for (const payment of purchase.payments) if (payment.state === 'charged') payment.state = 'returned';
}

/** Records a successful payment and places the orders. If the purchase no longer awaits payment, refunds the payment instead. */
export function acceptPayment(customer: Customer, purchase: Purchase, payment: Payment) {
  payment.notification = undefined;
  payment.state = purchase.state === 'awaiting' ? 'paid' : 'returned';
  if (purchase.state === 'awaiting') placeOrders(customer, purchase);
}

/** Cancels orders. Refunds store credit and coins to the wallet, and online payments through the gateway. */
export function cancelOrders(customer: Customer, purchase: Purchase, orders: Order[]) {
  for (const order of orders) {
    order.cancelledAt = Date.now();
    const { storecredit, kelmerit, due } = order.totals;
    addTransaction(customer, 'storecredit', storecredit, `Refund for order #${order.number}`, purchase.country);
    addTransaction(customer, 'kelmerit', kelmerit, `Refund for order #${order.number}`);
    const paid = purchase.payments.find(({ state }) => state === 'paid');
    if (paid) paid.refunded = cents(paid.refunded + due);
  }
  for (const { membershipDays } of plansIn(orders)) if (membershipDays) shortenMembership(customer, membershipDays);
  if (purchase.orders.every((order) => order.cancelledAt)) purchase.state = 'cancelled';
  for (const payment of purchase.payments) if (payment.state === 'charged') payment.state = 'returned';
}

/** Applies the payment results that the gateways have reported by now. */
function applyGatewayNotifications(customer: Customer, purchase: Purchase) {
  for (const payment of purchase.payments) {
    if (!payment.notification || payment.notification.at > Date.now()) continue;
    if (payment.notification.isPaid) acceptPayment(customer, purchase, payment);
    else Object.assign(payment, { state: 'refused', notification: undefined });
  }
}

function giveCashback(customer: Customer, { bill, orders, country }: Purchase, order: Order) {
  if (order.cashbackGiven || order.cancelledAt || stageOf(order) !== 'delivered') return;
  order.cashbackGiven = true;
  addTransaction(customer, 'kelmerit', order.coins, `Cashback for order #${order.number}`);
  // Members get their cashback as store credit, because "View cashback" on the membership screen opens the store credit wallet.
  addTransaction(customer, 'storecredit', order.cashback, `Cashback for order #${order.number}`, country);
  if (!bill.isMember || !customer.membership) return;
  customer.membership.saved.cashback += order.cashback;
  if (order === orders[0]) customer.membership.saved.delivery += bill.fullDelivery;
}

/**
 * Applies what has happened to the orders in the meantime: processes late payments, cancels unpaid orders that have expired,
 * and gives the cashback for delivered orders.
 */
export function applyPendingChanges({ knownCustomers }: Session) {
  for (const customer of knownCustomers.values()) {
    for (const purchase of customer.purchases) {
      applyGatewayNotifications(customer, purchase);
      const isExpired =
        purchase.state === 'awaiting' && Date.now() - purchase.placedAt > PAYMENT_TIMEOUT && !purchase.payments.some(isPending);
      if (isExpired) cancelOrders(customer, purchase, purchase.orders);
      if (purchase.state === 'placed') for (const order of purchase.orders) giveCashback(customer, purchase, order);
    }
  }
}
