/** What a member pays, and what is in it for a member: money back, else the sum that is saved. */
import { ProductService } from '@/core/product-service';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';

interface MemberPrice {
  price: number;
  benefit: number | null;
}

type Prices = Pick<ProductModel, 'subscriptionPrice' | 'subscriptionCashback' | 'subscriptionDiscount'>;

const amountOf = (value: unknown): number | null => (value ? Number(value) : null);

/** The shop's price for members counts only where it beats what everybody pays. */
export function readMemberPrice({ vip_price, final_price, vip_price_cashback, vip_price_discount }: Record<string, unknown>): Prices {
  const price = Number(vip_price);
  if (!price || (final_price && price >= Number(final_price))) return {};
  return {
    subscriptionPrice: price,
    subscriptionCashback: amountOf(vip_price_cashback),
    subscriptionDiscount: amountOf(vip_price_discount),
  };
}

/** Null for a product that costs members the same, or can't be had. */
export function getMemberPrice(product: ProductModel): MemberPrice | null {
  const price = ProductService.getSubscriptionPrice({ product });
  if (!price || !product.in_stock) return null;
  return { price, benefit: ProductService.getSubscriptionCashback({ product }) || ProductService.getSubscriptionDiscount({ product }) };
}

/** Of a whole line of the cart. */
export function getMemberPriceOfLine(line: CartItemModel): MemberPrice | null {
  const { vip_price_subtotal: price, vip_price_cashback_subtotal: cashback, vip_price_discount_subtotal: discount } = line;
  return price ? { price, benefit: cashback || discount } : null;
}

/** What a member reads beside a line: the money that comes back, or the price where it is lower instead. */
export function getMemberAmountOfLine({
  vip_price_subtotal,
  vip_price_cashback_subtotal,
  vip_price_discount_subtotal,
}: CartItemModel): number {
  return vip_price_cashback_subtotal || (vip_price_discount_subtotal ? vip_price_subtotal : 0);
}
