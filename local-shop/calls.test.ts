/** @jest-environment node */
import { ASHA, init, signIn, testClient } from './test-client';

const OK = { status: 'success' };
const place = { appid: '', deviceid: 'd', advertisement_id: '' };

describe('API requests of a guest', () => {
  it.each<[string, string, Record<string, unknown>, unknown]>([
    [
      'GET',
      'utils/onboardingConfigV2',
      {},
      { IN: { phone_country_code: '+91', map_provider_config: { provider: 'osm' } }, OM: { country: 'OM' } },
    ],
    ['GET', 'utils/migrateRN', {}, expect.not.objectContaining({ status: 'error' })],
    [
      'GET',
      'utils/getAllLocalities',
      { country: 'AE', domain: '', source: 'app', v: 2 },
      { country: 'AE', cities: expect.arrayContaining(['Dubai']) },
    ],
    [
      'GET',
      'utils/getStoreConfig',
      { country_id: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038', geo_lat: '', geo_lng: '', appid: '', v: 2 },
      { express_store_info: { store_id: '21' } },
    ],
    ['GET', 'utils/getBanners/city/Bengaluru/type/story', {}, { banner_list: [{ name: 'story-harbour' }, {}, {}] }],
    ['GET', 'utils/store', { city: 'Bengaluru' }, { data: { addresses: expect.arrayContaining([expect.stringContaining('Bengaluru')]) } }],
    [
      'GET',
      'utils/getFAQ',
      { store_id: 1 },
      { faq: expect.arrayContaining([expect.objectContaining({ title: 'When will my order arrive?' })]) },
    ],
    ['GET', 'utils/getTerms', { store_id: 1, type: 'klv' }, { terms: expect.stringContaining('Delivery') }],
    ['GET', 'utils/getPrivacy', { store_id: 1 }, { data: expect.stringContaining('<p>') }],
    ['GET', 'utils/getSellers', { store_id: 1 }, { data: expect.stringContaining('<p>') }],
    ['GET', 'utils/getCrossDomainToken', {}, { token: expect.stringMatching(/^xd-/) }],
    ['GET', 'pushNotification/subscribe/appid/k3/gcmid/a:b/c', {}, OK],
    ['GET', 'pushNotification/subscribe/appid/k3/gcmid/', {}, OK],
    ['GET', 'search/popular', { store_id: 1 }, { display: ['queries', 'categories'] }],
    ['GET', 'recipe/getRecipes', { product_id: '1215' }, { data: [{ id: '35' }] }],
    ['GET', 'recipe/getTerms', { store_id: 1 }, { terms: expect.any(String) }],
    ['POST', 'utils/install', { ...place, domain: '', fu_version: '0', gcmid: '', version: '7.4.1' }, OK],
    ['POST', 'utils/setdevice', place, OK],
    ['POST', 'utils/setAdjustLabel', { data: '{"network":"Organic"}' }, OK],
    [
      'POST',
      'utils/setLocation?v=4',
      { city: 'Mumbai', locality: 'Bandra West', pincode: '400050', geoLat: '', geoLng: '', source: 'app' },
      { standard_slot_info: {} },
    ],
  ])('%s %s returns the expected data', async (method, path, fields, expected) => {
    const client = testClient();
    await init(client);
    const response = await (method === 'GET' ? client.get : client.post)(`/xmlconnect/${path}`, fields);
    expect(response).toMatchObject(expected as object);
  });

  it('serves the root URL even to a request without an Accept header', async () => {
    // If the browser app is not built yet, the response is a plain text that says so.
    expect((await testClient().request('/')).headers.get('content-type')).toMatch(/^text\//);
  });

  it('returns the data of the selected country after setCountry', async () => {
    const client = testClient();
    await init(client);
    expect(await client.post('/xmlconnect/utils/setCountry', { country: 'OM', appid: '' })).toEqual(OK);
    expect((await client.request('/xmlconnect/utils/onboardingConfigV2')).headers.get('x-geo-country')).toBe('OM');
    expect(await init(client, { country: '', city: '', pincode: '', locality: '' })).toMatchObject({ country: 'OM', currency: 'omr' });
  });
});

describe('the catalogue', () => {
  const idsOf = ({ data }: { data: { entity_id: string }[] }) => data.map(({ entity_id }) => entity_id);

  it('lists products of Corlane Market only after the app has sent the device location', async () => {
    const client = testClient();
    const market = () => client.get('/api/catalog/v2/products', { cat_id: 98, store_id: 1 }).then(idsOf);
    expect(await market()).toEqual([]);
    await client.post('/xmlconnect/utils/setClmLocation', { geo_lat: 12.97, geo_lng: 77.64 });
    expect(await market()).not.toEqual([]);
  });

  it('returns product IDs from the old search APIs', async () => {
    const client = testClient();
    for (const path of ['search', 'searchV2']) {
      const { result } = await client.get(`/api/${path}/1/products`, { q: 'prawns', from: 0, size: 50, min_match: 100 });
      expect(result.hits.hits).toHaveLength(result.hits.total.value);
      expect(result.hits.hits).toContainEqual({ _id: '1340' });
    }
  });

  it('returns cooking instructions only for products that exist', async () => {
    const client = testClient();
    const instructions: { product_id: string }[] = await client.get('/xmlconnect/product/cooking', { store_id: 1 });
    const ids = instructions.map((each) => each.product_id);
    expect(ids.length).toBeGreaterThan(0);
    expect(idsOf(await client.get('/api/catalog/v2/products', { store_id: 1, oos: 1, prods: ids.join() }))).toEqual(ids);
  });

  it('lists only KLV Daily products at the URL of KLV Daily', async () => {
    const daily = idsOf(await testClient().get('/api/catalog/v2/klvd/products', { store_id: 1, size: 50 }));
    expect(daily.length).toBeGreaterThan(0);
    expect(daily.every((id: string) => id.startsWith('klvd-'))).toBe(true);
  });

  it('serves a web page about food safety', async () => {
    expect(await (await testClient().request('/antibioticfree/fish.html?source=app')).text()).toContain('<html');
  });
});

describe('API requests of a customer', () => {
  it('returns account data only to signed-in customers', async () => {
    const guest = testClient();
    for (const path of [
      'info',
      'address?no_app_code=true&countryCode=IN',
      'getCreditInfo?no_app_code=true',
      'fetchFavoriteProducts',
      'activeorders?np_app_code=true',
    ]) {
      expect([path, await guest.get(`/xmlconnect/customer/${path}`)]).toEqual([
        path,
        expect.objectContaining({ status: 'error', logged_in: '0' }),
      ]);
    }
    expect(await guest.post('/outofstocksubscription', { product: '1357' })).toMatchObject({ logged_in: '0' });
  });

  it('deletes an address, turns off SMS and returns the membership', async () => {
    const client = testClient();
    await signIn(client, ASHA);
    await client.post('/xmlconnect/customer/deleteAddress', { addressid: '501' });
    const { item } = await client.get('/xmlconnect/customer/address?no_app_code=true&countryCode=IN');
    expect(item.map((address: { entity_id: string }) => address.entity_id)).toEqual(['502', '503', '504']);
    expect(await client.post('/xmlconnect/customer/sms?no_app_code=true', { is_subscribed: 0 })).toMatchObject(OK);
    expect(await client.get('/xmlconnect/customer/info')).toMatchObject({ sms_subscription_status: '0' });
    expect(await client.post('/outofstocksubscription', { product: '1357' })).toMatchObject({ message: expect.any(String) });

    const memberships = '/xmlconnect/customer/getActiveSubscriptions/subscription_type/freeshipping?no_app_code=true';
    expect(await client.get(memberships)).toEqual({ subscriptions: [] });
    const member = testClient();
    await signIn(member, '9845012345');
    expect((await member.get(memberships)).subscriptions).toHaveLength(1);
  });

  it('each change of the cart returns the items that are left', async () => {
    const client = testClient();
    await init(client);
    const itemsIn = async (response: Promise<{ products: { item: unknown } }>) =>
      [(await response).products.item].flat() as { item_id: string; qty: string }[];
    const [item] = await itemsIn(client.post('/xmlconnect/cart/add', { qty: 0.5, product: '1202', clear: 0 }));
    if (!item) throw new Error('nothing was added');
    const change = { qty: 1.5, product: '1202', id: item.item_id };
    expect(await itemsIn(client.post('/xmlconnect/cart/updateItemOptions', change))).toMatchObject([{ qty: '1.5000' }]);
    expect(await itemsIn(client.post('/xmlconnect/cart/delete', { item_id: item.item_id, product: '1202' }))).toEqual([]);
    expect(await client.post('/xmlconnect/cart/updateItemOptions', change)).toMatchObject({ status: 'error' });
    await client.post('/xmlconnect/cart/add', { qty: 1, product: '1340', clear: 0 });
    expect(await itemsIn(client.post('/xmlconnect/cart/resetCart'))).toEqual([]);
  });
});
