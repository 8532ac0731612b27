import { randomInt, randomUUID } from 'node:crypto';

import type { PricedCartItem } from '../cart-items';
import { billOf } from '../checkout/bill';
import type { AddressData, WalletType } from '../data/customers';
import { cents, sumOf } from '../money';
import type { Session } from '../session';
import { routeTo } from './progress';
import type { Order, OrderItem, OrderTotals, Purchase } from './purchase';

/** Items that are delivered together, and their slot. `createPurchase()` creates one order for each shipment. */
export type Shipment = Pick<Order, 'deliveryType' | 'slot' | 'items'>;
export type PurchaseOptions = {
  method: string;
  surcharge: number;
  isGift: boolean;
  address?: AddressData;
  storecredit: number;
  kelmerit: number;
};

let lastOrderId = 7000;
function newIds() {
  lastOrderId += 1;
  return { id: String(lastOrderId), number: String(100_000_000 + lastOrderId) };
}

export const toOrderItem = ({ id, productId, product, qty, unit, regular, price, cashback, addOn }: PricedCartItem): OrderItem => ({
  id,
  productId,
  name: product.virtual ? `Orvane: ${product.name}` : product.name,
  qty,
  unit,
  regular,
  price,
  cashback,
  virtual: Boolean(product.virtual),
  ...(addOn && { addOn }),
});

/** Splits an amount in proportion to the given weights. The last share gets the rounding difference. */
function splitAmount(amount: number, weights: number[]): number[] {
  const totalWeight = sumOf(weights) || 1;
  const shares = weights.slice(0, -1).map((weight) => cents((amount * weight) / totalWeight));
  return [...shares, cents(amount - sumOf(shares))];
}

type PurchaseAmounts = Pick<OrderTotals, 'discount' | 'delivery' | 'surcharge' | 'storecredit' | 'kelmerit'>;

/**
 * Splits the amounts of a purchase between its shipments. The first shipment has the shipping charge and the surcharge. Store
 * credit and coins pay for the first shipment, and the remaining credit and coins for the next ones.
 */
function totalsOf(shipments: Shipment[], { discount, delivery, surcharge, storecredit, kelmerit }: PurchaseAmounts): OrderTotals[] {
  const discounts = splitAmount(
    discount,
    shipments.map(({ items }) => sumOf(items.filter((item) => !item.virtual && !item.addOn).map(({ price }) => price))),
  );
  const balance = { storecredit, kelmerit };
  const payFrom = (wallet: WalletType, amount: number) => {
    const paid = Math.min(balance[wallet], amount);
    balance[wallet] = cents(balance[wallet] - paid);
    return paid;
  };
  return shipments.map(({ items }, index) => {
    const subtotal = sumOf(items.map(({ price }) => price));
    const fees = index === 0 ? { delivery, surcharge } : { delivery: 0, surcharge: 0 };
    const discountShare = discounts[index] ?? 0;
    const total = cents(subtotal - discountShare + fees.delivery + fees.surcharge);
    const credit = payFrom('storecredit', total);
    const coins = payFrom('kelmerit', cents(total - credit));
    return { subtotal, discount: discountShare, ...fees, total, storecredit: credit, kelmerit: coins, due: cents(total - credit - coins) };
  });
}

/** Customers earn 1% of the product prices as coins. */
const coinsFor = (items: OrderItem[]) => Math.floor(sumOf(items.filter(({ virtual }) => !virtual).map(({ price }) => price))) / 100;

/** Creates a purchase from the cart. To place its orders, call `placeOrders()`, or `acceptPayment()` after an online payment. */
export function createPurchase(
  session: Session,
  shipments: Shipment[],
  { address, method, isGift, ...amounts }: PurchaseOptions,
): Purchase {
  const bill = billOf(session);
  const totals = totalsOf(shipments, { discount: bill.coupon?.discount ?? 0, delivery: bill.delivery, ...amounts });
  const parent = shipments.length > 1 ? newIds() : undefined;
  const orders = shipments.map((shipment, index): Order => {
    const orderTotals = totals[index];
    if (!orderTotals) throw new Error('A shipment has no totals');
    return {
      ...newIds(),
      ...shipment,
      totals: orderTotals,
      otp: String(randomInt(1000, 10_000)),
      progress: { minutes: 0, at: Date.now(), pace: session.pace },
      route: address ? routeTo(address) : [],
      coins: coinsFor(shipment.items),
      cashback: bill.isMember ? sumOf(shipment.items.map(({ cashback }) => cashback)) : 0,
      issues: {},
      secretKey: randomUUID(),
    };
  });
  return {
    number: parent?.number ?? orders[0]?.number ?? '',
    state: 'awaiting',
    placedAt: Date.now(),
    country: session.country,
    address,
    method,
    isGift,
    bill,
    due: sumOf(totals.map(({ due }) => due)),
    payments: [],
    orders,
  };
}
