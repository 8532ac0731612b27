import { AppStrings } from './app-strings';
import type { CartItemModel } from './records/cart';
import { ProductSellBy, ProductType, type ProductModel } from './records/product';
import { asExactNumber } from './records/readers';
import type { Amount, Id } from './records/server-values';

export type Product = Partial<ProductModel> | null | undefined;

/**
 * The quantity on the card of a parent product, whose variants have different weights, and of a product without a known weight.
 * The price on the card is also for this quantity.
 */
export const HALF_KILO = `500${ProductSellBy.GRAMS}`;

export const roundToHundredths = (value: number): number => Number(value.toFixed(2));

export const isSoldByWeight = (product: Product): boolean => product?.sell_by === ProductSellBy.KILO_GRAMS;

export function formatWeight(grams: Amount | null | undefined): string {
  const exact = asExactNumber(grams);
  if (exact === undefined) return '';
  // Fractions are not exact in JavaScript: 0.1 * 3 * 1000 is 300.00000000000006.
  const weight = roundToHundredths(exact);
  return weight >= 1000 ? `${roundToHundredths(weight / 1000)}${ProductSellBy.KILO_GRAMS}` : `${weight}${ProductSellBy.GRAMS}`;
}

const formatKnownWeight = (grams: number | null): string => (grams ? formatWeight(grams) : '');

/** Only products that are cleaned and cut have a gross weight that differs from the net weight. */
export const canShowGrossWeight = (product: Product): boolean => isSoldByWeight(product) && product?.type_id === ProductType.CONFIGURABLE;

export function getNetWeightNumber(product: Product): number | null {
  return (isSoldByWeight(product) && product?.min_sale_qty && product.min_sale_qty * 1000) || null;
}

export function getGrossWeightNumber(product: Product): number | null {
  const net = canShowGrossWeight(product) && getNetWeightNumber(product);
  return (net && product?.weight_ratio && roundToHundredths(net * product.weight_ratio)) || null;
}

export const getNetWeight = (product: Product): string => formatKnownWeight(getNetWeightNumber(product));
export const getGrossWeight = (product: Product): string => formatKnownWeight(getGrossWeightNumber(product));

interface CartQuantity {
  product: Product;
  /** In kilograms for products sold by weight. */
  itemQuantityInCart?: number;
}

/** Returns how many times the minimum quantity is in the cart, or 1 if the product isn't in the cart. */
function multiplyByCartQuantity({ product, itemQuantityInCart = 0 }: CartQuantity): number {
  return itemQuantityInCart / (product?.min_sale_qty || 1) || 1;
}

export function getNetWeightInCart(item: CartQuantity): string {
  return formatKnownWeight((getNetWeightNumber(item.product) ?? 0) * multiplyByCartQuantity(item));
}

export function getGrossWeightInCart(item: CartQuantity): string {
  return formatKnownWeight((getGrossWeightNumber(item.product) ?? 0) * multiplyByCartQuantity(item));
}

export function getSimpleProductNetWeightInCart({ product, itemQuantityInCart = 1 }: CartQuantity): string {
  return isSoldByWeight(product) ? formatKnownWeight(itemQuantityInCart * 1000) : '';
}

function describeWeights(net: string, gross: string): string {
  if (!gross || gross === net) return net;
  return `${AppStrings.product.NET_WEIGHT} ${net} | ${AppStrings.product.GROSS_WEIGHT} ${gross}`;
}

/** Returns the quantity text of a product card. */
export function getQuantityInfo(product: Product): string {
  if (!product) return '';
  if (product.combo) return product.size || AppStrings.product.COMBO_SHORT;
  if (!isSoldByWeight(product)) return product.size || `${product.min_sale_qty || 1} ${product.sell_by ?? ''}`.trim();
  const net = getNetWeight(product);
  return product.hasChildren || !net ? HALF_KILO : describeWeights(net, getGrossWeight(product));
}

/** Returns the quantity text of a cart item. */
export function getQuantityInfoInCart(item: CartQuantity): string {
  const { product, itemQuantityInCart } = item;
  if (!product) return '';
  if (product.combo) return product.size || AppStrings.product.COMBO_SHORT;
  if (!isSoldByWeight(product)) {
    const pieces = Math.round((product.min_sale_qty || 1) * (itemQuantityInCart || 1));
    return product.size || `${pieces} ${product.sell_by ?? ''}`.trim();
  }
  if (product.type_id === ProductType.SIMPLE) return getSimpleProductNetWeightInCart(item);
  return describeWeights(getNetWeightInCart(item), getGrossWeightInCart(item));
}

export function getProductBuyQty(items: readonly CartItemModel[] | null | undefined, productId: Id): number {
  return items?.find((item) => item.entity_id === productId)?.buy_qty ?? 0;
}

export function canShowSellByUnit(product: Product): boolean {
  return Boolean(product?.sell_by) && !product?.is_klvd && product?.sell_by !== ProductSellBy.PACK;
}
