/** @jest-environment node */
import { addressForm, ASHA, init, NEW_CUSTOMER, registrationForm, signIn, testClient } from './test-client';

const idsOf = ({ data }: { data: { entity_id: string }[] }) => data.map(({ entity_id }) => entity_id);

it.each([
  ['India', {}, { country: 'IN', city: 'Bengaluru', store_id: '1', currency: 'inr', express_store_info: { store_id: '21' } }],
  [
    'a locality too far away for immediate delivery',
    { city: 'Chennai', pincode: '600116', locality: 'Porur' },
    { store_id: '3', express_store_info: { store_id: -1 } },
  ],
  [
    'the UAE',
    { country: 'AE', city: 'UAE', subcity: 'Sharjah', pincode: '999999', locality: 'Al Nahda' },
    { city: 'UAE', currency: 'aed', express_store_info: { store_id: '26' } },
  ],
])('the init response for %s contains its stores and a future delivery slot', async (_, place, expected) => {
  const response = await init(testClient(), place);
  expect(response).toMatchObject({ ...expected, customer_info: { logged_in: 0 } });
  expect(new Date(response.standard_slot_info.cutoff).getTime()).toBeGreaterThan(Date.now());
});

it('the catalogue contains the products and membership plans that the init response refers to', async () => {
  const client = testClient();
  const response = await init(client);
  const { widget_config: widgets, category_map: categories, deal_products: deals } = response;
  const ids = [
    ...widgets.home.flatMap(({ list }: { list?: unknown[] }) => (list ?? []).filter((id) => typeof id === 'string')),
    ...Object.values(categories as Record<string, { products?: string[]; pinned_products?: string[] }>).flatMap((each) => [
      ...(each.products ?? []),
      ...(each.pinned_products ?? []),
    ]),
    ...deals,
    ...response.new_arrivals.products,
    ...response.flash_sale_products.products,
    ...response.subscription_plans.plans.map((plan: { product_id: string }) => plan.product_id),
  ];
  const found = idsOf(await client.get(`/api/catalog/v2/products?store_id=1&oos=1&dedup=true&prods=${ids.join(',')}`));
  expect(ids.filter((id) => !found.includes(id))).toEqual([]);
});

it('the extra discount of a product in Oman is not larger than its total discount', async () => {
  const { data } = await testClient().get('/api/catalog/v2/products?store_id=6,27&prods=1601&oos=1');
  const [chicken] = data;
  expect(chicken.extra_discount).toBeGreaterThan(0);
  expect(chicken.extra_discount).toBeLessThanOrEqual(chicken.price - chicken.final_price);
});

it('a category is returned in pages and without sold-out products', async () => {
  const client = testClient();
  const all = idsOf(await client.get('/api/catalog/v2/products?cat_id=41,42,43,44&store_id=1&size=50'));
  expect(all).not.toContain('1357');
  expect(idsOf(await client.get('/api/catalog/v2/products?cat_id=41,42,43,44&store_id=1&size=5&from=5'))).toEqual(all.slice(5, 10));
});

it('the search finds products by name and by local name', async () => {
  const client = testClient();
  const search = (q: string) => client.get(`/api/search/v2/products?q=${q}&store_id=1&from=0&size=30&min_match=100`).then(idsOf);
  expect(await search('prawns')).toContain('1340');
  expect(await search('mathi')).toEqual(['1216']);
});

it('returns KLV Daily categories, recommendations and the ingredients of a recipe', async () => {
  const client = testClient();
  const payload = encodeURIComponent(encodeURIComponent('{"4":{"cat_id":[41]},"0":{"cat_id":[1]}}'));
  expect(await client.get(`/api/catalog/v2/hasProducts?store_id=1&payload=${payload}`)).toEqual({ data: { 4: true, 0: false } });
  expect((await client.get('/api/catalog/v2/klvd/v2/categories?store_id=1')).data[0].sub_categories).not.toHaveLength(0);
  expect((await client.get('/catalog/recommendations?store_id=1&prods=1340')).data).not.toHaveLength(0);
  expect((await client.get('/xmlconnect/recipe/getRecipeById?id=31')).data.ingredient_ids).toContain('1340');
});

it('a product that is marked as sold out is unavailable in the catalogue, and the cart rejects it', async () => {
  const client = testClient();
  await client.request('/shop/sold-out', {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: '{"products":["1340","1202"]}',
  });
  const prawns = await client.get('/api/catalog/v2/products?store_id=1,21&prods=1340&oos=1');
  expect(prawns.data).toMatchObject([{ availabilities: [] }]);
  expect(idsOf(await client.get('/api/catalog/v2/products?store_id=1,21&cat_id=43'))).not.toContain('1340');
  expect((await client.get('/api/catalog/v2/products?store_id=1&prods=1201')).data).toMatchObject([{ available_children: ['1203'] }]);
  expect(await client.post('/xmlconnect/cart/add', { qty: 1, product: '1340', clear: 0 })).toMatchObject({ status: 'error' });
});

