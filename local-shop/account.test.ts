/** @jest-environment node */
import { ASHA, customer, init, phone, signIn } from './test-phone';

const OMAR = '501234567';
const OK = { status: 'success' };

it('accepts an OTP only with its leading zeros, and allows only a few attempts', async () => {
  const shopper = phone();
  let code = '';
  for (let tries = 0; tries < 500 && !code.startsWith('0'); tries += 1) {
    await shopper.post('/xmlconnect/otplogin/sendOtp/appid//source/app/medium/whatsapp?v=', { mobile: ASHA });
    code = (await shopper.get('/shop/log')).code.text;
  }
  expect(code).toMatch(/^0\d{3}$/);
  const verify = (otp: string) =>
    shopper.post('/xmlconnect/otplogin/verifyOtp', { otp, mobile: ASHA, appid: '', persistent_remember_me: 'on' });
  expect(await verify(String(Number(code)))).toMatchObject({ message: 'Invalid OTP' });
  for (let tries = 0; tries < 4; tries += 1) await verify('12');
  expect(await verify(code)).toMatchObject({ status: 'error', message: expect.stringContaining('Too many attempts') });
  expect((await signIn(shopper, ASHA)).answer).toMatchObject({ logged_in: 1 });
});

it.each(['storecredit', 'kelmerit'])('lists wallet transactions that add up to the balance (%s)', async (purse) => {
  const shopper = phone();
  await signIn(shopper, ASHA);
  const { [purse]: wallet } = await shopper.get('/xmlconnect/customer/getCreditInfo?no_app_code=true');
  const { transactions } = await shopper.get(`/xmlconnect/customer/getCreditTransactions/type/${purse}?no_app_code=true`);
  const sum = transactions.reduce((total: number, { credit, debit }: Record<string, string>) => total + Number(credit) - Number(debit), 0);
  expect(sum.toFixed(2)).toBe(wallet.balance);
  expect(Number(wallet.balance)).toBeGreaterThan(0);
});

it('returns store credit from India in India, but not in the UAE', async () => {
  const shopper = await customer();
  const credit = async (place: Record<string, string> = {}) => {
    await init(shopper, place);
    return (await shopper.get('/xmlconnect/customer/getCreditInfo?no_app_code=true')).storecredit.balance;
  };
  expect([
    await credit({ country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' }),
    await credit(),
  ]).toEqual(['0.00', '250.50']);
});

it('deletes a saved card', async () => {
  const shopper = phone();
  await signIn(shopper, OMAR);
  const cards = () => shopper.get('/xmlconnect/customer/getSavedCards');
  const { data } = await cards();
  expect(await shopper.post('/xmlconnect/customer/deleteSavedCard', { card_id: data[0].card_id })).toEqual(OK);
  expect((await cards()).data).toEqual(data.slice(1));
  expect(await shopper.post('/xmlconnect/customer/deleteSavedCard', { card_id: data[0].card_id })).toMatchObject({ status: 'error' });
});

it('does not repeat a survey that the customer has answered', async () => {
  const shopper = phone();
  await signIn(shopper, ASHA);
  expect(await shopper.get('/xmlconnect/customer/info')).toMatchObject({
    native_info: { language: 'English' },
    referral_source: { get: 1 },
    subscribed_to_newsletter: 0,
  });
  await shopper.post('/xmlconnect/customer/setNativeInfo', { language: 'Malayalam', place: 'Kochi' });
  await shopper.post('/xmlconnect/customer/setReferralSource', { referral_source: 'friend' });
  await shopper.post('/xmlconnect/customer/subscribeToNewsletter', { email: 'asha@mail.test' });
  const {
    native_info: language,
    referral_source: source,
    subscribed_to_newsletter: newsletter,
  } = await shopper.get('/xmlconnect/customer/info');
  expect([language, source.get, newsletter]).toEqual([{ language: 'Malayalam', place: 'Kochi' }, undefined, 1]);
});

it('rejects an account deletion with the reason "Other" and no text, and signs the customer out after a valid one', async () => {
  const shopper = phone();
  await signIn(shopper, ASHA);
  const { delete_reasons: reasons } = await shopper.get('/xmlconnect/customer/accountPrivacyConfig');
  const other = reasons.find(({ reason }: { reason: string }) => reason === 'Other').id;
  expect(await shopper.post('/xmlconnect/customer/initiateDeletion', { feedback: '', reasonId: other })).toMatchObject({ status: 'error' });
  expect(await shopper.post('/xmlconnect/customer/initiateDeletion', { feedback: 'Too far away', reasonId: other })).toMatchObject({
    text: expect.any(String),
  });
  expect(await shopper.get('/xmlconnect/customer/getSavedCards')).toMatchObject({ logged_in: '0' });
});

it('lists invited friends for a customer, and none for a guest', async () => {
  const shopper = phone();
  expect(await shopper.get('/xmlconnect/referral/referralList/')).toEqual([]);
  await signIn(shopper, ASHA);
  expect(await shopper.get('/xmlconnect/referral/referralList/')).not.toEqual([]);
});

it('gives coins to a new customer and to the friend who invited them', async () => {
  const shopper = phone();
  const coins = async () => Number((await shopper.get('/xmlconnect/customer/getCreditInfo?no_app_code=true')).kelmerit.balance);
  await signIn(shopper, ASHA);
  const before = await coins();
  await shopper.get('/xmlconnect/customer/logout?no_app_code=true');
  const { otp } = await signIn(shopper, '9000000001');
  const form = {
    name: 'Ravi',
    firstname: 'Ravi',
    lastname: '',
    mobile: '9000000001',
    otp,
    email: '',
    password: 'a1b2c3d4',
    confirmation: 'a1b2c3d4',
    source: 'app',
  };
  const register = (buddycode: string) => shopper.post('/xmlconnect/customer/initRegistration?v=', { ...form, buddycode });
  expect(await register('123')).toMatchObject({ status: 'error' });
  expect(await register(ASHA)).toMatchObject({ logged_in: 1 });
  expect(await coins()).toBe(100);
  await shopper.get('/xmlconnect/customer/logout?no_app_code=true');
  await signIn(shopper, ASHA);
  expect(await coins()).toBe(before + 100);
});

it('recognizes members and former members, and lists the cities of the UAE', async () => {
  const member = phone();
  await signIn(member, '9845012345');
  expect(await member.get('/xmlconnect/customer/info')).toMatchObject({
    eligible_for_free_shipping: 1,
    subscription_messages: { savings: {} },
  });
  expect((await signIn(phone(), '9840011223')).answer).toMatchObject({
    eligible_for_free_shipping: 0,
    re_subscription_info: { product_id: '9001' },
  });
  const gulf = await init(phone(), { country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' });
  expect(Object.values(gulf.store_city_map)).toEqual([{ name: 'UAE', options: ['Dubai', 'Sharjah', 'Abu Dhabi'] }]);
  expect(gulf).toMatchObject({
    express_store_info: { store_id: '25' },
    mini_factory_info: { store_id: '35' },
    klv_daily_store_info: { delivery: expect.stringMatching(/^(Today|Tomorrow) \d/) },
  });
});
