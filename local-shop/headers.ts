import { InvalidRequest } from './requests';
import { sessionOf, type ShopApp, type ShopContext } from './session';

/** Headers that the app sends with every API request, and the format of their values. */
const HEADERS: Record<string, RegExp> = {
  'X-APP-VERSION': /^\d+\.\d+\.\d+$/,
  'X-FU-VERSION': /^\d+$/,
  // Empty if the device can't store the installation ID.
  'X-APP-ID': /^([0-9a-z]{32})?$/,
  'X-NATIVE-APP': /^(android|ios)$/,
  'X-VOSK-VERSION': /^1$/,
  'X-CATALOG-VERSION': /^2$/,
  'X-DEDUP-FLAG': /^1$/,
};

/** The paths of API requests. Other requests, such as those for images, don't need the `HEADERS`. */
const API_PATHS = [
  '/xmlconnect/*',
  '/api/*',
  '/catalog/*',
  '/customers/*',
  '/customer-app/*',
  '/3rd-party/*',
  '/outofstocksubscription',
  '/juspay/*',
  '/razorpay/*',
  '/ngenius/*',
];

/** Returns the expected value of `X-NI-VERSION`. In GCC countries, the app sends an older version when the customer applies a coupon. */
function expectedNiVersion(c: ShopContext): string {
  const isCouponOutsideIndia = c.req.path.includes('/cart/coupon/coupon_code/') && sessionOf(c).country !== 'IN';
  return isCouponOutsideIndia ? '2.2' : '3.0';
}

/** Rejects API requests with missing or invalid headers. */
export function checkHeaders(app: ShopApp) {
  for (const path of API_PATHS) {
    app.use(path, (c, next) => {
      for (const [name, format] of Object.entries(HEADERS)) {
        const value = c.req.header(name);
        if (value === undefined) throw new InvalidRequest(`missing header ${name}`);
        if (!format.test(value)) throw new InvalidRequest(`header ${name} is "${value}"`);
      }
      const version = c.req.header('X-NI-VERSION');
      if (version !== expectedNiVersion(c)) throw new InvalidRequest(`header X-NI-VERSION is "${version}", not "${expectedNiVersion(c)}"`);
      return next();
    });
  }
}
