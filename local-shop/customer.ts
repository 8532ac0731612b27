import { randomInt } from 'node:crypto';

import { phoneTime } from './clock';
import { addressRecord, customerRecord } from './customer-record';
import { customerData } from './data/customers';
import { activeOrders } from './orders';
import { formOf, queryOf, Refusal, textsOf } from './requests';
import { renewCookie, sessionOf, type Session, type ShopApp, type ShopContext } from './session';
import { newShopper, signIn, type Customer } from './shopper';
import { distance } from './world/geometry';

const OK = { status: 'success' };
const MOBILE = /^([6-9]\d{9}|5\d{8}|[79]\d{7})$/;
/** Metres: an address this close is where the phone is. */
const AT_HOME = 300;

function customerOf(c: ShopContext): Customer {
  const { customer } = sessionOf(c).shopper;
  if (!customer) throw new Refusal('Please login to continue', { logged_in: '0' });
  return customer;
}

const accountOf = ({ shopper }: Session, mobile: string) =>
  shopper.known.get(mobile) ?? customerData.find((each) => each.mobile === mobile);

/** A refused code counts as used up only when another one is sent. */
function checkCode(c: ShopContext, mobile: string, typed: string) {
  const { code } = sessionOf(c).shopper;
  if (code?.mobile !== mobile || Number(code.text) !== Number(typed || Number.NaN)) throw new Refusal('Invalid OTP');
}

async function sendCode(c: ShopContext) {
  queryOf(c, ['v']);
  const { mobile } = await formOf(c, ['mobile']);
  if (!MOBILE.test(mobile)) throw new Refusal('Please enter a valid mobile number');
  sessionOf(c).shopper.code = { mobile, text: String(randomInt(1000, 10_000)) };
  return c.json({ status: 'success', data: { whatsapp: 1, otp_length: 4 } });
}

export function customerRoutes(app: ShopApp) {
  app.post('/xmlconnect/otplogin/sendOtp/appid/:appid/source/app', sendCode);
  app.post('/xmlconnect/otplogin/sendOtp/appid//source/app', sendCode);
  app.post('/xmlconnect/otplogin/sendOtp/appid/:appid/source/app/medium/whatsapp', sendCode);
  app.post('/xmlconnect/otplogin/sendOtp/appid//source/app/medium/whatsapp', sendCode);

  app.post('/xmlconnect/otplogin/verifyOtp', async (c) => {
    const { otp, mobile } = await formOf(c, ['otp', 'mobile', 'appid', 'persistent_remember_me=on'], ['v=2', 'countryCode']);
    checkCode(c, mobile, otp);
    const session = sessionOf(c);
    const data = accountOf(session, mobile);
    if (!data) return c.json({ continue_to_register: 1 });
    signIn(session.shopper, data);
    return c.json(customerRecord(session));
  });

  app.post('/xmlconnect/customer/initRegistration', async (c) => {
    queryOf(c, ['v']);
    const asked = await formOf(
      c,
      ['name', 'firstname', 'lastname', 'mobile', 'otp', 'email', 'password', 'confirmation', 'source=app'],
      ['buddycode', 'no_app_code=true'],
    );
    checkCode(c, asked.mobile, asked.otp);
    if (accountOf(sessionOf(c), asked.mobile)) throw new Refusal('This number has an account already');
    if (asked.email && customerData.some(({ email }) => email === asked.email)) throw new Refusal('Email already registered');
    const session = sessionOf(c);
    const { name, email, mobile } = asked;
    signIn(
      session.shopper,
      { id: String(randomInt(90_000, 100_000)), country: session.country, name, email, mobile, addresses: [], storeCredit: '0.00', coins: '0.00', favourites: [] },
      true,
    );
    return c.json(customerRecord(session));
  });

  app.get('/xmlconnect/customer/info', (c) => {
    customerOf(c);
    return c.json(customerRecord(sessionOf(c)));
  });

  app.get('/xmlconnect/customer/logout', (c) => {
    queryOf(c, ['no_app_code=true']);
    const session = sessionOf(c);
    session.shopper = newShopper(session.shopper.known);
    renewCookie(c, session);
    return c.json(OK);
  });

  app.get('/xmlconnect/customer/address', (c) => {
    const { countryCode, latlng } = queryOf(c, ['no_app_code=true', 'countryCode'], ['with_vosk=true', 'latlng']);
    const session = sessionOf(c);
    const addresses = customerOf(c).addresses.map((address, index) => addressRecord(session, address, index));
    const item = addresses.filter((address) => !countryCode || address.country_id === countryCode);
    const [lat = Number.NaN, lng = Number.NaN] = latlng.split(',').map(Number);
    const current = latlng
      ? item.find((address) => distance({ lat, lng }, { lat: Number(address.geo_lat), lng: Number(address.geo_lng) }) < AT_HOME)
      : item[0];
    return c.json({ ...(item.length && { item }), ...(current && { current_address_id: current.entity_id }) });
  });

  app.post('/xmlconnect/customer/deleteAddress', async (c) => {
    const { addressid } = await formOf(c, ['addressid']);
    const customer = customerOf(c);
    customer.addresses = customer.addresses.filter(({ id }) => id !== addressid);
    return c.json(OK);
  });

  app.get('/xmlconnect/customer/getCreditInfo', (c) => {
    queryOf(c, ['no_app_code=true']);
    const { storeCredit, coins } = customerOf(c);
    return c.json({
      status: 'success',
      storecredit: { balance: storeCredit, label: 'OrvaneCash', tnc: 'Valid for 90 days' },
      kelmerit: { balance: coins, label: 'Kelcoin', tnc: '1 coin = 1 rupee' },
    });
  });

  app.get('/xmlconnect/customer/fetchFavoriteProducts', (c) => c.json({ data: customerOf(c).favourites }));

  app.post('/xmlconnect/customer/saveFavoriteProducts', async (c) => {
    const { product_ids: ids } = await formOf(c, ['product_ids']);
    customerOf(c).favourites = textsOf(ids);
    return c.json(OK);
  });

  app.get('/xmlconnect/customer/getActiveSubscriptions/subscription_type/freeshipping', (c) => {
    queryOf(c, ['no_app_code=true']);
    const day = (distanceInDays: number) => phoneTime(new Date(Date.now() + distanceInDays * 86_400_000)).slice(0, 10);
    const subscription = { subscription_type: 'freeshipping', start_at: day(-60), end_at: day(30), savings: 120 };
    return c.json({ subscriptions: customerOf(c).member ? [subscription] : [] });
  });

  app.get('/xmlconnect/customer/activeorders', (c) => {
    queryOf(c, ['np_app_code=true']);
    return c.json({ active_orders: activeOrders(customerOf(c)) });
  });

  app.post('/xmlconnect/customer/sms', async (c) => {
    queryOf(c, ['no_app_code=true']);
    customerOf(c).wantsSms = (await formOf(c, ['is_subscribed'])).is_subscribed === '1';
    return c.json({ status: 'success', message: 'Your preference has been saved' });
  });
}
