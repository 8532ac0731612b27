import { storesOf } from './delivery-place';
import { cents } from './money';
import type { Session } from './session';
import { availableAt, itemById, priceIn, type Item } from './shelf';
import type { CartLine } from './shopper';

/** What goods cost: `regular` before the discount, `price` after it; members get `cashback` of it as coins. */
type Cost = { regular: number; price: number; cashback: number };
export type PricedLine = CartLine & Cost & { item: Item; each: Cost };

function pricedLine(session: Session, line: CartLine): PricedLine | undefined {
  const item = itemById(line.product);
  if (!item) return undefined;
  const price = Number(priceIn(session.country, item.now ?? item.price));
  // A plan has one price: the app takes it from the plans that init lists.
  const regular = item.virtual ? price : Number(priceIn(session.country, item.price));
  const cashback = item.member ? Math.max(0, price - Number(priceIn(session.country, item.member))) : 0;
  const all = (amount: number) => cents(amount * line.qty);
  return { ...line, item, each: { regular, price, cashback }, regular: all(regular), price: all(price), cashback: all(cashback) };
}

export const linesOf = (session: Session): PricedLine[] => session.shopper.cart.flatMap((line) => pricedLine(session, line) ?? []);

/** Goods that the shopper chose: neither a membership plan nor an add-on. */
export const isGoods = ({ item, addOn }: PricedLine) => !item.virtual && !addOn;

/** The stores of the shopper's place that can send it, the main one first. */
export function storesWith(session: Session, item: Item): string[] {
  if (session.soldOut.goods.includes(item.id)) return [];
  const { standard, express, miniFactory } = storesOf(session);
  return availableAt(
    item,
    [standard, express, miniFactory].map((store) => store ?? ''),
  );
}

export const isMissing = (session: Session, item: Item) => !item.virtual && !storesWith(session, item).length;
