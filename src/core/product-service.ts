import { AppStrings } from './app-strings';
import { canShowOffer } from './product-offers';
import type { CartItemModel } from './records/cart';
import type { ProductModel } from './records/product';
import type { Amount, Id } from './records/server-values';
import { toStringSafe } from './texts';

export const ProductType = {
  SIMPLE: 'simple',
  CONFIGURABLE: 'configurable',
  VIRTUAL: 'virtual',
} as const;

export const ProductSellBy = {
  GRAMS: 'g',
  KILO_GRAMS: 'kg',
  PACK: 'pack',
} as const;

/** Lines of orders and combos carry only some of the fields. */
type Product = Partial<ProductModel> | null | undefined;
type PriceField = 'price' | 'final_price' | 'subscriptionPrice' | 'subscriptionCashback' | 'subscriptionDiscount';

const NAME_SEPARATOR = ' - ';
const HALF_KILO = `500${ProductSellBy.GRAMS}`;

const roundToHundredths = (value: number): number => Number(value.toFixed(2));

function readNumber(value: unknown): number | null {
  const number = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : null;
}

// Prices

/** An amount with two decimals, or with none when it is whole. */
export function formatPrice(price: Amount | null | undefined): string {
  const amount = readNumber(price);
  return amount === null ? '' : roundToHundredths(amount).toFixed(2).replace(/\.00$/, '');
}

export function formatPriceWithCurrency({
  price,
  currency,
}: {
  price: Amount | null | undefined;
  currency: string;
}): string {
  return `${currency}${formatPrice(price)}`;
}

const isSoldByWeight = (product: Product): boolean => product?.sell_by === ProductSellBy.KILO_GRAMS;

/** What the shopper pays for the least that can be bought; goods sold by weight are priced per kilogram. */
export function _getDisplayPriceAsNumber({ product, field }: { product: Product; field: PriceField }): number | null {
  const price = readNumber(product?.[field]);
  if (price === null || !isSoldByWeight(product)) return price;
  const kilograms = (!product?.hasChildren && product?.min_sale_qty) || 0.5;
  return roundToHundredths(price * kilograms);
}

export function _getDisplayPrice(request: { product: Product; field: PriceField; currency: string }): string {
  const price = _getDisplayPriceAsNumber(request);
  return price === null ? '' : formatPriceWithCurrency({ price, currency: request.currency });
}

function getDiscountPercentage(prices: { price?: Amount | null; final_price?: Amount | null }): number {
  const [price, finalPrice] = [readNumber(prices.price), readNumber(prices.final_price)];
  if (price === null || finalPrice === null) return 0;
  // Whole thousandths, the smallest coin: 100.1 less 20 % must not read as 19 %.
  const full = Math.round(price * 1000);
  const saved = full - Math.round(finalPrice * 1000);
  return saved > 0 ? Math.floor((saved * 100) / full) : 0;
}

function getQuantityInfoBy500g(price: Amount | null | undefined, currency: string): string {
  const perKilogram = readNumber(price);
  return perKilogram ? `${currency}${roundToHundredths(perKilogram / 2)} /${HALF_KILO}` : '';
}

// Weights

export function formatWeight(grams: Amount | null | undefined): string {
  const exact = readNumber(grams);
  if (exact === null) return '';
  // Sums of kilograms carry noise: three times 0.1 kg is 299.99999999999994 g.
  const weight = roundToHundredths(exact);
  return weight >= 1000
    ? `${roundToHundredths(weight / 1000)}${ProductSellBy.KILO_GRAMS}`
    : `${weight}${ProductSellBy.GRAMS}`;
}

const formatKnownWeight = (grams: number | null): string => (grams ? formatWeight(grams) : '');

/** Only what is cleaned and cut weighs more before than after. */
const canShowGrossWeight = (product: Product): boolean =>
  isSoldByWeight(product) && product?.type_id === ProductType.CONFIGURABLE;

