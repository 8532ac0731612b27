import { ProductService } from '@/core/product-service';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';

interface MemberPrice {
  price: number;
  /** The cashback for members or, if there is none, their discount. */
  benefit: number | null;
}

type Prices = Pick<ProductModel, 'subscriptionPrice' | 'subscriptionCashback' | 'subscriptionDiscount'>;

const amountOf = (value: unknown): number | null => (value ? Number(value) : null);

/** Reads the member price. Ignores it if it isn't lower than the normal price. */
export function readMemberPrice({ vip_price, final_price, vip_price_cashback, vip_price_discount }: Record<string, unknown>): Prices {
  const price = Number(vip_price);
  if (!price || (final_price && price >= Number(final_price))) return {};
  return {
    subscriptionPrice: price,
    subscriptionCashback: amountOf(vip_price_cashback),
    subscriptionDiscount: amountOf(vip_price_discount),
  };
}

/** Returns the member price of a product, or null if the product is sold out or has no lower price for members. */
export function getMemberPrice(product: ProductModel): MemberPrice | null {
  const price = ProductService.getSubscriptionPrice({ product });
  if (!price || !product.in_stock) return null;
  return { price, benefit: ProductService.getSubscriptionCashback({ product }) || ProductService.getSubscriptionDiscount({ product }) };
}

/** Returns the member price for the whole quantity of a cart item, or null if there is none. */
export function getMemberPriceOfCartItem(item: CartItemModel): MemberPrice | null {
  const { vip_price_subtotal: price, vip_price_cashback_subtotal: cashback, vip_price_discount_subtotal: discount } = item;
  return price ? { price, benefit: cashback || discount } : null;
}

/** Returns the cashback for a cart item, or its member price if there is only a discount, otherwise 0. */
export function getMemberAmountOfCartItem({
  vip_price_subtotal,
  vip_price_cashback_subtotal,
  vip_price_discount_subtotal,
}: CartItemModel): number {
  return vip_price_cashback_subtotal || (vip_price_discount_subtotal ? vip_price_subtotal : 0);
}
