/** @jest-environment node */
import { app } from './app';
import { ASHA, init, signIn, testClient } from './test-client';

/**
 * Each entry pairs the label in the test title with the location passed to `init`. India passes an
 * empty object, so `init` gets no location fields there.
 */
const PLACES = [
  ['India', {}],
  ['the UAE', { country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' }],
  ['Oman', { country: 'OM', city: 'Oman', subcity: 'Muscat', pincode: '999998', locality: 'Qurum' }],
] as const;

/** Returns all objects in a response, at any depth. */
function recordsIn(value: unknown): Record<string, unknown>[] {
  // `typeof null` is "object", so null needs its own check before `Object.values`. Primitives end
  // the recursion.
  if (typeof value !== 'object' || value === null) return [];
  const inner = Object.values(value).flatMap(recordsIn);
  // An array adds only the objects inside it, while an object adds itself before its nested ones.
  // For example, `{ a: [{ b: 1 }] }` gives two records: the outer object and `{ b: 1 }`.
  return Array.isArray(value) ? inner : [value as Record<string, unknown>, ...inner];
}

/**
 * The `target_state` values that a banner may have. A banner with another state fails the test
 * until the state is added here.
 */
const ROUTES = ['app.prediction', 'app.vip', 'app.referral', 'app.products', 'app.groceries', 'app.certificates'];

it.each(PLACES)('the images and link targets of banners exist (%s)', async (_, place) => {
  const client = testClient();
  const response = await init(client, place);
  // Banners are recognised by their shape, a string `img` and a string `name`, because they occur
  // at different depths of the response.
  const banners = recordsIn(response).filter(({ img, name }) => typeof img === 'string' && typeof name === 'string');
  // Without this minimum, the loop below would pass without checking anything if the filter found
  // no banners.
  expect(banners.length).toBeGreaterThan(20);
  expect(banners.some(({ name }) => name === 'daily-store')).toBe(Boolean(response.klv_daily_store_info));

  const query = { store_id: response.store_id, oos: 1 };
  const productCount = (filter: Record<string, unknown>) =>
    client.get('/api/catalog/v2/products', { ...query, ...filter }).then(({ data }) => data.length);
  // Without a daily store the list is empty, so a banner with a `target_category_klvd` fails in
  // such a place.
  const { data: daily } = response.klv_daily_store_info
    ? await client.get('/api/catalog/v2/klvd/v2/categories', { store_id: response.store_id })
    : { data: [] };
  for (const banner of banners) {
    // The label is part of each compared object only so that a failure message shows which banner
    // is wrong.
    const label = { banner: banner.name };
    expect({ ...label, status: (await app.request(String(banner.img))).status }).toMatchObject({ status: 200 });
    if (banner.url_key) expect({ ...label, count: await productCount({ url_keys: banner.url_key }) }).toMatchObject({ count: 1 });
    if (banner.product_id) expect({ ...label, count: await productCount({ prods: banner.product_id }) }).toMatchObject({ count: 1 });
    // The key is wrapped in an array because `toHaveProperty` would read a plain string with dots
    // as a path.
    if (banner.target_category) expect(response.category_map).toHaveProperty([String(banner.target_category)]);
    if (banner.special_product_key) expect(response).toHaveProperty([String(banner.special_product_key), 'products']);
    if (banner.target_state) expect(ROUTES).toContain(banner.target_state);
    if (banner.target_category_klvd) expect(daily.map(({ name }: { name: string }) => name)).toContain(banner.target_category_klvd);
    // The local app can only answer its own URLs, so YouTube links are left out.
    if (banner.target_url && !String(banner.target_url).includes('youtube'))
      expect((await app.request(String(banner.target_url))).headers.get('content-type')).toContain('text/html');
  }
});

it('widgets list only available products, and "View All" buttons have a link target', async () => {
  const client = testClient();
  const response = await init(client);
  expect(recordsIn(response).filter(({ unit, page, category, key }) => unit === 'product' && page && !category && !key)).toEqual([]);
  // Objects with the unit "product" contribute their `list`, all others their `products`. Objects
  // without these fields add nothing.
  const lists = recordsIn(response).flatMap(({ unit, list, products }) =>
    unit === 'product' ? (list ?? []) : (products ?? []),
  ) as string[];
  // The set removes duplicates, so the minimum below counts distinct products.
  const ids = [...new Set([...lists, ...response.deal_products])];
  const { data } = await client.get('/api/catalog/v2/products', { store_id: '1,21,31', prods: ids.join() });
  expect(ids.length).toBeGreaterThan(30);
  // Comparing the missing IDs with an empty list makes a failure print exactly the products that
  // weren't returned.
  expect(ids.filter((id) => !data.some((product: { entity_id: string }) => product.entity_id === id))).toEqual([]);
});

it.each(PLACES)('a combo costs less than its products separately (%s)', async (_, place) => {
  const client = testClient();
  const { store_id: store } = await init(client, place);
  const { data } = await client.get('/api/catalog/v2/products', { store_id: store, oos: 1, vohp: 0 });
  const products = data as { entity_id: string; final_price: string; combo_items?: string[] }[];
  // An ID that isn't in the catalog gives NaN, which carries over into `saved`.
  const priceOf = (id: string) => Number(products.find((product) => product.entity_id === id)?.final_price);
  // The saving is the sum of the part prices minus the combo price: parts for 300 and 250 in a
  // combo for 499 save 51.
  const combos = products.flatMap(({ entity_id: id, combo_items: parts }) =>
    parts ? [{ id, saved: parts.reduce((sum, part) => sum + priceOf(part), 0) - priceOf(id) }] : [],
  );
  expect(combos.length).toBeGreaterThan(3);
  // The negated comparison also catches NaN, which `saved <= 0` would miss. A combo with an
  // unknown part is therefore reported too.
  expect(combos.filter(({ saved }) => !(saved > 0))).toEqual([]);
});

it('returns a home screen popup only if the flag "shop_popup" selects one or the city has a promotion', async () => {
  const client = testClient();
  expect(await init(client)).not.toHaveProperty('special_info');
  await client.request('/shop/flags', { method: 'POST', headers: { 'content-type': 'application/json' }, body: '{"shop_popup":"update"}' });
  expect(await init(client)).toMatchObject({ special_info: { update: { play_store_update: 1 } } });
  // This check needs a client without the flag, because a flag takes precedence over the promotion
  // of the city.
  const mumbai = { city: 'Mumbai', pincode: '400050', locality: 'Bandra West' };
  expect(await init(testClient(), mumbai)).toMatchObject({ special_info: { promotion: { show_once: 1 } } });
});

const SEER_FISH = '1201';

// Besides plain words, the queries cover upper case with a second word, Hindi and a misspelling.
it.each([
  ['prawns', '1340'],
  ['PRAWN peeled', '1340'],
  ['mutton', '1501'],
  ['झींगा', '1340'],
  ['chiken', '1401'],
  ['egg', '1430'],
])('the search for "%s" finds the right product', async (q, id) => {
  const { data } = await testClient().get('/api/search/v2/products', { q, store_id: 1, from: 0, size: 30, min_match: 100 });
  const ids = data.map((product: { entity_id: string }) => product.entity_id);
  // Only the presence of the product counts, not its rank. The seer fish stands for an unrelated
  // result that none of these queries may return.
  expect(ids).toContain(id);
  expect(ids).not.toContain(SEER_FISH);
});

it('offers the right membership to each customer: to buy, to extend or to renew', async () => {
  const offerTo = async (mobile: string) => {
    const client = testClient();
    await signIn(client, mobile);
    const { subscription_plans: offer } = await init(client);
    return {
      active: offer.active_subscription?.product_id,
      canExtend: offer.can_extend_subscription,
      renewal: offer.resubscription_plan?.product_id,
    };
  };
  // `toEqual` ignores properties that are undefined, so the empty object means that none of the
  // three fields is set.
  expect(await offerTo(ASHA)).toEqual({});
  expect(await offerTo('9845012345')).toEqual({ active: '9001', canExtend: 1 });
  expect(await offerTo('9840011223')).toEqual({ renewal: '9001' });
});