export function getNetWeightNumber(product: Product): number | null {
  return (isSoldByWeight(product) && product?.min_sale_qty && product.min_sale_qty * 1000) || null;
}

export function getGrossWeightNumber(product: Product): number | null {
  const net = canShowGrossWeight(product) && getNetWeightNumber(product);
  return (net && product?.weight_ratio && roundToHundredths(net * product.weight_ratio)) || null;
}

const getNetWeight = (product: Product): string => formatKnownWeight(getNetWeightNumber(product));
const getGrossWeight = (product: Product): string => formatKnownWeight(getGrossWeightNumber(product));

interface CartQuantity {
  product: Product;
  /** In kilograms for goods sold by weight. */
  itemQuantityInCart?: number;
}

function timesInCart({ product, itemQuantityInCart = 0 }: CartQuantity): number {
  return itemQuantityInCart / (product?.min_sale_qty || 1) || 1;
}

export function getNetWeightInCart(line: CartQuantity): string {
  return formatKnownWeight((getNetWeightNumber(line.product) ?? 0) * timesInCart(line));
}

export function getGrossWeightInCart(line: CartQuantity): string {
  return formatKnownWeight((getGrossWeightNumber(line.product) ?? 0) * timesInCart(line));
}

function getSimpleProductNetWeightInCart({ product, itemQuantityInCart = 1 }: CartQuantity): string {
  return isSoldByWeight(product) ? formatKnownWeight(itemQuantityInCart * 1000) : '';
}

// Quantities

function describeWeights(net: string, gross: string): string {
  if (!gross || gross === net) return net;
  return `${AppStrings.product.NET_WEIGHT} ${net} | ${AppStrings.product.GROSS_WEIGHT} ${gross}`;
}

/** The quantity line of a card. */
function getQuantityInfo(product: Product): string {
  if (!product) return '';
  if (product.combo) return product.size || AppStrings.product.COMBO_SHORT;
  if (!isSoldByWeight(product)) return product.size || `${product.min_sale_qty || 1} ${product.sell_by ?? ''}`.trim();
  const net = getNetWeight(product);
  return product.hasChildren || !net ? HALF_KILO : describeWeights(net, getGrossWeight(product));
}

/** The quantity line of a line in the cart. */
function getQuantityInfoInCart(line: CartQuantity): string {
  const { product, itemQuantityInCart } = line;
  if (!product) return '';
  if (product.combo) return product.size || AppStrings.product.COMBO_SHORT;
  if (!isSoldByWeight(product)) {
    const pieces = Math.round((product.min_sale_qty || 1) * (itemQuantityInCart || 1));
    return product.size || `${pieces} ${product.sell_by ?? ''}`.trim();
  }
  if (product.type_id === ProductType.SIMPLE) return getSimpleProductNetWeightInCart(line);
  return describeWeights(getNetWeightInCart(line), getGrossWeightInCart(line));
}

function getProductBuyQty(lines: readonly CartItemModel[] | null | undefined, productId: Id): number {
  return lines?.find((line) => line.entity_id === productId)?.buy_qty ?? 0;
}

function canShowSellByUnit(product: Product): boolean {
  return Boolean(product?.sell_by) && !product?.is_klvd && product?.sell_by !== ProductSellBy.PACK;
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
  getSellingDisplayPrice: (request: { product: Product; currency: string }) =>
    _getDisplayPrice({ ...request, field: 'final_price' }),
  getOriginalDisplayPrice: (request: { product: Product; currency: string }) =>
    _getDisplayPrice({ ...request, field: 'price' }),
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
  getSubscriptionPrice: ({ product }: { product: Product }) =>
    _getDisplayPriceAsNumber({ product, field: 'subscriptionPrice' }),
  getSubscriptionCashback: ({ product }: { product: Product }) =>
    _getDisplayPriceAsNumber({ product, field: 'subscriptionCashback' }),
  getSubscriptionDiscount: ({ product }: { product: Product }) =>
    _getDisplayPriceAsNumber({ product, field: 'subscriptionDiscount' }),
};
