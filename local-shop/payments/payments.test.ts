/** @jest-environment node */
import { add, customer, init, linesOf, rule, saveOrder, toReview, type Phone } from '../test-phone';

const OMAR = '501234567';
const DUBAI = { country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' };

const ledger = (shopper: Phone) => shopper.get('/shop/ledger');
const payments = async (shopper: Phone) =>
  ((await ledger(shopper)).payments as { sid: string; state: string; refunded: number }[]).map(({ state }) => state);
const sidOf = ({ url }: { url: string }) => /\/sid\/(\w+)\//.exec(url)?.[1] ?? '';
const choose = async (shopper: Phone, sid: string, outcome: string) => (await shopper.post(`/payments/${sid}`, { outcome })).report;
const status = (shopper: Phone) => shopper.get('/xmlconnect/checkout/paymentStatus');
const retry = (shopper: Phone, sid: string, paymentMethod: string) =>
  shopper.post(`/xmlconnect/checkout/retry/sid/${sid}`, { paymentMethod });

/**
 * Sends an order without paying for it. The customer is a member without store credit, so the payment is exactly the
 * price of the products.
 */
async function unpaid() {
  const shopper = await customer('9845012345', { city: 'Mumbai', locality: 'Bandra West', pincode: '400050' });
  await add(shopper, '1340', 2);
  const answer = await saveOrder(shopper, await toReview(shopper, '511'));
  return { shopper, answer, sid: sidOf(answer) };
}

afterEach(() => jest.useRealTimers());

it('charges an order only once, even if its payment is confirmed twice', async () => {
  const { shopper, answer, sid } = await unpaid();
  expect(answer).toMatchObject({ pg: 'juspay', url: expect.stringMatching(/^[^_]+_(\d+)_1\/sid\/\d+\/$/) });
  expect(linesOf(await shopper.get('/xmlconnect/cart'))).toEqual([]);
  const { options } = await shopper.get(new URL(answer.url).pathname, { medium: 'android' });
  expect(options.payload).toMatchObject({ orderId: expect.stringMatching(/^\d+$/) });
  const page = await shopper.ask(`/payments/juspay?request=${encodeURIComponent(JSON.stringify({ payload: options.payload }))}`);
  expect(page.headers.get('location')).toBe(`/payments/juspay/${sid}`);
  expect(await (await shopper.ask('/payments/juspay?request=7')).text()).toContain('process_result');

  const event = {
    event_id: 'e',
    platform: 'android',
    app_version: '7.4.1',
    user_id: '88130',
    order_id: options.payload.orderId,
    event_details: '{}',
  };
  expect(await shopper.post('/xmlconnect/events/juspayEvent', event)).toEqual({ status: 'success' });

  const confirm = () => shopper.post(`/juspay/redirect/success/sid/${sid}/src/app`);
  expect(await confirm()).toMatchObject({ status: 'error' });
  expect(await choose(shopper, sid, 'paid')).toMatchObject({ event: 'process_result', error: false });
  expect(await status(shopper)).toMatchObject({ status: 3 });
  expect((await init(shopper)).pending_payment).toEqual({ sid });
  expect(await confirm()).toEqual({ status: 'success', order_id: options.payload.orderId });
  expect(await confirm()).toMatchObject({ order_id: options.payload.orderId });
  expect(await status(shopper)).toMatchObject({ status: 1 });
  expect((await init(shopper)).pending_payment).toBeUndefined();
  expect(await payments(shopper)).toEqual(['paid']);
});

it('only accepts a payment in the country where the order was placed', async () => {
  const { shopper, sid } = await unpaid();
  expect((await init(shopper, DUBAI)).pending_payment).toBeUndefined();
  expect([await status(shopper), await retry(shopper, sid, 'online')]).toEqual(
    Array(2).fill({ status: 'error', message: 'You have no unpaid orders' }),
  );
  expect((await init(shopper)).pending_payment).toEqual({ sid });
  expect(await retry(shopper, sid, 'online')).toMatchObject({ pg: 'juspay' });
});

it.each([
  ['refused', 'failed', 0, 0, ['refused']],
  ['closed', 'backpressed', 0, 0, ['closed']],
  ['lost', 'failed', 3, 1, ['paid']],
  ['later', 'failed', 3, 1, ['paid']],
  ['never', 'failed', 3, 0, ['refused']],
])('reports the payment status immediately and ten seconds later, for the outcome "%s"', async (outcome, told, now, soon, states) => {
  const { shopper, sid } = await unpaid();
  expect(await choose(shopper, sid, outcome)).toMatchObject({ error: true, payload: { status: told } });
  expect((await status(shopper)).status).toBe(now);
  jest.useFakeTimers({ now: Date.now() + 10_000, doNotFake: ['setImmediate', 'nextTick', 'setTimeout', 'queueMicrotask'] });
  expect((await status(shopper)).status).toBe(soon);
  expect(await payments(shopper)).toEqual(states);
});

it('refunds further payments for an order that is already paid', async () => {
  const { shopper, sid } = await unpaid();
  await choose(shopper, sid, 'paid');
  const second = sidOf(await retry(shopper, sid, 'online'));
  const third = sidOf(await retry(shopper, sid, 'online'));
  await choose(shopper, second, 'paid');
  await shopper.post(`/juspay/redirect/success/sid/${second}/src/app`);
  expect(await choose(shopper, third, 'paid')).toMatchObject({ error: true });
  expect(await shopper.post(`/juspay/redirect/success/sid/${sid}/src/app`)).toMatchObject({ status: 'success' });
  expect(await payments(shopper)).toEqual(['returned', 'paid', 'refused']);
  expect(await retry(shopper, sid, 'online')).toMatchObject({ url: expect.stringContaining('/checkout/onepage/success/order/'), pg: '' });
});

it('offers cash on delivery, cancellation or a return to the cart for an unpaid order', async () => {
  const atTheDoor = await unpaid();
  expect(await retry(atTheDoor.shopper, '', 'cashondelivery')).toMatchObject({ url: expect.stringContaining('/success/'), pg: '' });
  const given = await unpaid();
  expect(await retry(given.shopper, given.sid, 'cancel')).toMatchObject({ url: expect.stringContaining('checkout/onepage/cancelled/') });
  expect(await status(given.shopper)).toMatchObject({ cancelled: 1 });
  const edited = await unpaid();
  expect(await edited.shopper.get('/xmlconnect/checkout/reviewCart/')).toEqual({ status: 'success' });
  expect(linesOf(await edited.shopper.get('/xmlconnect/cart'))).toMatchObject([{ entity_id: '1340', qty: '2.0000' }]);
});

it('accepts payments through Razorpay and CCAvenue', async () => {
  const { shopper, sid } = await unpaid();
  await rule(shopper, 'gateway', { gateway: 'razorpay' });
  const razorpay = await retry(shopper, sid, 'online');
  const { options } = await shopper.get(new URL(razorpay.url).pathname, { medium: 'ios' });
  expect(options).toMatchObject({ amount: 69800, currency: 'INR' });
  expect(await choose(shopper, sidOf(razorpay), 'closed')).toEqual({ reject: { code: 'closed' } });
  await rule(shopper, 'gateway', { gateway: 'ccavenuepay' });
  const page = await retry(shopper, sid, 'online');
  const form = { method: 'POST', headers: { 'content-type': 'application/x-www-form-urlencoded' }, body: 'outcome=paid' };
  const paid = await shopper.ask(`/payments/${sidOf(page)}`, form);
  expect(paid.headers.get('location')).toMatch(/\/checkout\/return\/success\/order\/\d+\/$/);
  expect(await status(shopper)).toMatchObject({ status: 1 });
});

it('accepts a saved card in the UAE, and saves a new card only once', async () => {
  const shopper = await customer(OMAR, DUBAI);
  await add(shopper, '1221', 3);
  const review = await toReview(shopper, '601');
  const { url, pg } = await saveOrder(shopper, review);
  expect(pg).toBe('ngenius');
  const payload = await shopper.get(new URL(url).pathname, { medium: 'android' });
  expect(payload).toMatchObject({ savedCards: [{ id: '9', scheme: 'visa', maskedPan: '4111********1111' }, {}], isCvvRequired: true });
  const pay = (cvv: string) => shopper.post(new URL(payload.paymentUrl).pathname, { card_id: '9', cvv });
  expect(await pay('1')).toMatchObject({ status: 'error' });
  expect(await pay('123')).toEqual({ data: { reference: sidOf({ url }), state: 'AWAIT_3DS', '3ds2': expect.anything() } });
  expect(await choose(shopper, sidOf({ url }), 'paid')).toEqual({ resolve: { status: 'Success' } });
  const confirm = () => shopper.get(new URL(payload.redirectUrl).pathname, { should_save_card: 1 });
  expect(await confirm()).toMatchObject({ order_id: payload.orderId });
  expect(await confirm()).toMatchObject({ order_id: payload.orderId });
  expect((await shopper.get('/xmlconnect/customer/getSavedCards')).data).toHaveLength(3);
});
