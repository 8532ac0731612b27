/*
 * Answers the app's requests for product lists, category checks, search, recommendations and
 * cooking instructions. The product handlers read the query, build a store context with
 * `storeContextOf()`, select from the shared `products` array and format the results with
 * `productRecord()`. Filtering and ranking come before paging, so `from` and `size` count results
 * rather than catalogue entries. The session is only read here, for the country, the sold-out
 * products and the device location.
 */
import { dailyCategories } from './categories';
import { customerOf } from './customer-record';
import { categoryData, dailyCategoryData, catalogueCategoryOf } from './data/categories';
import { popularSearches } from './data/home-page';
import { priceIn } from './money';
import { InvalidRequest, formOf, queryOf, ErrorResponse } from './requests';
import { originOf, sessionOf, type ShopApp, type ShopContext } from './session';
import { storesWithStock, countryOfStores, productById, products, productRecord, type StoreContext, type Product } from './products';
import type { CountryCode } from './world/places';

/**
 * The handlers accept these names but read none of them. Stock and prices depend on `store_id` and
 * the session instead.
 */
const LOCATION_PARAMS = ['pincode', 'locality', 'subcity', 'incl_tax', 'dedup'] as const;
/**
 * `as const` keeps the literal names, from which `findProducts()` derives the type of its query.
 */
const LIST_PARAMS = [
  'cat_id',
  'prods',
  'url_keys',
  'price_range',
  'vohp',
  'utok',
  'oos',
  'desc',
  'size',
  'from',
  ...LOCATION_PARAMS,
] as const;
/** The category with the products of Corlane Market, a sister company. */
const MARKET_CATEGORY = '98';
const MAX_RECOMMENDATIONS = 12;

/**
 * Dropping empty parts matters because `''.split(',')` returns `['']`. An empty parameter must
 * give an empty list, which the callers treat as "no filter".
 */
const splitList = (text: string) => text.split(',').filter(Boolean);

/**
 * Both ends of the range are inclusive, and an empty range accepts everything. The sale price
 * counts if there is one. "100,200" accepts 100 and 200, while "100" alone has no upper limit.
 */
function isInPriceRange(product: Product, range: string, country: CountryCode): boolean {
  if (!range) return true;
  const [from = '0', to = 'inf'] = range.split(',');
  const price = priceIn(country, product.salePrice ?? product.price);
  return price >= Number(from) && (to === 'inf' || price <= Number(to));
}

/**
 * The requested stores determine the country, and the session's country is only the fallback. The
 * price filter in `productList()` uses this country too.
 */
function storeContextOf(c: ShopContext, stores: string[]): StoreContext {
  const { country, soldOut } = sessionOf(c);
  return { country: countryOfStores(stores) ?? country, stores, origin: originOf(c), soldOut: soldOut.products };
}

const isInStock = (product: Product, { stores, soldOut }: StoreContext) => storesWithStock(product, stores, soldOut).length > 0;

/** True if the app has sent the device location. Otherwise, the category of Corlane Market is empty. */
const isMarketOpen = (c: ShopContext) => sessionOf(c).deviceLocation !== undefined;

/** Finds the products that a request selects by ID, URL key or category. */
function findProducts(c: ShopContext, query: Record<(typeof LIST_PARAMS)[number], string>, isDaily: boolean): Product[] {
  // IDs take precedence over URL keys, and both over a category listing. Lookups by ID or key skip
  // the rules for listings below, so they can also return virtual products, cuts and products of
  // the other catalogue, whatever `isDaily` is.
  const ids = splitList(query.prods);
  const urlKeys = splitList(query.url_keys);
  const categories = splitList(query.cat_id).map(catalogueCategoryOf);
  // For lookups, the other parameters narrow the result: with `prods` and `cat_id`, a product must
  // match both. Categories are compared as strings because `category` is a number in the product
  // data.
  const matches = (product: Product) =>
    (!urlKeys.length || urlKeys.includes(product.urlKey)) && (!categories.length || categories.includes(String(product.category)));
  // The result keeps the order of the request. Unknown IDs become empty lists, which `flatMap()`
  // removes.
  if (ids.length) return ids.flatMap((id) => productById(id) ?? []).filter(matches);
  if (urlKeys.length) return urlKeys.flatMap((key) => products.find((product) => product.urlKey === key) ?? []).filter(matches);

  // A product with cuts and the cuts themselves never appear together. With `vohp` at "0", the
  // list has the cuts; otherwise, it has the product that they belong to. Products without cuts
  // are in both lists.
  const listed = products.filter(
    (product) => !product.virtual && product.isDaily === isDaily && (query.vohp === '0' ? !product.cuts : !product.cut),
  );
  // Without a category, market products stay out, even if the device location is known.
  if (!categories.length) return listed.filter((product) => !product.market);
  return listed.filter(
    ({ category }) => categories.includes(String(category)) && (String(category) !== MARKET_CATEGORY || isMarketOpen(c)),
  );
}

