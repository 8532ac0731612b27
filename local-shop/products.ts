import { plans } from './data/plans';
import { productData, type CutData, type ProductData } from './data/products';
import { priceIn, type Price } from './money';
import { productImageUrl } from './pictures/image-urls';
import { countries, type CountryCode, type Stores } from './world/places';

/** Everything that has a product ID: a product, one of its cuts, or a membership plan. */
export type Product = ProductData & { urlKey: string; cut?: true; virtual?: true; isDaily: boolean };

const slugOf = (name: string) =>
  name
    .toLowerCase()
    .replaceAll(/[^a-z0-9]+/g, '-')
    .replaceAll(/^-|-$/g, '');

function toProduct(data: ProductData): Product {
  const isDaily = data.id.startsWith('klvd-');
  const prefix = isDaily ? 'klvd-' : data.market ? 'clm-' : '';
  return { ...data, urlKey: `${prefix}${slugOf(data.name)}`, isDaily };
}

function toCut(data: ProductData, cut: CutData): Product {
  const { cuts: _cuts, salePrice: _salePrice, memberPrice: _memberPrice, ...shared } = data;
  return { ...toProduct({ ...shared, ...cut, name: `${data.name} - ${cut.name}` }), cut: true };
}

const toPlan = ({ id, name, price, mrp }: (typeof plans)[number]): Product => ({
  id,
  name,
  urlKey: `orvane-${slugOf(name)}`,
  category: 0,
  photo: '',
  price: mrp,
  salePrice: price,
  pack: name,
  virtual: true,
  isDaily: false,
});

export const products: Product[] = [
  ...productData.flatMap((data) => [toProduct(data), ...(data.cuts ?? []).map((cut) => toCut(data, cut))]),
  ...plans.map(toPlan),
];
const byId = new Map(products.map((product) => [product.id, product]));
export const productById = (id: string): Product | undefined => byId.get(id);

const cities = countries.flatMap((country) => country.cities);
const storeIds = (type: keyof Stores) => cities.flatMap(({ stores }) => stores[type] ?? []);
/** The mini factories that replace the main store of their city, and have the same products. */
const replacingMiniFactories = cities.flatMap(({ miniFactoryAsFactory, stores }) =>
  miniFactoryAsFactory ? (stores.miniFactory ?? []) : [],
);
const mainStores = new Set([...storeIds('standard'), ...replacingMiniFactories]);
const expressStores = new Set(storeIds('express'));
const miniFactories = new Set(storeIds('miniFactory'));

function isSoldAt({ stock, isDaily, market }: Product, store: string): boolean {
  if (stock === 'sold-out') return false;
  if (mainStores.has(store)) return stock !== 'express-only';
  if (stock === 'main-only' || isDaily || market) return false;
  return miniFactories.has(store) || (expressStores.has(store) && stock !== 'not-express');
}

/** Returns which of these stores have a product. If the product has cuts, one available cut is enough. */
export function storesWithStock(product: Product, stores: string[], soldOut: string[] = []): string[] {
  const variants = product.cuts ? product.cuts.flatMap(({ id }) => productById(id) ?? []) : [product];
  const available = variants.filter(({ id }) => !soldOut.includes(id));
  return stores.filter((store) => store && available.some((variant) => isSoldAt(variant, store)));
}

/** Returns the country of the stores. Product lists use its currency, even if the session is in another country. */
export const countryOfStores = (stores: string[]): CountryCode | undefined =>
  countries.find((country) => country.cities.some((city) => Object.values(city.stores).some((id) => stores.includes(id))))?.code;

/**
 * What a list of products depends on: the stores, their country (for the currency), the origin of the image URLs, and the
 * sold-out products.
 */
export type StoreContext = { country: CountryCode; stores: string[]; origin: string; soldOut: string[] };

/** Returns the member price, if it is lower. Members pay the normal price, and get the difference back as store credit. */
function memberPriceRecord({ price, salePrice = price, memberPrice }: Product, country: CountryCode) {
  if (!memberPrice) return {};
  const finalPrice = priceIn(country, salePrice);
  const vipPrice = priceIn(country, memberPrice);
  return vipPrice < finalPrice ? { vip_price: vipPrice.toFixed(2), vip_price_cashback: (finalPrice - vipPrice).toFixed(2) } : {};
}

/** Returns a product in the format of the catalogue API. */
export function productRecord(product: Product, { country, stores, origin, soldOut }: StoreContext) {
  const price = (value: Price) => priceIn(country, value).toFixed(2);
  const isSoldByWeight = !product.pack;
  const available = storesWithStock(product, stores, soldOut);
  return {
    entity_id: product.id,
    type_id: product.virtual ? 'virtual' : isSoldByWeight && !product.cuts ? 'configurable' : 'simple',
    name: product.name,
    short_name: product.name,
    name_alias: product.alias ?? '',
    ...(product.hindi && { name_hindi: product.hindi }),
    subtitle: product.tags ?? '',
    url_key: product.urlKey,
    medium_image: productImageUrl(origin, product.id),
    product_images: [productImageUrl(origin, product.id)],
    price: price(product.price),
    final_price: price(product.salePrice ?? product.price),
    ...memberPriceRecord(product, country),
    sell_by: isSoldByWeight ? 'kg' : 'pack',
    min_sale_qty: isSoldByWeight ? '0.5' : '1',
    qty_increments: isSoldByWeight ? '0.5' : '1',
    ...(product.grossWeight && { weight_ratio: String(product.grossWeight) }),
    size: product.pack ?? '',
    availabilities: product.virtual ? stores : available,
    child_products: product.cuts?.map(({ id }) => id) ?? [],
    ...(product.cuts && {
      available_children: product.cuts
        .map(({ id }) => id)
        .filter((id) => storesWithStock(productById(id) ?? product, stores, soldOut).length > 0),
    }),
    category_id: product.category ? [String(product.category)] : [],
    ...(!product.cut && { visible_on_homepage: 1 }),
    ...(isSoldByWeight && { price_sync: 1 }),
    ...(product.isDaily && { is_klvd: 1 }),
    combo: product.combo ? 1 : 0,
    ...(product.combo && { combo_items: product.combo }),
    non_veg: product.veg || product.virtual ? 0 : 1,
    ...(product.isNew && { is_new: true }),
    extra_discount: product.extraDiscount ? priceIn(country, product.extraDiscount) : 0,
    spice_level: product.spiceLevel ?? 0,
    price_includes_tax: 1,
    short_description: product.description ? `<p>${product.description}</p>` : '',
    cooking_instruction: product.cooking ? `<p>${product.cooking}</p>` : '',
    category_type: product.isDaily ? 'Daily essentials' : 'Fresh',
  };
}
