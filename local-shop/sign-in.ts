import { randomInt } from 'node:crypto';

import { customerOf, customerRecord } from './customer-record';
import { newCustomerSession, signIn, type Customer } from './customer-session';
import { customerData, newCustomer } from './data/customers';
import { progressiveOffers } from './data/home-page';
import { invitationCoins } from './data/invitation';
import { ErrorResponse, formOf, InvalidRequest, queryOf } from './requests';
import { originOf, renewCookie, sessionOf, type Session, type ShopApp, type ShopContext } from './session';
import { addTransaction } from './wallet';

const MOBILE_NUMBER = /^([6-9]\d{9}|5\d{8}|[79]\d{7})$/;
const MAX_ATTEMPTS = 5;

/** The remaining attempts for each OTP. An entry disappears together with its OTP. */
const attemptsLeft = new WeakMap<object, number>();

const findCustomer = ({ knownCustomers }: Session, mobile: string) =>
  knownCustomers.get(mobile) ?? customerData.find((each) => each.mobile === mobile);

/** Checks an OTP. It can be checked more than once, because a registration sends it again. */
function checkOtp(c: ShopContext, mobile: string, enteredOtp: string) {
  const { otp } = sessionOf(c);
  if (!otp) throw new ErrorResponse('Invalid OTP');
  const left = attemptsLeft.get(otp) ?? MAX_ATTEMPTS;
  if (left < 1) throw new ErrorResponse('Too many attempts. Please request a new OTP');
  if (otp.mobile === mobile && otp.text === enteredOtp) return;
  attemptsLeft.set(otp, left - 1);
  throw new ErrorResponse('Invalid OTP');
}

/**
 * Returns a new OTP, but never "0000", which the app rejects as invalid. The OTP of a new customer always starts with a
 * zero, so that tests notice if the registration loses the zero.
 */
const newOtp = (hasAccount: boolean) => String(hasAccount ? randomInt(1, 10_000) : randomInt(1, 1000)).padStart(4, '0');

async function sendOtp(c: ShopContext) {
  queryOf(c, ['v']);
  const { mobile } = await formOf(c, ['mobile']);
  if (!MOBILE_NUMBER.test(mobile)) throw new ErrorResponse('Please enter a valid mobile number');
  const session = sessionOf(c);
  session.otp = { mobile, text: newOtp(Boolean(findCustomer(session, mobile))) };
  return c.json({ status: 'success', data: { whatsapp: 1, otp_length: 4 } });
}

export function signOut(c: ShopContext) {
  const session = sessionOf(c);
  Object.assign(session, newCustomerSession(session.knownCustomers));
  renewCookie(c, session);
}

/**
 * Gives coins to a new customer and to the friend who has invited them. The friend gets coins only if they have signed in
 * during this session. `buddyCode` is the friend's phone number.
 */
function rewardReferral({ knownCustomers }: Session, customer: Customer, buddyCode: string) {
  addTransaction(customer, 'kelmerit', invitationCoins(customer.country), 'Welcome gift for joining through a friend');
  const friend = knownCustomers.get(buddyCode);
  if (!friend) return;
  addTransaction(friend, 'kelmerit', invitationCoins(friend.country), `${customer.name} joined through your invitation`);
  friend.invitedFriends.push({ name: customer.name, status: 'joined' });
}

/** Returns the response to a sign-in: the customer data and the current offers. */
function signInResponse(c: ShopContext) {
  const session = sessionOf(c);
  return c.json({ ...customerRecord(session), progressive_offers_v2: progressiveOffers(originOf(c), session.country) });
}

export function signInRoutes(app: ShopApp) {
  for (const appId of ['/:appid', '/']) {
    const path = `/xmlconnect/otplogin/sendOtp/appid${appId}/source/app`;
    app.post(path, sendOtp);
    app.post(`${path}/medium/whatsapp`, sendOtp);
  }

  app.post('/xmlconnect/otplogin/verifyOtp', async (c) => {
    const { otp, mobile } = await formOf(c, ['otp', 'mobile', 'appid', 'persistent_remember_me=on'], ['v=2', 'countryCode']);
    checkOtp(c, mobile, otp);
    const session = sessionOf(c);
    const data = findCustomer(session, mobile);
    if (!data) return c.json({ continue_to_register: 1 });
    signIn(session, data);
    return signInResponse(c);
  });

  app.post('/xmlconnect/customer/initRegistration', async (c) => {
    queryOf(c, ['v']);
    const { name, firstname, lastname, email, mobile, otp, password, confirmation, buddycode } = await formOf(
      c,
      ['name', 'firstname', 'lastname', 'mobile', 'otp', 'email', 'password', 'confirmation', 'source=app'],
      ['buddycode', 'no_app_code=true'],
    );
    const [firstName, ...otherNames] = name.trim().split(/\s+/);
    if (firstname !== firstName || lastname !== (otherNames.at(-1) ?? ''))
      throw new InvalidRequest(`"${firstname}" and "${lastname}" are not the first and the last word of "${name}"`);
    if (password.length !== 8 || password !== confirmation)
      throw new InvalidRequest('"password" needs eight characters, and "confirmation" must repeat it');
    checkOtp(c, mobile, otp);
    const session = sessionOf(c);
    if (findCustomer(session, mobile)) throw new ErrorResponse('Mobile number already registered');
    if (email && customerData.some((each) => each.email === email)) throw new ErrorResponse('Email already registered');
    if (buddycode && !findCustomer(session, buddycode)) throw new ErrorResponse('Invalid buddy code');
    const customer = signIn(
      session,
      { ...newCustomer, id: String(randomInt(90_000, 100_000)), country: session.country, name, email, mobile },
      true,
    );
    if (buddycode) rewardReferral(session, customer, buddycode);
    return signInResponse(c);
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
