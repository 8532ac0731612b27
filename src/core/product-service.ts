import { canShowOffer } from './product-offers';
import {
  HALF_KILO,
  canShowGrossWeight,
  canShowSellByUnit,
  getGrossWeight,
  getNetWeight,
  getProductBuyQty,
  getQuantityInfo,
  getQuantityInfoInCart,
  getSimpleProductNetWeightInCart,
  isSoldByWeight,
  roundToHundredths,
  type Product,
} from './product-quantity';
import { asAmount, asExactNumber } from './records/readers';
import type { Amount } from './records/server-values';
import { toStringSafe } from './texts';

type PriceField = 'price' | 'final_price' | 'subscriptionPrice' | 'subscriptionCashback' | 'subscriptionDiscount';

const NAME_SEPARATOR = ' - ';

/** Returns a price like "1,199" unchanged, because the server has already formatted it. */
const keepServerFormat = (price: Amount | null | undefined): string => (asAmount(price) === undefined ? '' : String(price));

/** Formats a price with two decimals, or with none if it is a whole number. */
export function formatPrice(price: Amount | null | undefined): string {
  const amount = asExactNumber(price);
  return amount === undefined ? keepServerFormat(price) : roundToHundredths(amount).toFixed(2).replace(/\.00$/, '');
}

/** Returns a price as the server sent it, without zeros after the second decimal: some arrive as "149.0000". */
export function trimPriceZeros(price: Amount | null | undefined): string {
  return asExactNumber(price) === undefined ? keepServerFormat(price) : String(price).replace(/(\.\d\d\d*?)0+$/, '$1');
}

/** Formats a price without trailing zeros: "99.9" instead of "99.90". */
export function formatCompactPrice(price: Amount | null | undefined): string {
  const amount = asExactNumber(price);
  // Rounds to three decimals, because sums of fractions are not exact. Prices in Oman have three decimals.
  return amount === undefined ? keepServerFormat(price) : String(Number(amount.toFixed(3)));
}

export function formatPriceWithCurrency({ price, currency }: { price: Amount | null | undefined; currency: string }): string {
  return `${currency}${formatPrice(price)}`;
}

/**
 * Returns a price as product cards show it. For products sold by weight, this converts the price per kilogram to the price
 * of the smallest quantity that customers can buy, or of 500 g for a parent product or an unknown quantity.
 */
export function _getDisplayPriceAsNumber({ product, field }: { product: Product; field: PriceField }): number | null {
  const price = asExactNumber(product?.[field]) ?? null;
  if (price === null || !isSoldByWeight(product)) return price;
  const kilograms = (!product?.hasChildren && product?.min_sale_qty) || 0.5;
  return roundToHundredths(price * kilograms);
}

export function _getDisplayPrice(request: { product: Product; field: PriceField; currency: string }): string {
  const { product, field, currency } = request;
  // A price that isn't a number can't be converted from one kilogram to the quantity on the card, so it is not shown.
  const price = _getDisplayPriceAsNumber(request) ?? (isSoldByWeight(product) ? '' : keepServerFormat(product?.[field]));
  return price === '' ? '' : formatPriceWithCurrency({ price, currency });
}

function getDiscountPercentage(prices: { price?: Amount | null; final_price?: Amount | null }): number {
  const [price, finalPrice] = [asExactNumber(prices.price), asExactNumber(prices.final_price)];
  if (price === undefined || finalPrice === undefined) return 0;
  // Calculates with whole thousandths, because fractions are not exact: 20 % off 100.1 would appear as 19 %.
  const full = Math.round(price * 1000);
  const saved = full - Math.round(finalPrice * 1000);
  return saved > 0 ? Math.floor((saved * 100) / full) : 0;
}

function getQuantityInfoBy500g(price: Amount | null | undefined, currency: string): string {
  const perKilogram = asExactNumber(price);
  return perKilogram ? `${currency}${roundToHundredths(perKilogram / 2)} /${HALF_KILO}` : '';
}

function getVernacularName({ product, language }: { product: Product; language?: string | null }): string {
  const name = language && (product as Record<string, unknown> | null | undefined)?.[`name_${language}`];
  return typeof name === 'string' ? name.trim() : '';
}

function getSecondaryLabel({ product, language }: { product: Product; language?: string | null }): string {
  const names = [toStringSafe(product?.name_alias).trim(), getVernacularName({ product, language })];
  return names.filter(Boolean).join(' / ');
}

/** Returns the short name, if there is one. A product with an alias keeps its full name, which is clearer next to the alias. */
function getCardName(product: Product): string {
  return toStringSafe(product?.name_alias ? product.name : product?.short_name || product?.name);
}

/** Returns the name without the cut: "Seer Fish" for "Seer Fish - Steaks". */
function getProductDisplayName(product: Product): string {
  return getCardName(product).split(NAME_SEPARATOR)[0] ?? '';
}

function getCutName({ name, short = false }: { name: string | null | undefined; short?: boolean }): string {
  const parts = toStringSafe(name).split(NAME_SEPARATOR);
  const cut = parts.length > 1 ? (parts.at(-1) ?? '') : '';
  return short ? (cut.split('(')[0] ?? '').trim() : cut;
}

function getProductTags(product: Product): string[] {
  return product?.subtitle ? toStringSafe(product.subtitle).split(' | ') : [];
}

function getProductImages(product: Product): string[] {
  const images = product?.product_images;
  return Array.isArray(images) && images.length ? images : [product?.medium_image ?? ''];
}

function canShowOnHomePage(product: Product): boolean {
  if (!product) return false;
  return product.child_products?.length ? Boolean(product.visible_on_homepage) : true;
}

/** Products of Corlane Market have "clm" in their URL key. */
const isClmUrlKey = (urlKey: string | null | undefined): boolean => toStringSafe(urlKey).includes('clm');

/** Display rules for products, so that cards, lists and the cart show the same texts. */
export const ProductService = {
  getVernacularName,
  getSellingDisplayPrice: (request: { product: Product; currency: string }) => _getDisplayPrice({ ...request, field: 'final_price' }),
  getOriginalDisplayPrice: (request: { product: Product; currency: string }) => _getDisplayPrice({ ...request, field: 'price' }),
  formatPriceWithCurrency,
  isSoldByWeight,
  canShowGrossWeight,
  getGrossWeight,
  getNetWeight,
  getQuantityInfo,
  getDiscountPercentage,
  getCardName,
  getCutName,
  getProductDisplayName,
  getProductImages,
  getProductTags,
  getSecondaryLabel,
  canShowOffer,
  getQuantityInfoInCart,
  getSimpleProductNetWeightInCart,
  getQuantityInfoBy500g,
  getProductBuyQty,
  canShowOnHomePage,
  isClmUrlKey,
  canShowSellByUnit,
  getNumberOfVariants: (product: Product): number => product?.available_children?.length ?? 0,
  getSubscriptionPrice: ({ product }: { product: Product }) => _getDisplayPriceAsNumber({ product, field: 'subscriptionPrice' }),
  getSubscriptionCashback: ({ product }: { product: Product }) => _getDisplayPriceAsNumber({ product, field: 'subscriptionCashback' }),
  getSubscriptionDiscount: ({ product }: { product: Product }) => _getDisplayPriceAsNumber({ product, field: 'subscriptionDiscount' }),
};
