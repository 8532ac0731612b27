import { app } from './app';

/** The headers that the app sends with every request. */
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

const encoded = (fields: Record<string, unknown>) =>
  Object.entries(fields)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');

/** Returns a client that keeps its cookie and sends requests as the app does. `headers` are added to the default ones. */
export function phone(headers: Record<string, string> = {}) {
  let cookie = '';
  async function ask(path: string, init: RequestInit = {}) {
    const answer = await app.request(path, { ...init, headers: { ...HEADERS, cookie, ...headers, ...init.headers } });
    cookie = answer.headers.get('set-cookie')?.split(';')[0] ?? cookie;
    return answer;
  }
  return {
    ask,
    get: async (path: string, query: Record<string, unknown> = {}) =>
      (await ask(Object.keys(query).length ? `${path}?${encoded(query)}` : path)).json(),
    post: async (path: string, form: Record<string, unknown> = {}) =>
      (
        await ask(path, {
          method: 'POST',
          headers: { 'content-type': 'application/x-www-form-urlencoded' },
          body: encoded(form),
        })
      ).json(),
  };
}
export type Phone = ReturnType<typeof phone>;

/** Sends the init request for a location, by default Indiranagar in Bengaluru. */
export const init = (shopper: Phone, place: Record<string, string> = {}) =>
  shopper.post('/xmlconnect/utils/init?v=7', {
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
    ...place,
  });

export async function signIn(shopper: Phone, mobile: string) {
  await shopper.post('/xmlconnect/otplogin/sendOtp/appid//source/app?v=', { mobile });
  const { code } = await shopper.get('/shop/log');
  const form = { otp: code.text, mobile, appid: '', persistent_remember_me: 'on' };
  return { otp: code.text, answer: await shopper.post('/xmlconnect/otplogin/verifyOtp', form) };
}

export const ASHA = '9876543210';

/** Returns the form that saves an address at checkout. Without an `id`, the address is new. */
export function billing({ id = '', ...fields }: Record<string, string> = {}) {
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
  const all = {
    ...address,
    mobile: telephone,
    same_as_billing: 1,
    new_address: !id,
    save_in_address_book: 1,
    old_address_save: 0,
    billing_address_id: id || 'made-up',
    ...fields,
  };
  return {
    dummy: 'param',
    ...Object.fromEntries(Object.entries(all).map(([name, value]) => [`billing[${name}]`, value])),
    ...Object.fromEntries([street1, street2, street3, street4].map((street, index) => [`billing[street][${index}]`, street])),
    ...(id && { billing_address_id: id }),
  };
}

type Line = { item_id: string; entity_id: string; entity_type: string; express_only: string };
export const linesOf = ({ products }: { products: { item: Line | Line[] } }) => [products.item].flat();
export const add = (shopper: Phone, product: string, qty = 1) => shopper.post('/xmlconnect/cart/add', { qty, product, clear: 0 });

/** Returns a client with a delivery location, on which the customer with the given mobile number is signed in. */
export async function customer(mobile = ASHA, place: Record<string, string> = {}) {
  const shopper = phone();
  await init(shopper, place);
  await signIn(shopper, mobile);
  return shopper;
}

/**
 * Goes from a filled cart to the order review. The express store delivers the products that only it has. The main store
 * delivers all others in its first slot.
 */
export async function toReview(shopper: Phone, addressId = '501') {
  await shopper.post('/xmlconnect/checkout/saveBillingAddress?v=2', billing({ id: addressId }));
  const answer = await shopper.get('/xmlconnect/checkout/getDeliverySlots');
  const goods = linesOf(await shopper.get('/xmlconnect/cart')).filter((line) => line.entity_type !== 'virtual');
  const delivery = (slots: string, store: string, isQuick: boolean) => {
    const [value = '', name = ''] = Object.entries(JSON.parse(slots ?? '{}') as Record<string, string>)[0] ?? [];
    return { slot: { name, value, store }, lines: goods.filter((line) => (line.express_only === '1') === isQuick) };
  };
  const standard = delivery(answer.slots, 'standard_store', false);
  const express = delivery(answer.express_slots, 'express_store', true);
  const chosen = ({ slot, lines }: typeof standard) => ({ products: lines.map(({ item_id }) => ({ item_id })), slot: slot.value });
  await shopper.post('/xmlconnect/checkout/saveDeliveryOptions', {
    options: JSON.stringify({ standard: chosen(standard), express: chosen(express) }),
  });
  await shopper.post('/xmlconnect/checkout/applyStoreCredit?v=2&igkc=1', { storecredit: null });
  const none = { products: [], slot: '' };
  const ordered = ({ slot, lines }: typeof standard) => ({ products: lines.map(({ entity_id }) => ({ entity_id, name: '' })), slot });
  const deliveries = {
    standard: ordered(standard),
    express: express.lines.length ? ordered(express) : none,
    mini_factory: none,
    klv_daily: none,
  };
  return { slot: standard.slot.value, deliveries };
}

export const saveOrder = (
  shopper: Phone,
  { slot, deliveries }: Awaited<ReturnType<typeof toReview>>,
  fields: Record<string, unknown> = {},
) =>
  shopper.post('/xmlconnect/checkout/saveOrder?v=3', {
    payment_method: 'pg',
    delivery_options: JSON.stringify(deliveries),
    slot,
    source: 'app',
    is_gift: 0,
    ...fields,
  });

/** Changes a setting of the local shop, as a journey does. */
export const rule = async (shopper: Phone, path: string, body: Record<string, unknown>) =>
  (
    await shopper.ask(`/shop/${path}`, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) })
  ).json();
