import { storesOf } from './delivery-place';
import { cents } from './money';
import type { Session } from './session';
import { availableAt, itemById, priceIn, type Item } from './shelf';
import type { CartLine } from './shopper';

/** Prices of a cart item: `regular` before the discount, `price` after it. Members get `cashback` back as store credit. */
type Cost = { regular: number; price: number; cashback: number };
export type PricedLine = CartLine & Cost & { item: Item; each: Cost };

function pricedLine(session: Session, line: CartLine): PricedLine | undefined {
  const item = itemById(line.product);
  if (!item) return undefined;
  const price = Number(priceIn(session.country, item.now ?? item.price));
  // A plan has no discount in the cart. The app takes its price from the init response, not from the cart item.
  const regular = item.virtual ? price : Number(priceIn(session.country, item.price));
  const cashback = item.member ? Math.max(0, price - Number(priceIn(session.country, item.member))) : 0;
  const all = (amount: number) => cents(amount * line.qty);
  return { ...line, item, each: { regular, price, cashback }, regular: all(regular), price: all(price), cashback: all(cashback) };
}

export const linesOf = (session: Session): PricedLine[] => session.shopper.cart.flatMap((line) => pricedLine(session, line) ?? []);

/** True for ordinary products, false for membership plans and add-ons. */
export const isGoods = ({ item, addOn }: PricedLine) => !item.virtual && !addOn;

/** Returns the stores at the customer's location that can deliver a product, the main store first. */
export function storesWith(session: Session, item: Item): string[] {
  if (session.soldOut.goods.includes(item.id)) return [];
  const { standard, express, miniFactory } = storesOf(session);
  return availableAt(
    item,
    [standard, express, miniFactory].map((store) => store ?? ''),
  );
}

export const isMissing = (session: Session, item: Item) => !item.virtual && !storesWith(session, item).length;
