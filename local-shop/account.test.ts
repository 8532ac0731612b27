/** @jest-environment node */
import { ASHA, init, NEW_CUSTOMER, registrationForm, signedInClient, signIn, testClient } from './test-client';

const OMAR = '501234567';
const OK = { status: 'success' };

it('rejects an OTP without its leading zeros, and even the correct OTP after five wrong attempts', async () => {
  const client = testClient();
  let code = '';
  for (let tries = 0; tries < 500 && !code.startsWith('0'); tries += 1) {
    await client.post('/xmlconnect/otplogin/sendOtp/appid//source/app/medium/whatsapp?v=', { mobile: ASHA });
    code = (await client.get('/shop/log')).code.text;
  }
  expect(code).toMatch(/^0\d{3}$/);
  const verify = (otp: string) =>
    client.post('/xmlconnect/otplogin/verifyOtp', { otp, mobile: ASHA, appid: '', persistent_remember_me: 'on' });
  expect(await verify(String(Number(code)))).toMatchObject({ message: 'Invalid OTP' });
  for (let tries = 0; tries < 4; tries += 1) await verify('12');
  expect(await verify(code)).toMatchObject({ status: 'error', message: expect.stringContaining('Too many attempts') });
  expect((await signIn(client, ASHA)).response).toMatchObject({ logged_in: 1 });
});

it.each(['storecredit', 'kelmerit'])('lists wallet transactions that add up to the balance (%s)', async (type) => {
  const client = testClient();
  await signIn(client, ASHA);
  const { [type]: wallet } = await client.get('/xmlconnect/customer/getCreditInfo?no_app_code=true');
  const { transactions } = await client.get(`/xmlconnect/customer/getCreditTransactions/type/${type}?no_app_code=true`);
  const sum = transactions.reduce((total: number, { credit, debit }: Record<string, string>) => total + Number(credit) - Number(debit), 0);
  expect(sum.toFixed(2)).toBe(wallet.balance);
  expect(Number(wallet.balance)).toBeGreaterThan(0);
});

it('includes store credit from India in the balance only while the delivery location is in India', async () => {
  const client = await signedInClient();
  const credit = async (place: Record<string, string> = {}) => {
    await init(client, place);
    return (await client.get('/xmlconnect/customer/getCreditInfo?no_app_code=true')).storecredit.balance;
  };
  expect([
    await credit({ country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' }),
    await credit(),
  ]).toEqual(['0.00', '250.50']);
});

it('deletes a saved card', async () => {
  const client = testClient();
  await signIn(client, OMAR);
  const cards = () => client.get('/xmlconnect/customer/getSavedCards');
  const { data } = await cards();
  expect(await client.post('/xmlconnect/customer/deleteSavedCard', { card_id: data[0].card_id })).toEqual(OK);
  expect((await cards()).data).toEqual(data.slice(1));
  expect(await client.post('/xmlconnect/customer/deleteSavedCard', { card_id: data[0].card_id })).toMatchObject({ status: 'error' });
});

it('saves survey answers, and does not ask for the referral source again', async () => {
  const client = testClient();
  await signIn(client, ASHA);
  expect(await client.get('/xmlconnect/customer/info')).toMatchObject({
    native_info: { language: 'English' },
    referral_source: { get: 1 },
    subscribed_to_newsletter: 0,
  });
  await client.post('/xmlconnect/customer/setNativeInfo', { language: 'Malayalam', place: 'Kochi' });
  await client.post('/xmlconnect/customer/setReferralSource', { referral_source: 'friend' });
  await client.post('/xmlconnect/customer/subscribeToNewsletter', { email: 'asha@mail.test' });
  const {
    native_info: language,
    referral_source: source,
    subscribed_to_newsletter: newsletter,
  } = await client.get('/xmlconnect/customer/info');
  expect([language, source.get, newsletter]).toEqual([{ language: 'Malayalam', place: 'Kochi' }, undefined, 1]);
});

it('accepts an account deletion for the reason "Other" only with an explanation, and signs the customer out', async () => {
  const client = testClient();
  await signIn(client, ASHA);
  const { delete_reasons: reasons } = await client.get('/xmlconnect/customer/accountPrivacyConfig');
  const other = reasons.find(({ reason }: { reason: string }) => reason === 'Other').id;
  expect(await client.post('/xmlconnect/customer/initiateDeletion', { feedback: '', reasonId: other })).toMatchObject({ status: 'error' });
  expect(await client.post('/xmlconnect/customer/initiateDeletion', { feedback: 'Too far away', reasonId: other })).toMatchObject({
    text: expect.any(String),
  });
  expect(await client.get('/xmlconnect/customer/getSavedCards')).toMatchObject({ logged_in: '0' });
});

it('lists invited friends for a customer, and none for a guest', async () => {
  const client = testClient();
  expect(await client.get('/xmlconnect/referral/referralList/')).toEqual([]);
  await signIn(client, ASHA);
  expect(await client.get('/xmlconnect/referral/referralList/')).not.toEqual([]);
});

it('gives coins to an invited new customer and to the friend who invited them', async () => {
  const client = testClient();
  const coins = async () => Number((await client.get('/xmlconnect/customer/getCreditInfo?no_app_code=true')).kelmerit.balance);
  await signIn(client, ASHA);
  const before = await coins();
  await client.get('/xmlconnect/customer/logout?no_app_code=true');
  const { otp } = await signIn(client, NEW_CUSTOMER);
  const form = registrationForm(otp);
  const register = (buddycode: string) => client.post('/xmlconnect/customer/initRegistration?v=', { ...form, buddycode });
  expect(await register('123')).toMatchObject({ status: 'error' });
  expect(await register(ASHA)).toMatchObject({ logged_in: 1 });
  expect(await coins()).toBe(100);
  await client.get('/xmlconnect/customer/logout?no_app_code=true');
  await signIn(client, ASHA);
  expect(await coins()).toBe(before + 100);
});

it('returns the savings of a member, and the renewal offer of a former member', async () => {
  const member = testClient();
  await signIn(member, '9845012345');
  expect(await member.get('/xmlconnect/customer/info')).toMatchObject({
    eligible_for_free_shipping: 1,
    subscription_messages: { savings: {} },
  });
  expect((await signIn(testClient(), '9840011223')).response).toMatchObject({
    eligible_for_free_shipping: 0,
    re_subscription_info: { product_id: '9001' },
  });
});

it('the init response for the UAE contains the cities with delivery and the stores of the selected city', async () => {
  const response = await init(testClient(), { country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' });
  expect(Object.values(response.store_city_map)).toEqual([{ name: 'UAE', options: ['Dubai', 'Sharjah', 'Abu Dhabi'] }]);
  expect(response).toMatchObject({
    express_store_info: { store_id: '25' },
    mini_factory_info: { store_id: '35' },
    klv_daily_store_info: { delivery: expect.stringMatching(/^(Today|Tomorrow) \d/) },
  });
});
