import { randomInt, randomUUID } from 'node:crypto';

import type { PricedLine } from '../cart-lines';
import { billOf } from '../checkout/bill';
import type { AddressData } from '../data/customers';
import { cents, sumOf } from '../money';
import type { Session } from '../session';
import { routeTo } from './progress';
import type { Account, Order, OrderLine, Purchase } from './purchase';

/** One delivery of a purchase that is about to be created. */
export type Parcel = Pick<Order, 'delivery' | 'slot' | 'lines'>;
export type Choice = { method: string; surcharge: number; isGift: boolean; address?: AddressData; storecredit: number; kelmerit: number };

let ordersSoFar = 7000;
function newIds() {
  ordersSoFar += 1;
  return { id: String(ordersSoFar), number: String(100_000_000 + ordersSoFar) };
}

export const orderLine = ({ id, product, item, qty, each, regular, price, cashback, addOn }: PricedLine): OrderLine => ({
  id,
  product,
  name: item.virtual ? `Orvane: ${item.name}` : item.name,
  qty,
  each,
  regular,
  price,
  cashback,
  virtual: Boolean(item.virtual),
  ...(addOn && { addOn }),
});

/** Splits an amount in proportion to the given sizes. The last share gets the rounding difference. */
function sharesOf(sum: number, sizes: number[]): number[] {
  const whole = sumOf(sizes) || 1;
  const shares = sizes.slice(0, -1).map((size) => cents((sum * size) / whole));
  return [...shares, cents(sum - sumOf(shares))];
}

function accountsOf(
  parcels: Parcel[],
  { discount, delivery, surcharge, storecredit, kelmerit }: Omit<Account, 'goods' | 'total' | 'rest'>,
): Account[] {
  const discounts = sharesOf(
    discount,
    parcels.map(({ lines }) => sumOf(lines.filter((line) => !line.virtual && !line.addOn).map(({ price }) => price))),
  );
  const left = { storecredit, kelmerit };
  const pay = (purse: keyof typeof left, owed: number) => {
    const paid = Math.min(left[purse], owed);
    left[purse] = cents(left[purse] - paid);
    return paid;
  };
  return parcels.map(({ lines }, index) => {
    const goods = sumOf(lines.map(({ price }) => price));
    const once = index === 0 ? { delivery, surcharge } : { delivery: 0, surcharge: 0 };
    const share = discounts[index] ?? 0;
    const total = cents(goods - share + once.delivery + once.surcharge);
    const credit = pay('storecredit', total);
    const coins = pay('kelmerit', cents(total - credit));
    return { goods, discount: share, ...once, total, storecredit: credit, kelmerit: coins, rest: cents(total - credit - coins) };
  });
}

/** Customers earn 1 % of what they spend on products as coins. */
const coinsOf = (lines: OrderLine[]) => Math.floor(sumOf(lines.filter(({ virtual }) => !virtual).map(({ price }) => price))) / 100;

/** Creates a purchase from the cart. The delivery starts when `place()` is called: after an online payment, or else immediately. */
export function createPurchase(session: Session, parcels: Parcel[], { address, method, isGift, ...paid }: Choice): Purchase {
  const bill = billOf(session);
  const accounts = accountsOf(parcels, { discount: bill.coupon?.discount ?? 0, delivery: bill.delivery, ...paid });
  const parent = parcels.length > 1 ? newIds() : undefined;
  const orders = parcels.map((parcel, index): Order => {
    const account = accounts[index];
    if (!account) throw new Error('a parcel without an account');
    return {
      ...newIds(),
      ...parcel,
      account,
      code: String(randomInt(1000, 10_000)),
      progress: { minutes: 0, at: Date.now(), pace: session.pace },
      route: address ? routeTo(address) : [],
      coins: coinsOf(parcel.lines),
      cashback: bill.isMember ? sumOf(parcel.lines.map(({ cashback }) => cashback)) : 0,
      issues: {},
      key: randomUUID(),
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
    due: sumOf(accounts.map(({ rest }) => rest)),
    payments: [],
    orders,
  };
}