function productList(c: ShopContext, isDaily: boolean) {
  const query = queryOf(c, ['store_id'], LIST_PARAMS);
  // An empty `from` starts at the first product, and an empty `size` means no limit. Text such as
  // "abc" becomes `NaN`, which the integer check rejects.
  const from = Number(query.from || 0);
  const size = Number(query.size || Number.MAX_SAFE_INTEGER);
  if (!Number.isInteger(from) || !Number.isInteger(size))
    throw new InvalidRequest(`invalid page: from "${query.from}", size "${query.size}"`);
  const storeContext = storeContextOf(c, splitList(query.store_id));
  // Virtual products skip the stock check, and an `oos` of "1" skips it for all products. These
  // filters must run before `slice()`, or else pages would have gaps.
  const found = findProducts(c, query, isDaily)
    .filter((product) => isInPriceRange(product, query.price_range, storeContext.country))
    .filter((product) => product.virtual || query.oos === '1' || isInStock(product, storeContext));
  return c.json({ data: found.slice(from, from + size).map((product) => productRecord(product, storeContext)) });
}

/** Returns for each category in the request whether the given stores have any of its products. */
function hasProducts(c: ShopContext) {
  const { store_id, payload } = queryOf(c, ['store_id', 'payload']);
  let filters: Record<string, { cat_id?: unknown[] }>;
  try {
    // Both calls can throw: `decodeURIComponent()` on a malformed escape sequence, `JSON.parse()`
    // on invalid JSON. Either way, the request is reported as invalid.
    filters = JSON.parse(decodeURIComponent(payload));
  } catch {
    throw new InvalidRequest(`payload is not encoded JSON: ${payload}`);
  }
  const storeContext = storeContextOf(c, splitList(store_id));
  // The response has the same keys as the payload. An entry without `cat_id` gets false, because
  // no product is in an empty list of categories.
  const data = Object.entries(filters).map(([id, { cat_id = [] }]) => {
    const categories = cat_id.map((each) => catalogueCategoryOf(String(each)));
    return [
      id,
      products.some((product) => !product.cut && categories.includes(String(product.category)) && isInStock(product, storeContext)),
    ];
  });
  return c.json({ data: Object.fromEntries(data) });
}

/**
 * Takes the ID of a subcategory, but returns the name of the main category around it. Regular
 * categories are searched before the daily ones. An unknown ID gives an empty string, which adds
 * nothing to the search text.
 */
function categoryName(id: string): string {
  const category = categoryData.find(({ subcategories }) => subcategories.some((each) => String(each.id) === id));
  return category?.label ?? dailyCategoryData.find(({ subcategories }) => subcategories.some((each) => String(each.id) === id))?.name ?? '';
}

/** Returns the text that a search looks through, in lower case: the names, the tags and the category of a product. */
const searchTextOf = ({ name, alias = '', hindi = '', tags = '', category }: Product) =>
  `${name} ${alias} ${hindi} ${tags} ${categoryName(String(category))}`.toLowerCase();

/** Returns whether two words differ by at most one letter. Always returns false if `word` has fewer than four letters. */
function isSimilar(word: string, other: string): boolean {
  // `start` ends at the first difference. The three comparisons then allow a replaced, a missing
  // or an extra letter in `word`. For "chiken" and "chicken", `start` is 3, and the second
  // comparison finds "ken" on both sides. The length check in the loop is what stops it for equal
  // words.
  if (Math.abs(word.length - other.length) > 1 || word.length < 4) return false;
  let start = 0;
  while (start < word.length && word[start] === other[start]) start += 1;
  return (
    word.slice(start + 1) === other.slice(start + 1) ||
    word.slice(start) === other.slice(start + 1) ||
    word.slice(start + 1) === other.slice(start)
  );
}

/**
 * Removes a single "s", so "prawns" becomes "prawn". The exact search looks for parts of words, so
 * the shortened form still finds the plural.
 */
const withoutPlural = (word: string) => word.replace(/s$/, '');

/**
 * Returns search results, best match first. If nothing matches exactly and no word is short, tolerates one wrong letter in
 * each word.
 */