it('the cart of a guest is kept after sign-in and cleared on logout', async () => {
  const client = testClient();
  await init(client);
  const added = await client.post('/xmlconnect/cart/add', { qty: 1, product: '1340', clear: 0 });
  expect(added.products.item).toMatchObject({
    entity_id: '1340',
    qty: '1.0000',
    subtotal: { '@attributes': { regular: '420.00' } },
    discount: '71.00',
  });
  const { response } = await signIn(client, ASHA);
  expect(response).toMatchObject({ logged_in: 1, name: 'Asha Menon' });
  expect(await client.get('/xmlconnect/cart')).toEqual(added);

  const { item } = await client.get('/xmlconnect/customer/address?no_app_code=true&countryCode=IN&latlng=12.9352,77.6245');
  expect(item).toHaveLength(4);
  await client.post('/xmlconnect/customer/saveFavoriteProducts', { product_ids: '["1201"]' });
  expect(await client.get('/xmlconnect/customer/fetchFavoriteProducts')).toEqual({ data: ['1201'] });
  expect(await client.get('/xmlconnect/customer/getCreditInfo?no_app_code=true')).toMatchObject({ status: 'success' });

  await client.get('/xmlconnect/customer/logout?no_app_code=true');
  expect((await client.get('/xmlconnect/cart')).products.item).toEqual([]);
  expect(await client.get('/xmlconnect/customer/info')).toMatchObject({ status: 'error', logged_in: '0' });
});

it('rejects a wrong OTP, and registers a new number with the right one', async () => {
  const client = testClient();
  const { otp, response } = await signIn(client, NEW_CUSTOMER);
  expect(response).toEqual({ continue_to_register: 1 });
  const form = registrationForm(otp);
  expect(await client.post('/xmlconnect/customer/initRegistration?v=', { ...form, otp: '0' })).toMatchObject({
    status: 'error',
    message: 'Invalid OTP',
  });
  expect(await client.post('/xmlconnect/customer/initRegistration?v=', form)).toMatchObject({ logged_in: 1, new_user: 1 });
});

it('setCity switches to the main store of the city', async () => {
  const client = testClient();
  await init(client);
  expect(await client.post('/xmlconnect/utils/setCity?v=2', { city: 'Mumbai', appid: '' })).toMatchObject({
    city: 'Mumbai',
    store_id: '2',
  });
});

it('rejects invalid requests and logs the reasons', async () => {
  const silent = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const client = testClient();
  await signIn(client, ASHA);
  const invalidRequests: [string, Promise<unknown>][] = [
    ['unknown field "quantity"', client.post('/xmlconnect/cart/add', { quantity: 1, product: '1340', clear: 0 })],
    ['missing field "product"', client.post('/xmlconnect/cart/add', { qty: 1, clear: 0 })],
    ['invalid quantity: "a few"', client.post('/xmlconnect/cart/add', { qty: 'a few', product: '1340', clear: 0 })],
    ['query parameter "v" is "1", not "2"', client.post('/xmlconnect/utils/setCity?v=1', { city: 'Mumbai', appid: '' })],
    ['unknown city "Atlantis" in India', client.post('/xmlconnect/utils/setCity?v=2', { city: 'Atlantis', appid: '' })],
    ['unexpected query: "?v=3"', client.get('/xmlconnect/cart?v=3')],
    ['invalid quantity: "0"', client.post('/xmlconnect/cart/add', { qty: 0, product: '1340', clear: 0 })],
    ['field "is_subscribed" is "true", not "0|1"', client.post('/xmlconnect/customer/sms?no_app_code=true', { is_subscribed: true })],
    [
      'billing[street][1] differs from billing[street2]',
      client.post('/xmlconnect/checkout/saveBillingAddress?v=2', { ...addressForm({ id: '501' }), 'billing[street][1]': '' }),
    ],
    ['invalid JSON: 1201,', client.post('/xmlconnect/customer/saveFavoriteProducts', { product_ids: '1201,' })],
    ['header X-NI-VERSION is "1", not "3.0"', client.request('/xmlconnect/cart', { headers: { 'X-NI-VERSION': '1' } })],
  ];
  for (const [, request] of invalidRequests) await request;
  silent.mockRestore();
  const { rejectedRequests } = await client.get('/shop/log');
  expect(rejectedRequests.map(({ reason }: { reason: string }) => reason).sort()).toEqual(invalidRequests.map(([reason]) => reason).sort());
});

it('recognises a newly registered customer who signs in again after a logout', async () => {
  const client = testClient();
  const { otp } = await signIn(client, NEW_CUSTOMER);
  const form = registrationForm(otp);
  await client.post('/xmlconnect/customer/initRegistration?v=', form);
  await client.post('/xmlconnect/customer/saveFavoriteProducts', { product_ids: '["1201"]' });
  await client.get('/xmlconnect/customer/logout?no_app_code=true');
  expect((await signIn(client, NEW_CUSTOMER)).response).toMatchObject({ logged_in: 1, name: 'Ravi' });
  expect(await client.get('/xmlconnect/customer/fetchFavoriteProducts')).toEqual({ data: ['1201'] });
});

it('after a change of the delivery location, products that the new stores lack are marked in the cart and can no longer be added', async () => {
  const client = testClient();
  await init(client);
  expect(await client.post('/xmlconnect/cart/add', { qty: 1, product: '1608', clear: 0 })).toMatchObject({
    products: { item: { store_id: '21', express_only: '1' } },
  });
  await client.post('/xmlconnect/utils/setLocation?v=4', {
    city: 'Bengaluru',
    locality: 'Whitefield',
    pincode: '560066',
    geoLat: '',
    geoLng: '',
    source: 'app',
  });
  expect(await client.get('/xmlconnect/cart')).toMatchObject({
    products: { item: { express_avlb: '0', express_only: '1' } },
    messages: { message: { status: 'error' } },
  });
  expect(await client.post('/xmlconnect/cart/add', { qty: 1, product: '1610', clear: 0 })).toMatchObject({ status: 'error' });
});
