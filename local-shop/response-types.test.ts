/** @jest-environment node */
import { ASHA, init, signIn, testClient } from './test-client';

/** Returns all fields of a response with their paths, including those in nested lists and objects. */
function fieldsOf(value: unknown, path = ''): [path: string, value: unknown][] {
  // The type of null is also "object", so it needs its own check to count as a plain value.
  if (typeof value !== 'object' || value === null) return [[path, value]];
  // List entries get their index as name: { a: { b: [5] } } gives the path "a.b.0" with the value
  // 5. Empty lists and objects give no entry.
  return Object.entries(value).flatMap(([name, part]) => fieldsOf(part, path ? `${path}.${name}` : name));
}

const text = expect.any(String);
/**
 * Accepts "349" and "349.00", but not an empty string, a minus sign or "1,299".
 */
const AMOUNT = /^\d+(\.\d+)?$/;
const PLACES = {
  IN: {},
  AE: { country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' },
  OM: { country: 'OM', city: 'Oman', subcity: 'Muscat', pincode: '999998', locality: 'Qurum' },
};

/** The app checks most flags only for truthiness, so the string "0" would turn them on. */
it.each(Object.entries(PLACES))('the init response contains no flag as the string "0", "true" or "false" (%s)', async (_, place) => {
  const client = testClient();
  const response = await init(client, place);
  // Numbers and booleans are allowed, so only real strings count. The exception is the top-level
  // store ID alone; a nested one has a longer path and is still checked.
  const texts = fieldsOf(response).filter(
    ([path, value]) => ['0', 'true', 'false'].includes(String(value)) && typeof value === 'string' && path !== 'store_id',
  );
  // Comparing with an empty list makes a failure print the paths of the wrong fields.
  expect(texts).toEqual([]);
  expect(response).toMatchObject({ store_id: text, subscription_plans: { is_v2: true }, minifactory_as_factory: false, allow_cancel: 1 });
  // The ID of a category is a string, but the IDs of its subcategories are numbers.
  for (const category of Object.values(
    response.category_map as Record<string, { id: unknown; active: unknown; subcategories: { id: unknown }[] }>,
  )) {
    expect(category).toMatchObject({ id: text, active: 1 });
    for (const part of category.subcategories) expect(part.id).toEqual(expect.any(Number));
  }
  // The store ID is the number -1 or a string. A plain toContain compares by identity and would
  // ignore the matcher in the list.
  for (const store of [response.express_store_info, response.mini_factory_info]) expect([-1, text]).toContainEqual(store.store_id);
});

it.each(Object.entries(PLACES))('returns product IDs as strings, and prices as strings such as "349.00" (%s)', async (_, place) => {
  const client = testClient();
  const { store_id: store } = await init(client, place);
  const { data } = await client.get('/api/catalog/v2/products', { store_id: store, size: 200, oos: 1 });
  // Without this check, an empty list would pass the loop below without testing anything.
  expect(data.length).toBeGreaterThan(50);
  for (const product of data) {
    expect(product).toMatchObject({ entity_id: text, price: expect.stringMatching(AMOUNT), final_price: expect.stringMatching(AMOUNT) });
    // The comparison is strict, so "0" and false fail as well.
    expect([0, 1]).toContain(product.combo);
    expect([0, 1]).toContain(product.non_veg);
    // The field is either absent or true; false isn't accepted.
    expect([undefined, true]).toContain(product.is_new);
    expect(product.child_products.every((id: unknown) => typeof id === 'string')).toBe(true);
  }
  // Adds the first product that some store has and that has no cuts. The quantity is sent as a
  // number but must come back as a string.
  const { products } = await client.post('/xmlconnect/cart/add', {
    qty: 1,
    product: data.find(
      (each: { availabilities: string[]; child_products: string[] }) => each.availabilities.length && !each.child_products.length,
    ).entity_id,
    clear: 0,
  });
  // The added item is matched as a single object, whereas the address response below has a list.
  expect(products.item).toMatchObject({
    item_id: text,
    entity_id: text,
    store_id: text,
    qty: expect.stringMatching(AMOUNT),
    discount: expect.stringMatching(AMOUNT),
    subtotal: { '@attributes': { regular: expect.stringMatching(AMOUNT) } },
    express_only: expect.stringMatching(/^[01]$/),
  });
});

it('returns "logged_in" as the number 1, but the flag of the default address as the string "1"', async () => {
  const client = testClient();
  const { response } = await signIn(client, ASHA);
  // Both flags are on, but one is a number and the other a string, so neither can be replaced by a
  // check for truthiness.
  expect(response).toMatchObject({ logged_in: 1, id: text, token: text, utoken: text, sms_subscription_status: '1' });
  const { item } = await client.get('/xmlconnect/customer/address', { no_app_code: true, countryCode: 'IN' });
  expect(item[0]).toMatchObject({
    '@attributes': { default: '1' },
    entity_id: text,
    geo_lat: expect.stringMatching(AMOUNT),
    postcode: expect.stringMatching(/^\d{6}$/),
  });
  // This matcher accepts only strings, so a numeric balance fails too.
  const { storecredit } = await client.get('/xmlconnect/customer/getCreditInfo', { no_app_code: true });
  expect(storecredit.balance).toMatch(AMOUNT);
});
