import { dailyCategories } from './categories';
import { categoryData, dailyCategoryData, sourceOf } from './data/categories';
import { popularSearches } from './data/home-page';
import { InvalidRequest, formOf, queryOf, ErrorResponse } from './requests';
import { originOf, sessionOf, type ShopApp, type ShopContext } from './session';
import { availableAt, countryOfStores, itemById, items, priceIn, productRecord, type StoreContext, type Item } from './shelf';
import type { CountryCode } from './world/places';

const PLACE = ['pincode', 'locality', 'subcity', 'incl_tax', 'dedup'] as const;
const LIST = ['cat_id', 'prods', 'url_keys', 'price_range', 'vohp', 'utok', 'oos', 'desc', 'size', 'from', ...PLACE] as const;
const MARKET_CATEGORY = '98';

const listed = (text: string) => text.split(',').filter(Boolean);

function inPriceRange(item: Item, range: string, country: CountryCode): boolean {
  if (!range) return true;
  const [from = '0', to = 'inf'] = range.split(',');
  const price = Number(priceIn(country, item.now ?? item.price));
  return price >= Number(from) && (to === 'inf' || price <= Number(to));
}

function storeContextOf(c: ShopContext, stores: string[]): StoreContext {
  const { country, soldOut } = sessionOf(c);
  return { country: countryOfStores(stores) ?? country, stores, origin: originOf(c), soldOut: soldOut.goods };
}

const isInStock = (item: Item, { stores, soldOut }: StoreContext) => availableAt(item, stores, soldOut).length > 0;

/** True if the app has sent the device location. Otherwise, the category of the sister market is empty. */
const marketIsOpen = (c: ShopContext) => sessionOf(c).position !== undefined;

function chosen(c: ShopContext, asked: Record<(typeof LIST)[number], string>, daily: boolean): Item[] {
  const ids = listed(asked.prods);
  const keys = listed(asked.url_keys);
  const categories = listed(asked.cat_id).map(sourceOf);
  const isWanted = (item: Item) =>
    (!keys.length || keys.includes(item.urlKey)) && (!categories.length || categories.includes(String(item.category)));
  if (ids.length) return ids.flatMap((id) => itemById(id) ?? []).filter(isWanted);
  if (keys.length) return keys.flatMap((key) => items.find((item) => item.urlKey === key) ?? []).filter(isWanted);
  const shelf = items.filter((item) => !item.virtual && item.daily === daily && (asked.vohp === '0' ? !item.cuts : !item.cut));
  if (!categories.length) return shelf.filter((item) => !item.market);
  return shelf.filter(({ category }) => categories.includes(String(category)) && (String(category) !== MARKET_CATEGORY || marketIsOpen(c)));
}

function products(c: ShopContext, daily: boolean) {
  const asked = queryOf(c, ['store_id'], LIST);
  const stores = listed(asked.store_id);
  const from = Number(asked.from || 0);
  const size = Number(asked.size || Number.MAX_SAFE_INTEGER);
  if (!Number.isInteger(from) || !Number.isInteger(size)) throw new InvalidRequest(`no page: from "${asked.from}", size "${asked.size}"`);
  const storeContext = storeContextOf(c, stores);
  const found = chosen(c, asked, daily)
    .filter((item) => inPriceRange(item, asked.price_range, storeContext.country))
    .filter((item) => item.virtual || asked.oos === '1' || isInStock(item, storeContext));
  const page = found.slice(from, from + size);
  return c.json({ data: page.map((item) => productRecord(item, storeContext)) });
}

function hasProducts(c: ShopContext) {
  const { store_id, payload } = queryOf(c, ['store_id', 'payload']);
  let asked: Record<string, { cat_id?: unknown[] }>;
  try {
    asked = JSON.parse(decodeURIComponent(payload));
  } catch {
    throw new InvalidRequest(`payload is no encoded JSON: ${payload}`);
  }
  const storeContext = storeContextOf(c, listed(store_id));
  const answer = Object.entries(asked).map(([id, { cat_id = [] }]) => {
    const categories = cat_id.map((each) => sourceOf(String(each)));
    const isFull = items.some((item) => !item.cut && categories.includes(String(item.category)) && isInStock(item, storeContext));
    return [id, isFull];
  });
  return c.json({ data: Object.fromEntries(answer) });
}

function shownIn(id: string): string {
  const category = categoryData.find(({ parts }) => parts.some((part) => String(part.id) === id));
  return category?.label ?? dailyCategoryData.find(({ parts }) => parts.some((part) => String(part.id) === id))?.name ?? '';
}

/** Returns the text that a search looks through, in lower case: the names, the tags and the category of a product. */
const namesOf = ({ name, alias = '', hindi = '', tags = '', category }: Item) =>
  `${name} ${alias} ${hindi} ${tags} ${shownIn(String(category))}`.toLowerCase();

