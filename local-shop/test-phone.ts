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
