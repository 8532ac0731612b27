import { app } from './app';

/** What a phone says about itself with every call. */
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

/** A phone that shops: it keeps its cookie and asks as the app does. `headers` go over the common ones. */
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

/** Opens the app for a place, Indiranagar in Bengaluru when none is named. */
export const init = (shopper: Phone, place: Record<string, string> = {}) =>
  shopper.post('/xmlconnect/utils/init?v=7', {
    country: 'IN', city: 'Bengaluru', appid: '', subcity: '', gcmid: '', express_store_id: '', pincode: '560038', locality: 'Indiranagar',
    geoLat: '', geoLng: '', source: 'app', version: '7.4.1', fu_version: '0', ...place,
  });

export async function signIn(shopper: Phone, mobile: string) {
  await shopper.post('/xmlconnect/otplogin/sendOtp/appid//source/app?v=', { mobile });
  const { code } = await shopper.get('/shop/log');
  const form = { otp: code.text, mobile, appid: '', persistent_remember_me: 'on' };
  return { otp: code.text, answer: await shopper.post('/xmlconnect/otplogin/verifyOtp', form) };
}

export const ASHA = '9876543210';

/** The body that saves an address at checkout; without an `id` it is a new one. */
export function billing({ id = '', ...fields }: Record<string, string> = {}) {
  const address = {
    city: 'Bengaluru', country: 'India', country_id: 'IN', firstname: 'Asha Menon', postcode: '560038', flat_no: '12', block_name: 'B', street1: 'Lake View',
    street2: '100 Feet Road', street3: '', street4: 'Indiranagar', telephone: '9876543210', address_label: 'Home', default: 'false', geo_lat: '12.9784', geo_lng: '77.6408', ...fields,
  };
  const { street1, street2, street3, street4, telephone } = address;
  const all = {
    ...address, mobile: telephone, same_as_billing: 1, new_address: !id, save_in_address_book: 1, old_address_save: 0, billing_address_id: id || 'made-up', ...fields,
  };
  return {
    dummy: 'param',
    ...Object.fromEntries(Object.entries(all).map(([name, value]) => [`billing[${name}]`, value])),
    ...Object.fromEntries([street1, street2, street3, street4].map((street, index) => [`billing[street][${index}]`, street])),
    ...(id && { billing_address_id: id }),
  };
}