function searchProducts(text: string, withDaily: boolean): Product[] {
  const words = text
    .toLowerCase()
    .split(/[\s,]+/)
    .filter(Boolean)
    .map((word) => (word.length > 3 ? withoutPlural(word) : word));
  // An empty search text gives no words, so `every()` is true and all of these products match.
  const searchable = products.filter((product) => !product.virtual && !product.cut && !product.market && (withDaily || !product.isDaily));
  const exact = searchable.filter((product) => words.every((word) => searchTextOf(product).includes(word)));
  // `\W` also splits at letters outside ASCII, so only words in Latin letters can match
  // approximately.
  const hasSimilarWord = (product: Product, word: string) =>
    searchTextOf(product)
      .split(/\W+/)
      .some((other) => isSimilar(word, withoutPlural(other)));
  // The length limit of `isSimilar()` applies after the plural is removed: "eggs" becomes "egg",
  // which has three letters and needs an exact match.
  const found = exact.length ? exact : searchable.filter((product) => words.every((word) => hasSimilarWord(product, word)));
  // Ranks by the first search word only: 0 if the name starts with it, 1 if it is further inside,
  // 2 if the match is elsewhere, such as in the tags.
  const rank = ({ name }: Product) => {
    const index = name.toLowerCase().indexOf(words[0] ?? '');
    return index < 0 ? 2 : Math.min(index, 1);
  };
  // Sorting in place is fine because `filter()` has made a new array. Products of equal rank keep
  // their catalogue order.
  return found.sort((a, b) => rank(a) - rank(b));
}

export function catalogueRoutes(app: ShopApp) {
  app.get('/api/catalog/v2/products', (c) => productList(c, false));
  app.get('/api/catalog/v2/klvd/products', (c) => productList(c, true));
  app.get('/api/catalog/v2/hasProducts', hasProducts);
  app.get('/api/catalog/v2//hasProducts', hasProducts);

  app.get('/api/catalog/v2/klvd/v2/categories', (c) => {
    queryOf(c, ['store_id']);
    return c.json({ data: dailyCategories(originOf(c)) });
  });

  app.get('/catalog/recommendations', (c) => {
    const query = queryOf(c, ['store_id'], ['url_keys', 'prods', 'is_klvd', ...LOCATION_PARAMS]);
    // If the product is unknown, the result is empty: `isDaily` is a boolean, so it never equals
    // the `undefined` of a missing product.
    const product = query.prods ? productById(query.prods) : products.find(({ urlKey }) => urlKey === query.url_keys);
    const storeContext = storeContextOf(c, splitList(query.store_id));
    const others = products.filter(
      (each) => !each.cut && !each.virtual && each.id !== product?.id && each.isDaily === product?.isDaily && isInStock(each, storeContext),
    );
    // Categories with similar IDs contain similar products.
    const categoryDistance = ({ category }: Product) => Math.abs(category - (product?.category ?? 0));
    const recommended = others.sort((a, b) => categoryDistance(a) - categoryDistance(b)).slice(0, MAX_RECOMMENDATIONS);
    return c.json({ data: recommended.map((each) => productRecord(each, storeContext)) });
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
    const query = queryOf(c, ['q', 'store_id'], ['from', 'size', 'min_match', 'express_store_id', 'klvd', ...LOCATION_PARAMS]);
    const from = Number(query.from || 0);
    // Unlike the product lists, search results include products that are out of stock.
    const page = searchProducts(query.q, query.klvd === '1').slice(from, from + Number(query.size || 30));
    const storeContext = storeContextOf(c, [...splitList(query.store_id), ...splitList(query.express_store_id)]);
    return c.json({ data: page.map((product) => productRecord(product, storeContext)) });
  });

  // These routes return only IDs. `total` counts the matches before paging, so it can exceed the
  // number of hits.
  for (const path of ['/api/search/:store/products', '/api/searchV2/:store/products'] as const) {
    app.get(path, (c) => {
      const query = queryOf(c, ['q', 'from', 'size'], ['min_match', 'express_store_id', 'klvd', ...LOCATION_PARAMS]);
      const found = searchProducts(query.q, query.klvd === '1');
      const from = Number(query.from);
      const hits = found.slice(from, from + Number(query.size)).map(({ id }) => ({ _id: id }));
      return c.json({ result: { hits: { total: { value: found.length }, hits } } });
    });
  }

  app.post('/outofstocksubscription', async (c) => {
    const { product: id } = await formOf(c, ['product']);
    customerOf(c);
    if (!productById(id)) throw new ErrorResponse('This product is no longer available');
    return c.json({ status: 'success', message: "We'll notify you once the product is available" });
  });

  // Cuts are left out, so that instructions aren't repeated for them. The title uses the part of
  // the name before " - ".
  app.get('/xmlconnect/product/cooking', (c) => {
    queryOf(c, ['store_id']);
    return c.json(
      products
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
