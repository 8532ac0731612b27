import type { CartItem } from './customer-session';
import { storesOf } from './delivery-location';
import { cents, priceIn } from './money';
import { productById, storesWithStock, type Product } from './products';
import type { Session } from './session';

/** Prices of a cart item: `regular` before the discount, `price` after it. Members get `cashback` back as store credit. */
type Prices = { regular: number; price: number; cashback: number };
/** A cart item with its total prices, and with those of one `unit`. */
export type PricedCartItem = CartItem & Prices & { product: Product; unit: Prices };

function withPrices(session: Session, item: CartItem): PricedCartItem | undefined {
  const product = productById(item.productId);
  if (!product) return undefined;
  const price = priceIn(session.country, product.salePrice ?? product.price);
  // The cart response has no discount for a membership plan: `regular` is the price that the customer pays.
  const regular = product.virtual ? price : priceIn(session.country, product.price);
  const cashback = product.memberPrice ? Math.max(0, price - priceIn(session.country, product.memberPrice)) : 0;
  const total = (amount: number) => cents(amount * item.qty);
  return {
    ...item,
    product,
    unit: { regular, price, cashback },
    regular: total(regular),
    price: total(price),
    cashback: total(cashback),
  };
}

export const cartItemsOf = (session: Session): PricedCartItem[] => session.cart.flatMap((item) => withPrices(session, item) ?? []);

/** True for ordinary products, false for membership plans and add-ons. */
export const isRegularProduct = ({ product, addOn }: PricedCartItem) => !product.virtual && !addOn;

/** Returns the stores at the customer's location that have the product, the main store first. */
export function storesSelling(session: Session, product: Product): string[] {
  if (session.soldOut.products.includes(product.id)) return [];
  const { standard, express, miniFactory } = storesOf(session);
  return storesWithStock(
    product,
    [standard, express, miniFactory].map((store) => store ?? ''),
  );
}

/** True if no store at the customer's location has the product. Membership plans are always available. */
export const isUnavailable = (session: Session, product: Product) => !product.virtual && !storesSelling(session, product).length;