const isNear = (one: string, other: string) => {
  if (Math.abs(one.length - other.length) > 1 || one.length < 4) return false;
  let start = 0;
  while (start < one.length && one[start] === other[start]) start += 1;
  const rests = [
    one.slice(start + 1) === other.slice(start + 1),
    one.slice(start) === other.slice(start + 1),
    one.slice(start + 1) === other.slice(start),
  ];
  return rests.some(Boolean);
};

/** Returns search results, best match first. If nothing matches exactly, tolerates one wrong, missing or extra letter in each word. */
function ranked(text: string, withDaily: boolean): Item[] {
  const words = text
    .toLowerCase()
    .split(/[\s,]+/)
    .filter(Boolean)
    .map((word) => (word.length > 3 ? word.replace(/s$/, '') : word));
  const shelf = items.filter((item) => !item.virtual && !item.cut && !item.market && (withDaily || !item.daily));
  const exact = shelf.filter((item) => words.every((word) => namesOf(item).includes(word)));
  const found = exact.length
    ? exact
    : shelf.filter((item) =>
        words.every((word) =>
          namesOf(item)
            .split(/\W+/)
            .some((name) => isNear(word, name.replace(/s$/, ''))),
        ),
      );
  const rank = ({ name }: Item) => {
    const place = name.toLowerCase().indexOf(words[0] ?? '');
    return place < 0 ? 2 : Math.min(place, 1);
  };
  return found.sort((one, other) => rank(one) - rank(other));
}

export function catalogueRoutes(app: ShopApp) {
  app.get('/api/catalog/v2/products', (c) => products(c, false));
  app.get('/api/catalog/v2/klvd/products', (c) => products(c, true));
  app.get('/api/catalog/v2/hasProducts', hasProducts);
  app.get('/api/catalog/v2//hasProducts', hasProducts);

  app.get('/api/catalog/v2/klvd/v2/categories', (c) => {
    queryOf(c, ['store_id']);
    return c.json({ data: dailyCategories(originOf(c)) });
  });

  app.get('/catalog/recommendations', (c) => {
    const asked = queryOf(c, ['store_id'], ['url_keys', 'prods', 'is_klvd', ...PLACE]);
    const item = asked.prods ? itemById(asked.prods) : items.find(({ urlKey }) => urlKey === asked.url_keys);
    const stores = listed(asked.store_id);
    const storeContext = storeContextOf(c, stores);
    const alike = items.filter(
      (each) => !each.cut && !each.virtual && each.id !== item?.id && each.daily === item?.daily && isInStock(each, storeContext),
    );
    const near = alike.sort((a, b) => Math.abs(a.category - (item?.category ?? 0)) - Math.abs(b.category - (item?.category ?? 0)));
    return c.json({ data: near.slice(0, 12).map((each) => productRecord(each, storeContext)) });
  });

  app.get('/xmlconnect/search/popular', (c) => {
    queryOf(c, ['store_id']);
    return c.json({
      queries: popularSearches,
      categories: categoryData.map(({ id }) => id).slice(0, 4),
      display: ['queries', 'categories'],
    });
  });

  app.get('/api/search/v2/products', (c) => {
    const asked = queryOf(c, ['q', 'store_id'], ['from', 'size', 'min_match', 'express_store_id', 'klvd', ...PLACE]);
    const stores = [...listed(asked.store_id), ...listed(asked.express_store_id)];
    const from = Number(asked.from || 0);
    const page = ranked(asked.q, asked.klvd === '1').slice(from, from + Number(asked.size || 30));
    const storeContext = storeContextOf(c, stores);
    return c.json({ data: page.map((item) => productRecord(item, storeContext)) });
  });

  for (const path of ['/api/search/:store/products', '/api/searchV2/:store/products'] as const) {
    app.get(path, (c) => {
      const asked = queryOf(c, ['q', 'from', 'size'], ['min_match', 'express_store_id', 'klvd', ...PLACE]);
      const found = ranked(asked.q, asked.klvd === '1');
      const from = Number(asked.from);
      const hits = found.slice(from, from + Number(asked.size)).map(({ id }) => ({ _id: id }));
      return c.json({ result: { hits: { total: { value: found.length }, hits } } });
    });
  }

  app.post('/outofstocksubscription', async (c) => {
    const { product } = await formOf(c, ['product']);
    const { customer } = sessionOf(c).shopper;
    if (!customer) throw new ErrorResponse('Please login to continue', { logged_in: '0' });
    if (!itemById(product)) throw new ErrorResponse('This product is no longer available');
    return c.json({ status: 'success', message: "We'll notify you once the product is available" });
  });

  app.get('/xmlconnect/product/cooking', (c) => {
    queryOf(c, ['store_id']);
    return c.json(
      items
        .filter(({ cooking, cut }) => cooking && !cut)
        .map(({ id, name, cooking, video }) => ({
          product_id: id,
          title: `How to cook ${name.split(' - ')[0]}`,
          description: cooking,
          ...(video && { video_link: video }),
        })),
    );
  });
}
