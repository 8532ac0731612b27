/** @jest-environment node */
import { app } from './app';

/** A phone: it keeps its cookie and names its installation. */
function phone() {
  let cookie = '';
  async function ask(method: 'GET' | 'POST', path: string, form?: Record<string, unknown>) {
    const body = form && Object.entries(form).map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`).join('&');
    const headers = { cookie, ...(form && { 'content-type': 'application/x-www-form-urlencoded' }) };
    const answer = await app.request(path, { method, headers, body });
    cookie = answer.headers.get('set-cookie')?.split(';')[0] ?? cookie;
    return answer.json();
  }
  return {
    get: (path: string) => ask('GET', path),
    post: (path: string, form: Record<string, unknown> = {}) => ask('POST', path, form),
  };
}
type Phone = ReturnType<typeof phone>;

const init = (shopper: Phone, place: Record<string, string> = {}) =>
  shopper.post('/xmlconnect/utils/init?v=7', {
    country: 'IN', city: 'Bengaluru', appid: '', subcity: '', gcmid: '', express_store_id: '', pincode: '560038', locality: 'Indiranagar',
    geoLat: '', geoLng: '', source: 'app', version: '7.4.1', fu_version: '0', ...place,
  });
const idsOf = ({ data }: { data: { entity_id: string }[] }) => data.map(({ entity_id }) => entity_id);

async function signIn(shopper: Phone, mobile: string) {
  await shopper.post('/xmlconnect/otplogin/sendOtp/appid//source/app?v=', { mobile });
  const { code } = await shopper.get('/shop/log');
  return { otp: code.text, answer: await shopper.post('/xmlconnect/otplogin/verifyOtp', { otp: code.text, mobile, appid: '', persistent_remember_me: 'on' }) };
}

it.each([
  ['India', {}, { country: 'IN', city: 'Bengaluru', store_id: '1', currency: 'inr', express_store_info: { store_id: '21' } }],
  ['a locality too far for quick delivery', { city: 'Chennai', pincode: '600116', locality: 'Porur' }, { store_id: '3', express_store_info: { store_id: -1 } }],
  ['the Emirates', { country: 'AE', city: 'UAE', subcity: 'Sharjah', pincode: '999999', locality: 'Al Nahda' }, { city: 'UAE', currency: 'aed', express_store_info: { store_id: '26' } }],
])('configures the app for %s, with slots that are still to come', async (_, place, expected) => {
  const answer = await init(phone(), place);
  expect(answer).toMatchObject({ ...expected, customer_info: { logged_in: 0 } });
  expect(new Date(answer.standard_slot_info.cutoff).getTime()).toBeGreaterThan(Date.now());
});

it('names only products that the catalogue knows', async () => {
  const shopper = phone();
  const answer = await init(shopper);
  const { widget_config: widgets, category_map: categories, deal_products: deals } = answer;
  const named = [
    ...widgets.home.flatMap(({ list }: { list?: unknown[] }) => (list ?? []).filter((id) => typeof id === 'string')),
    ...Object.values(categories as Record<string, { products?: string[]; pinned_products?: string[] }>).flatMap((each) => [...(each.products ?? []), ...(each.pinned_products ?? [])]),
    ...deals, ...answer.new_arrivals.products, ...answer.flash_sale_products.products,
    ...answer.subscription_plans.plans.map((plan: { product_id: string }) => plan.product_id),
  ];
  const known = idsOf(await shopper.get(`/api/catalog/v2/products?store_id=1&oos=1&dedup=true&prods=${named.join(',')}`));
  expect(named.filter((id) => !known.includes(id))).toEqual([]);
});

it('pages a category, leaves out what is sold out, and finds by name', async () => {
  const shopper = phone();
  const all = idsOf(await shopper.get('/api/catalog/v2/products?cat_id=41,42,43,44&store_id=1&size=50'));
  expect(all).not.toContain('1357');
  expect(idsOf(await shopper.get('/api/catalog/v2/products?cat_id=41,42,43,44&store_id=1&size=5&from=5'))).toEqual(all.slice(5, 10));
  const search = (q: string) => shopper.get(`/api/search/v2/products?q=${q}&store_id=1&from=0&size=30&min_match=100`).then(idsOf);
  expect(await search('prawns')).toContain('1340');
  expect(await search('mathi')).toEqual(['1216']);
  const payload = encodeURIComponent(encodeURIComponent('{"4":{"cat_id":[41]},"0":{"cat_id":[1]}}'));
  expect(await shopper.get(`/api/catalog/v2/hasProducts?store_id=1&payload=${payload}`)).toEqual({ data: { 4: true, 0: false } });
  expect((await shopper.get('/api/catalog/v2/klvd/v2/categories?store_id=1')).data[0].sub_categories).not.toHaveLength(0);
  expect((await shopper.get('/catalog/recommendations?store_id=1&prods=1340')).data).not.toHaveLength(0);
  expect((await shopper.get('/xmlconnect/recipe/getRecipeById?id=31')).data.ingredient_ids).toContain('1340');
});

it('keeps the cart of a guest who signs in, and empties it at the logout', async () => {
  const shopper = phone();
  await init(shopper);
  const added = await shopper.post('/xmlconnect/cart/add', { qty: 1, product: '1340', clear: 0 });
  expect(added.products.item).toMatchObject({ entity_id: '1340', qty: '1.0000', subtotal: { '@attributes': { regular: '420.00' } }, discount: '71.00' });
  const { answer } = await signIn(shopper, '9876543210');
  expect(answer).toMatchObject({ logged_in: 1, name: 'Asha Menon' });
  expect(await shopper.get('/xmlconnect/cart')).toEqual(added);

  const { item } = await shopper.get('/xmlconnect/customer/address?no_app_code=true&countryCode=IN&latlng=12.9352,77.6245');
  expect(item).toHaveLength(3);
  await shopper.post('/xmlconnect/customer/saveFavoriteProducts', { product_ids: '["1201"]' });
  expect(await shopper.get('/xmlconnect/customer/fetchFavoriteProducts')).toEqual({ data: ['1201'] });
  expect(await shopper.get('/xmlconnect/customer/getCreditInfo?no_app_code=true')).toMatchObject({ status: 'success' });

  await shopper.get('/xmlconnect/customer/logout?no_app_code=true');
  expect((await shopper.get('/xmlconnect/cart')).products.item).toEqual([]);
  expect(await shopper.get('/xmlconnect/customer/info')).toMatchObject({ status: 'error', logged_in: '0' });
});

it('refuses a wrong code, and registers an unknown number with the right one', async () => {
  const shopper = phone();
  const { otp, answer } = await signIn(shopper, '9000000001');
  expect(answer).toEqual({ continue_to_register: 1 });
  const form = { name: 'Ravi', firstname: 'Ravi', lastname: '', mobile: '9000000001', otp, email: '', password: 'x', confirmation: 'x', source: 'app' };
  expect(await shopper.post('/xmlconnect/customer/initRegistration?v=', { ...form, otp: '0' })).toMatchObject({ status: 'error', message: 'Invalid OTP' });
  expect(await shopper.post('/xmlconnect/customer/initRegistration?v=', form)).toMatchObject({ logged_in: 1, new_user: 1 });
});

it('moves to another city, and lists what breaks the contract', async () => {
  const shopper = phone();
  await init(shopper);
  expect(await shopper.post('/xmlconnect/utils/setCity?v=2', { city: 'Mumbai', appid: '' })).toMatchObject({ city: 'Mumbai', store_id: '2' });
  const silent = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  await shopper.post('/xmlconnect/cart/add', { quantity: 1, product: '1340', clear: 0 });
  await shopper.post('/xmlconnect/utils/setCity?v=2', { city: 'Atlantis', appid: '' });
  silent.mockRestore();
  expect((await shopper.get('/shop/log')).refused.map(({ reason }: { reason: string }) => reason)).toEqual([
    'unknown field "quantity"',
    'no city "Atlantis" in India',
  ]);
});
