import { plans } from './data/plans';
import { productData, type CutData, type ProductData } from './data/products';
import { productAddress } from './pictures/addresses';
import { countries, type CountryCode } from './world/places';

/** Everything that has a product ID: a product, one of its cuts, or a membership plan. */
export type Item = ProductData & { urlKey: string; cut?: true; virtual?: true; daily: boolean };

const keyOf = (name: string) =>
  name
    .toLowerCase()
    .replaceAll(/[^a-z0-9]+/g, '-')
    .replaceAll(/^-|-$/g, '');

function itemOf(product: ProductData): Item {
  const daily = product.id.startsWith('klvd-');
  const shop = daily ? 'klvd-' : product.market ? 'clm-' : '';
  return { ...product, urlKey: `${shop}${keyOf(product.name)}`, daily };
}

function cutOf(product: ProductData, cut: CutData): Item {
  const { cuts: _cuts, now: _now, member: _member, ...shared } = product;
  return { ...itemOf({ ...shared, ...cut, name: `${product.name} - ${cut.name}` }), cut: true };
}

const planItem = ({ id, name, price, mrp }: (typeof plans)[number]): Item => ({
  id,
  name,
  urlKey: `orvane-${keyOf(name)}`,
  category: 0,
  picture: '',
  price: mrp,
  now: price,
  pack: name,
  virtual: true,
  daily: false,
});

export const items: Item[] = [
  ...productData.flatMap((product) => [itemOf(product), ...(product.cuts ?? []).map((cut) => cutOf(product, cut))]),
  ...plans.map(planItem),
];
const byId = new Map(items.map((item) => [item.id, item]));
export const itemById = (id: string): Item | undefined => byId.get(id);

const storesOf = (kinds: ('standard' | 'express' | 'miniFactory')[]) =>
  new Set(countries.flatMap(({ cities }) => cities.flatMap(({ stores }) => kinds.map((kind) => stores[kind] ?? ''))));
/** The mini factories that replace the main store of their city, and have the same products. */
const standIns = countries.flatMap(({ cities }) =>
  cities.flatMap((city) => (city.miniFactoryStandsIn ? (city.stores.miniFactory ?? []) : [])),
);
const mainStores = new Set([...storesOf(['standard']), ...standIns]);
const expressStores = storesOf(['express']);
const quickStores = new Set([...expressStores, ...storesOf(['miniFactory'])]);

function isAt(item: Item, store: string): boolean {
  if (item.stock === 'none') return false;
  if (mainStores.has(store)) return item.stock !== 'quick';
  if (item.stock === 'cut' && expressStores.has(store)) return false;
  return quickStores.has(store) && item.stock !== 'main' && !item.daily && !item.market;
}

/** Returns which of these stores have a product. A product with cuts is available as long as one of the cuts is. */
export function availableAt(item: Item, stores: string[], soldOut: string[] = []): string[] {
  const sold = (item.cuts ? item.cuts.flatMap(({ id }) => itemById(id) ?? []) : [item]).filter(({ id }) => !soldOut.includes(id));
  return stores.filter((store) => store && sold.some((each) => isAt(each, store)));
}

/** Returns the country of the stores. It determines the currency, even if the session is in another country. */
export const countryOfStores = (stores: string[]): CountryCode | undefined =>
  countries.find(({ cities }) => cities.some((city) => Object.values(city.stores).some((id) => stores.includes(id))))?.code;

/** Exchange rates, and the steps to which prices are rounded. Half a kilogram still has a price with at most two decimals. */
const money: Record<CountryCode, { perRupee: number; step: number }> = {
  IN: { perRupee: 1, step: 1 },
  AE: { perRupee: 1 / 18, step: 0.5 },
  OM: { perRupee: 1 / 180, step: 0.1 },
};

export function priceIn(country: CountryCode, rupees: number): string {
  const { perRupee, step } = money[country];
  return (Math.max(1, Math.round((rupees * perRupee) / step)) * step).toFixed(2);
}

/**
 * What a list of products depends on: the stores, their country (for the currency), the origin of the image URLs, and the
 * sold-out products.
 */
export type StoreContext = { country: CountryCode; stores: string[]; origin: string; soldOut: string[] };

/** Members pay the normal price, and get the difference back as store credit. */
function memberPrice(item: Item, country: CountryCode) {
  const [final, member] = [item.now ?? item.price, item.member ?? 0].map((rupees) => Number(priceIn(country, rupees)));
  if (!item.member || final === undefined || member === undefined || member >= final) return {};
  return { vip_price: member.toFixed(2), vip_price_cashback: (final - member).toFixed(2) };
}

/** Returns a product in the format of the catalogue API. */
export function productRecord(item: Item, { country, stores, origin, soldOut }: StoreContext) {
  const price = (rupees: number) => priceIn(country, rupees);
  const byWeight = !item.pack;
  const available = availableAt(item, stores, soldOut);
  return {
    entity_id: item.id,
    type_id: item.virtual ? 'virtual' : byWeight && !item.cuts ? 'configurable' : 'simple',
    name: item.name,
    short_name: item.name,
    name_alias: item.alias ?? '',
    ...(item.hindi && { name_hindi: item.hindi }),
    subtitle: item.tags ?? '',
    url_key: item.urlKey,
    medium_image: productAddress(origin, item.id),
    product_images: [productAddress(origin, item.id)],
    price: price(item.price),
    final_price: price(item.now ?? item.price),
    ...memberPrice(item, country),
    sell_by: byWeight ? 'kg' : 'pack',
    min_sale_qty: byWeight ? '0.5' : '1',
    qty_increments: byWeight ? '0.5' : '1',
    ...(item.gross && { weight_ratio: String(item.gross) }),
    size: item.pack ?? '',
    availabilities: item.virtual ? stores : available,
    child_products: item.cuts?.map(({ id }) => id) ?? [],
    ...(item.cuts && {
      available_children: item.cuts.map(({ id }) => id).filter((id) => availableAt(itemById(id) ?? item, stores, soldOut).length > 0),
    }),
    category_id: item.category ? [String(item.category)] : [],
    ...(!item.cut && { visible_on_homepage: 1 }),
    ...(byWeight && { price_sync: 1 }),
    ...(item.daily && { is_klvd: 1 }),
    combo: item.combo ? 1 : 0,
    ...(item.combo && { combo_items: item.combo }),
    non_veg: item.veg || item.virtual ? 0 : 1,
    ...(item.isNew && { is_new: true }),
    extra_discount: item.extra ? Number(price(item.extra)) : 0,
    spice_level: item.spice ?? 0,
    price_includes_tax: 1,
    short_description: item.about ? `<p>${item.about}</p>` : '',
    cooking_instruction: item.cooking ? `<p>${item.cooking}</p>` : '',
    category_type: item.daily ? 'Daily essentials' : 'Fresh',
  };
}
