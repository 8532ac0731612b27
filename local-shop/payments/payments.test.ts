/** @jest-environment node */
import { addToCart, cartItemsIn, control, goToReview, init, saveOrder, signedInClient, type TestClient } from '../test-client';

const OMAR = '501234567';
const DUBAI = { country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' };

const ledger = (client: TestClient) => client.get('/shop/ledger');
const paymentStates = async (client: TestClient) =>
  ((await ledger(client)).payments as { sid: string; state: string; refunded: number }[]).map(({ state }) => state);
const sidOf = ({ url }: { url: string }) => /\/sid\/(\w+)\//.exec(url)?.[1] ?? '';
const selectOutcome = async (client: TestClient, sid: string, outcome: string) =>
  (await client.post(`/payments/${sid}`, { outcome })).report;
const status = (client: TestClient) => client.get('/xmlconnect/checkout/paymentStatus');
const retry = (client: TestClient, sid: string, paymentMethod: string) =>
  client.post(`/xmlconnect/checkout/retry/sid/${sid}`, { paymentMethod });

/**
 * Sends an order without paying for it. The customer is a member without store credit, so the payment is exactly the
 * price of the products.
 */
async function unpaidOrder() {
  const client = await signedInClient('9845012345', { city: 'Mumbai', locality: 'Bandra West', pincode: '400050' });
  await addToCart(client, '1340', 2);
  const response = await saveOrder(client, await goToReview(client, '511'));
  return { client, response, sid: sidOf(response) };
}

afterEach(() => jest.useRealTimers());

it('charges an order only once, even if its payment is confirmed twice', async () => {
  const { client, response, sid } = await unpaidOrder();
  expect(response).toMatchObject({ pg: 'juspay', url: expect.stringMatching(/^[^_]+_(\d+)_1\/sid\/\d+\/$/) });
  expect(cartItemsIn(await client.get('/xmlconnect/cart'))).toEqual([]);
  const { options } = await client.get(new URL(response.url).pathname, { medium: 'android' });
  expect(options.payload).toMatchObject({ orderId: expect.stringMatching(/^\d+$/) });
  const page = await client.request(`/payments/juspay?request=${encodeURIComponent(JSON.stringify({ payload: options.payload }))}`);
  expect(page.headers.get('location')).toBe(`/payments/juspay/${sid}`);
  expect(await (await client.request('/payments/juspay?request=7')).text()).toContain('process_result');

  const event = {
    event_id: 'e',
    platform: 'android',
    app_version: '7.4.1',
    user_id: '88130',
    order_id: options.payload.orderId,
    event_details: '{}',
  };
  expect(await client.post('/xmlconnect/events/juspayEvent', event)).toEqual({ status: 'success' });

  const confirm = () => client.post(`/juspay/redirect/success/sid/${sid}/src/app`);
  expect(await confirm()).toMatchObject({ status: 'error' });
  expect(await selectOutcome(client, sid, 'paid')).toMatchObject({ event: 'process_result', error: false });
  expect(await status(client)).toMatchObject({ status: 3 });
  expect((await init(client)).pending_payment).toEqual({ sid });
  expect(await confirm()).toEqual({ status: 'success', order_id: options.payload.orderId });
  expect(await confirm()).toMatchObject({ order_id: options.payload.orderId });
  expect(await status(client)).toMatchObject({ status: 1 });
  expect((await init(client)).pending_payment).toBeUndefined();
  expect(await paymentStates(client)).toEqual(['paid']);
});

it('finds an unpaid order only in the country where it was placed', async () => {
  const { client, sid } = await unpaidOrder();
  expect((await init(client, DUBAI)).pending_payment).toBeUndefined();
  expect([await status(client), await retry(client, sid, 'online')]).toEqual(
    Array(2).fill({ status: 'error', message: 'You have no unpaid orders' }),
  );
  expect((await init(client)).pending_payment).toEqual({ sid });
  expect(await retry(client, sid, 'online')).toMatchObject({ pg: 'juspay' });
});

it.each([
  ['is "not paid" if the bank declines the payment', 'refused', 'failed', 0, 0, ['refused']],
  ['is "not paid" if the customer closes the payment page', 'closed', 'backpressed', 0, 0, ['closed']],
  ['changes from "pending" to "placed" if the payment succeeds, but the app receives an error', 'lost', 'failed', 3, 1, ['paid']],
  ['changes from "pending" to "placed" if the customer approves the payment later', 'later', 'failed', 3, 1, ['paid']],
  ['changes from "pending" to "not paid" if the payment fails later', 'never', 'failed', 3, 0, ['refused']],
])('the payment status %s', async (_, outcome, reported, statusNow, statusLater, states) => {
  const { client, sid } = await unpaidOrder();
  expect(await selectOutcome(client, sid, outcome)).toMatchObject({ error: true, payload: { status: reported } });
  expect((await status(client)).status).toBe(statusNow);
  jest.useFakeTimers({ now: Date.now() + 10_000, doNotFake: ['setImmediate', 'nextTick', 'setTimeout', 'queueMicrotask'] });
  expect((await status(client)).status).toBe(statusLater);
  expect(await paymentStates(client)).toEqual(states);
});

it('accepts only one payment for an order, and refunds or rejects the others', async () => {
  const { client, sid } = await unpaidOrder();
  await selectOutcome(client, sid, 'paid');
  const second = sidOf(await retry(client, sid, 'online'));
  const third = sidOf(await retry(client, sid, 'online'));
  await selectOutcome(client, second, 'paid');
  await client.post(`/juspay/redirect/success/sid/${second}/src/app`);
  expect(await selectOutcome(client, third, 'paid')).toMatchObject({ error: true });
  expect(await paymentStates(client)).toEqual(['returned', 'paid', 'refused']);
  expect(await client.post(`/juspay/redirect/success/sid/${sid}/src/app`)).toMatchObject({ status: 'success' });
  expect(await retry(client, sid, 'online')).toMatchObject({ url: expect.stringContaining('/checkout/onepage/success/order/'), pg: '' });
});

it('offers cash on delivery, cancellation or a return to the cart for an unpaid order', async () => {
  const onDelivery = await unpaidOrder();
  expect(await retry(onDelivery.client, '', 'cashondelivery')).toMatchObject({ url: expect.stringContaining('/success/'), pg: '' });
  const cancelled = await unpaidOrder();
  expect(await retry(cancelled.client, cancelled.sid, 'cancel')).toMatchObject({
    url: expect.stringContaining('checkout/onepage/cancelled/'),
  });
  expect(await status(cancelled.client)).toMatchObject({ cancelled: 1 });
  const returned = await unpaidOrder();
  expect(await returned.client.get('/xmlconnect/checkout/reviewCart/')).toEqual({ status: 'success' });
  expect(cartItemsIn(await returned.client.get('/xmlconnect/cart'))).toMatchObject([{ entity_id: '1340', qty: '2.0000' }]);
});

it('reports a Razorpay payment that the customer has cancelled, and accepts a payment through CCAvenue', async () => {
  const { client, sid } = await unpaidOrder();
  await control(client, 'gateway', { gateway: 'razorpay' });
  const razorpay = await retry(client, sid, 'online');
  const { options } = await client.get(new URL(razorpay.url).pathname, { medium: 'ios' });
  expect(options).toMatchObject({ amount: 69800, currency: 'INR' });
  expect(await selectOutcome(client, sidOf(razorpay), 'closed')).toEqual({ reject: { code: 'closed' } });
  await control(client, 'gateway', { gateway: 'ccavenuepay' });
  const page = await retry(client, sid, 'online');
  const form = { method: 'POST', headers: { 'content-type': 'application/x-www-form-urlencoded' }, body: 'outcome=paid' };
  const paid = await client.request(`/payments/${sidOf(page)}`, form);
  expect(paid.headers.get('location')).toMatch(/\/checkout\/return\/success\/order\/\d+\/$/);
  expect(await status(client)).toMatchObject({ status: 1 });
});

it('accepts a saved card in the UAE, and saves a new card only once', async () => {
  const client = await signedInClient(OMAR, DUBAI);
  await addToCart(client, '1221', 3);
  const review = await goToReview(client, '601');
  const { url, pg } = await saveOrder(client, review);
  expect(pg).toBe('ngenius');
  const payload = await client.get(new URL(url).pathname, { medium: 'android' });
  expect(payload).toMatchObject({ savedCards: [{ id: '9', scheme: 'visa', maskedPan: '4111********1111' }, {}], isCvvRequired: true });
  const pay = (cvv: string) => client.post(new URL(payload.paymentUrl).pathname, { card_id: '9', cvv });
  expect(await pay('1')).toMatchObject({ status: 'error' });
  expect(await pay('123')).toEqual({ data: { reference: sidOf({ url }), state: 'AWAIT_3DS', '3ds2': expect.anything() } });
  expect(await selectOutcome(client, sidOf({ url }), 'paid')).toEqual({ resolve: { status: 'Success' } });
  const confirm = () => client.get(new URL(payload.redirectUrl).pathname, { should_save_card: 1 });
  expect(await confirm()).toMatchObject({ order_id: payload.orderId });
  expect(await confirm()).toMatchObject({ order_id: payload.orderId });
  expect((await client.get('/xmlconnect/customer/getSavedCards')).data).toHaveLength(3);
});
