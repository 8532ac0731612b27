import type { Purchase } from './orders/purchase';
import { stageOf } from './orders/progress';
import type { Session } from './session';
import { balanceOf } from './wallet';

const purchaseRecord = (purchase: Purchase) => {
  const { number, state, method, isGift, bill, due, orders, placedAt } = purchase;
  return {
    number,
    state,
    method,
    isGift,
    coupon: bill.coupon?.code,
    due,
    placedAt: new Date(placedAt).toISOString(),
    parts: orders.map((order) => ({
      id: order.id,
      number: order.number,
      stage: order.cancelledAt ? 'cancelled' : state === 'placed' ? stageOf(order) : 'unpaid',
      delivery: order.deliveryType,
      slot: order.slot.name,
      totals: order.totals,
      items: order.items.map(({ productId, name, qty, price }) => ({ productId, name, qty, price })),
    })),
  };
};

/**
 * Returns what has happened to the money in the session: the orders and payments of all customers, and their wallet balances
 * in their own country. The newest order of a customer comes first.
 */
export function ledgerOf({ knownCustomers }: Session) {
  const customers = [...knownCustomers.values()];
  const purchases = customers.flatMap((customer) => customer.purchases);
  return {
    orders: purchases.map(purchaseRecord),
    payments: purchases.flatMap(({ number, payments }) =>
      payments.map(({ sid, gateway, amount, state, refunded }) => ({ sid, order: number, gateway, amount, state, refunded })),
    ),
    wallets: customers.map((customer) => ({
      customer: customer.name,
      storecredit: balanceOf(customer, 'storecredit'),
      kelmerit: balanceOf(customer, 'kelmerit'),
    })),
  };
}
