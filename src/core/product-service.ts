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

// Prices

/** Whoever writes "1,199" has written it for people: it stays as it came. */
const writtenForPeople = (price: Amount | null | undefined): string => (asAmount(price) === undefined ? '' : String(price));

/** An amount with two decimals, or with none when it is whole. */
export function formatPrice(price: Amount | null | undefined): string {
  const amount = asExactNumber(price);
  return amount === undefined ? writtenForPeople(price) : roundToHundredths(amount).toFixed(2).replace(/\.00$/, '');
}

/** An amount as the shop has sent it. Only the zeros go that no coin stands for: some come as "149.0000". */
export function priceAsSent(price: Amount | null | undefined): string {
  return asExactNumber(price) === undefined ? writtenForPeople(price) : String(price).replace(/(\.\d\d\d*?)0+$/, '$1');
}

/** An amount without a digit too many: "99.9". */
export function shortestPrice(price: Amount | null | undefined): string {
  const amount = asExactNumber(price);
  // To the smallest coin of all countries, a thousandth: sums of fractions have a tail.
  return amount === undefined ? writtenForPeople(price) : String(Number(amount.toFixed(3)));
}

export function formatPriceWithCurrency({ price, currency }: { price: Amount | null | undefined; currency: string }): string {
  return `${currency}${formatPrice(price)}`;
}

/** What the shopper pays for the least that can be bought; goods sold by weight are priced per kilogram. */
export function _getDisplayPriceAsNumber({ product, field }: { product: Product; field: PriceField }): number | null {
  const price = asExactNumber(product?.[field]) ?? null;
  if (price === null || !isSoldByWeight(product)) return price;
  const kilograms = (!product?.hasChildren && product?.min_sale_qty) || 0.5;
  return roundToHundredths(price * kilograms);
}

export function _getDisplayPrice(request: { product: Product; field: PriceField; currency: string }): string {
  const { product, field, currency } = request;
  // A price of which nobody can tell the half is none of half a kilogram.
  const price = _getDisplayPriceAsNumber(request) ?? (isSoldByWeight(product) ? '' : writtenForPeople(product?.[field]));
  return price === '' ? '' : formatPriceWithCurrency({ price, currency });
}

function getDiscountPercentage(prices: { price?: Amount | null; final_price?: Amount | null }): number {
  const [price, finalPrice] = [asExactNumber(prices.price), asExactNumber(prices.final_price)];
  if (price === undefined || finalPrice === undefined) return 0;
  // Whole thousandths, the smallest coin: 100.1 less 20 % must not read as 19 %.
  const full = Math.round(price * 1000);
  const saved = full - Math.round(finalPrice * 1000);
  return saved > 0 ? Math.floor((saved * 100) / full) : 0;
}

function getQuantityInfoBy500g(price: Amount | null | undefined, currency: string): string {
  const perKilogram = asExactNumber(price);
  return perKilogram ? `${currency}${roundToHundredths(perKilogram / 2)} /${HALF_KILO}` : '';
}

// Names

function getVernacularName({ product, language }: { product: Product; language?: string | null }): string {
  const name = language && (product as Record<string, unknown> | null | undefined)?.[`name_${language}`];
  return typeof name === 'string' ? name.trim() : '';
}

function getSecondaryLabel({ product, language }: { product: Product; language?: string | null }): string {
  const names = [toStringSafe(product?.name_alias).trim(), getVernacularName({ product, language })];
  return names.filter(Boolean).join(' / ');
}

/** With an alias beside it, the full name is clearer than the short one. */
function getCardName(product: Product): string {
  return toStringSafe(product?.name_alias ? product.name : product?.short_name || product?.name);
}

/** The name without its cut. */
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

// Kinds

function canShowOnHomePage(product: Product): boolean {
  if (!product) return false;
  return product.child_products?.length ? Boolean(product.visible_on_homepage) : true;
}

/** Products of the sister market carry its mark in their key. */
const isClmUrlKey = (urlKey: string | null | undefined): boolean => toStringSafe(urlKey).includes('clm');

/** The display rules of products: every card, list and cart line shows the same texts. */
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
