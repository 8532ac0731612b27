import { randomInt } from 'node:crypto';

import { customerRecord, customerOf } from './customer-record';
import { customerData, newCustomer } from './data/customers';
import { spendOffers } from './data/home-page';
import { invitationCoins } from './data/invitation';
import { InvalidRequest, formOf, queryOf, ErrorResponse } from './requests';
import { originOf, renewCookie, sessionOf, type Session, type ShopApp, type ShopContext } from './session';
import { newShopper, signIn, type Customer } from './shopper';
import { book } from './wallet';

const MOBILE = /^([6-9]\d{9}|5\d{8}|[79]\d{7})$/;
const MOST_TRIES = 5;

/** The remaining attempts for each OTP. An entry disappears together with its OTP. */
const tries = new WeakMap<object, number>();

const accountOf = ({ shopper }: Session, mobile: string) =>
  shopper.known.get(mobile) ?? customerData.find((each) => each.mobile === mobile);

/** Checks an OTP. It stays valid until the customer has signed in, because a registration sends it again. */
function checkCode(c: ShopContext, mobile: string, typed: string) {
  const { code } = sessionOf(c).shopper;
  if (!code) throw new ErrorResponse('Invalid OTP');
  const left = tries.get(code) ?? MOST_TRIES;
  if (left < 1) throw new ErrorResponse('Too many attempts. Please request a new OTP');
  if (code.mobile === mobile && code.text === typed) return;
  tries.set(code, left - 1);
  throw new ErrorResponse('Invalid OTP');
}

/**
 * Returns a new OTP, but never "0000", which the app treats as no code. The OTP of a new customer always starts with a
 * zero, so that tests notice if the registration loses the zero.
 */
const newCode = (isKnown: boolean) => String(isKnown ? randomInt(1, 10_000) : randomInt(1, 1000)).padStart(4, '0');

async function sendCode(c: ShopContext) {
  queryOf(c, ['v']);
  const { mobile } = await formOf(c, ['mobile']);
  if (!MOBILE.test(mobile)) throw new ErrorResponse('Please enter a valid mobile number');
  const session = sessionOf(c);
  session.shopper.code = { mobile, text: newCode(Boolean(accountOf(session, mobile))) };
  return c.json({ status: 'success', data: { whatsapp: 1, otp_length: 4 } });
}

export function signOut(c: ShopContext) {
  const session = sessionOf(c);
  session.shopper = newShopper(session.shopper.known);
  renewCookie(c, session);
}

/**
 * Rewards a new customer, and the friend who has invited them if that friend has signed in during the session. The mobile
 * number of the friend is the buddy code.
 */
function thankFriends({ shopper }: Session, newcomer: Customer, buddyCode: string) {
  book(newcomer, 'kelmerit', invitationCoins(newcomer.country), 'Welcome gift for joining through a friend');
  const friend = shopper.known.get(buddyCode);
  if (!friend) return;
  book(friend, 'kelmerit', invitationCoins(friend.country), `${newcomer.name} joined through your invitation`);
  friend.invited.push({ name: newcomer.name, status: 'joined' });
}

/** Returns the response to a sign-in: the customer data and the current offers. */
function signedIn(c: ShopContext) {
  const session = sessionOf(c);
  return c.json({ ...customerRecord(session), progressive_offers_v2: spendOffers(originOf(c), session.country) });
}

export function signInRoutes(app: ShopApp) {
  for (const appId of ['/:appid', '/']) {
    const path = `/xmlconnect/otplogin/sendOtp/appid${appId}/source/app`;
    app.post(path, sendCode);
    app.post(`${path}/medium/whatsapp`, sendCode);
  }

  app.post('/xmlconnect/otplogin/verifyOtp', async (c) => {
    const { otp, mobile } = await formOf(c, ['otp', 'mobile', 'appid', 'persistent_remember_me=on'], ['v=2', 'countryCode']);
    checkCode(c, mobile, otp);
    const session = sessionOf(c);
    const data = accountOf(session, mobile);
    if (!data) return c.json({ continue_to_register: 1 });
    signIn(session.shopper, data);
    return signedIn(c);
  });

  app.post('/xmlconnect/customer/initRegistration', async (c) => {
    queryOf(c, ['v']);
    const { name, firstname, lastname, email, mobile, otp, password, confirmation, buddycode } = await formOf(
      c,
      ['name', 'firstname', 'lastname', 'mobile', 'otp', 'email', 'password', 'confirmation', 'source=app'],
      ['buddycode', 'no_app_code=true'],
    );
    const [first, ...others] = name.trim().split(/\s+/);
    if (firstname !== first || lastname !== (others.at(-1) ?? ''))
      throw new InvalidRequest(`"${firstname}" and "${lastname}" are not the ends of "${name}"`);
    if (password.length !== 8 || password !== confirmation) throw new InvalidRequest('a password has eight characters, and is sent twice');
    checkCode(c, mobile, otp);
    const session = sessionOf(c);
    if (accountOf(session, mobile)) throw new ErrorResponse('Mobile number already registered');
    if (email && customerData.some((each) => each.email === email)) throw new ErrorResponse('Email already registered');
    if (buddycode && !accountOf(session, buddycode)) throw new ErrorResponse('Invalid buddy code');
    const customer = signIn(
      session.shopper,
      { ...newCustomer, id: String(randomInt(90_000, 100_000)), country: session.country, name, email, mobile },
      true,
    );
    if (buddycode) thankFriends(session, customer, buddycode);
    return signedIn(c);
  });

  app.get('/xmlconnect/customer/info', (c) => {
    customerOf(c);
    return c.json(customerRecord(sessionOf(c)));
  });

  app.get('/xmlconnect/customer/logout', (c) => {
    queryOf(c, ['no_app_code=true']);
    signOut(c);
    return c.json({ status: 'success' });
  });
}
