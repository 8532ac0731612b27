import { app } from './app';

/** The usual headers of the app's API requests. */
const HEADERS = {
  'X-APP-VERSION': '7.4.1',
  'X-FU-VERSION': '0',
  'X-APP-ID': '',
  'X-NATIVE-APP': 'android',
  'X-NI-VERSION': '3.0',
  'X-VOSK-VERSION': '1',
  'X-CATALOG-VERSION': '2',
  'X-DEDUP-FLAG': '1',
};

const encode = (fields: Record<string, unknown>) =>
  Object.entries(fields)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');

/** Returns a client that keeps its cookie and sends requests as the app does. `headers` are added to the default ones. */
export function testClient(headers: Record<string, string> = {}) {
  let cookie = '';
  async function request(path: string, init: RequestInit = {}) {
    const response = await app.request(path, { ...init, headers: { ...HEADERS, cookie, ...headers, ...init.headers } });
    cookie = response.headers.get('set-cookie')?.split(';')[0] ?? cookie;
    return response;
  }
  return {
    request,
    get: async (path: string, query: Record<string, unknown> = {}) =>
      (await request(Object.keys(query).length ? `${path}?${encode(query)}` : path)).json(),
    post: async (path: string, form: Record<string, unknown> = {}) =>
      (
        await request(path, {
          method: 'POST',
          headers: { 'content-type': 'application/x-www-form-urlencoded' },
          body: encode(form),
        })
      ).json(),
  };
}
export type TestClient = ReturnType<typeof testClient>;

/** Sends the init request for a location, by default Indiranagar in Bengaluru. */
export const init = (client: TestClient, location: Record<string, string> = {}) =>
  client.post('/xmlconnect/utils/init?v=7', {
    country: 'IN',
    city: 'Bengaluru',
    appid: '',
    subcity: '',
    gcmid: '',
    express_store_id: '',
    pincode: '560038',
    locality: 'Indiranagar',
    geoLat: '',
    geoLng: '',
    source: 'app',
    version: '7.4.1',
    fu_version: '0',
    ...location,
  });

/** The phone number of a sample customer in Bengaluru. */
export const ASHA = '9876543210';

export async function signIn(client: TestClient, mobile = ASHA) {
  await client.post('/xmlconnect/otplogin/sendOtp/appid//source/app?v=', { mobile });
  const { code } = await client.get('/shop/log');
  const form = { otp: code.text, mobile, appid: '', persistent_remember_me: 'on' };
  return { otp: code.text, response: await client.post('/xmlconnect/otplogin/verifyOtp', form) };
}

/** A phone number that isn't registered yet. */
export const NEW_CUSTOMER = '9000000001';

/** Returns the form that registers `NEW_CUSTOMER`. */
export const registrationForm = (otp: string) => ({
  name: 'Ravi',
  firstname: 'Ravi',
  lastname: '',
  mobile: NEW_CUSTOMER,
  otp,
  email: '',
  password: 'a1b2c3d4',
  confirmation: 'a1b2c3d4',
  source: 'app',
});

/** Returns a client with a delivery location and a signed-in customer. */
export async function signedInClient(mobile = ASHA, location: Record<string, string> = {}) {
  const client = testClient();
  await init(client, location);
  await signIn(client, mobile);
  return client;
}

/** Returns the form that saves an address at checkout. Without an `id`, the address is new. */
export function addressForm({ id = '', ...fields }: Record<string, string> = {}) {
  const address = {
    city: 'Bengaluru',
    country: 'India',
    country_id: 'IN',
    firstname: 'Asha Menon',
    postcode: '560038',
    flat_no: '12',
    block_name: 'B',
    street1: 'Lake View',
    street2: '100 Feet Road',
    street3: '',
    street4: 'Indiranagar',
    telephone: '9876543210',
    address_label: 'Home',
    default: 'false',
    geo_lat: '12.9784',
    geo_lng: '77.6408',
    ...fields,
  };
  const { street1, street2, street3, street4, telephone } = address;
  const billing = {
    ...address,
    mobile: telephone,
    same_as_billing: 1,
    new_address: !id,
    save_in_address_book: 1,
    old_address_save: 0,
    billing_address_id: id || 'temporary',
    ...fields,
  };
  return {
    dummy: 'param',
    ...Object.fromEntries(Object.entries(billing).map(([name, value]) => [`billing[${name}]`, value])),
    ...Object.fromEntries([street1, street2, street3, street4].map((street, index) => [`billing[street][${index}]`, street])),
    ...(id && { billing_address_id: id }),
  };
}

type CartItem = { item_id: string; entity_id: string; entity_type: string; express_only: string };
/** Returns the items of a cart response, where a single item is an object instead of a list. */
export const cartItemsIn = ({ products }: { products: { item: CartItem | CartItem[] } }) => [products.item].flat();
export const addToCart = (client: TestClient, product: string, qty = 1) => client.post('/xmlconnect/cart/add', { qty, product, clear: 0 });

/**
 * Goes from a filled cart to the order review. The express store delivers the products that only it has. The main store
 * delivers all others in its first slot.
 */
export async function goToReview(client: TestClient, addressId = '501') {
  await client.post('/xmlconnect/checkout/saveBillingAddress?v=2', addressForm({ id: addressId }));
  const slots = await client.get('/xmlconnect/checkout/getDeliverySlots');
  const items = cartItemsIn(await client.get('/xmlconnect/cart')).filter((item) => item.entity_type !== 'virtual');
  const delivery = (slotNames: string, store: string, isExpress: boolean) => {
    const [value = '', name = ''] = Object.entries(JSON.parse(slotNames ?? '{}') as Record<string, string>)[0] ?? [];
    return { slot: { name, value, store }, items: items.filter((item) => (item.express_only === '1') === isExpress) };
  };
  const standard = delivery(slots.slots, 'standard_store', false);
  const express = delivery(slots.express_slots, 'express_store', true);
  const toOption = ({ slot, items: delivered }: typeof standard) => ({
    products: delivered.map(({ item_id }) => ({ item_id })),
    slot: slot.value,
  });
  await client.post('/xmlconnect/checkout/saveDeliveryOptions', {
    options: JSON.stringify({ standard: toOption(standard), express: toOption(express) }),
  });
  await client.post('/xmlconnect/checkout/applyStoreCredit?v=2&igkc=1', { storecredit: null });
  const none = { products: [], slot: '' };
  const toShipment = ({ slot, items: delivered }: typeof standard) => ({
    products: delivered.map(({ entity_id }) => ({ entity_id, name: '' })),
    slot,
  });
  const deliveries = {
    standard: toShipment(standard),
    express: express.items.length ? toShipment(express) : none,
    mini_factory: none,
    klv_daily: none,
  };
  return { slot: standard.slot.value, deliveries };
}

export const saveOrder = (
  client: TestClient,
  { slot, deliveries }: Awaited<ReturnType<typeof goToReview>>,
  fields: Record<string, unknown> = {},
) =>
  client.post('/xmlconnect/checkout/saveOrder?v=3', {
    payment_method: 'pg',
    delivery_options: JSON.stringify(deliveries),
    slot,
    source: 'app',
    is_gift: 0,
    ...fields,
  });

/** Controls the mock server through a request to `/shop`, as end-to-end tests do. */
export const control = async (client: TestClient, path: string, body: Record<string, unknown>) =>
  (
    await client.request(`/shop/${path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
    })
  ).json();
