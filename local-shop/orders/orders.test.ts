/** @jest-environment node */
import { addToCart, control, goToReview, init, saveOrder, signedInClient, testClient, type TestClient } from '../test-client';

const MUMBAI = { city: 'Mumbai', locality: 'Bandra West', pincode: '400050' };
type Row = { entity_id: string; number: string; status: string; delivery_details: string };

const orderRows = async (client: TestClient): Promise<Row[]> =>
  [(await client.get('/xmlconnect/customer/orderList/count/10/offset/0?no_app_code=true')).item ?? []].flat();
const details = (client: TestClient, id: string) => client.get(`/xmlconnect/customer/orderDetails/order_id/${id}?no_app_code=true`);
const cancel = (client: TestClient, id: string) => client.post('/xmlconnect/customer/cancelOrder?no_app_code=true', { order_id: id });
const tracking = (client: TestClient, id: string) => client.get(`/xmlconnect/customer/getOrderTracking/order_id/${id}`);
const firstRow = async (client: TestClient) => {
  const [row] = await orderRows(client);
  if (!row) throw new Error('no order');
  return row;
};

/** Places an order for a plan and a product, paid with coins and online. */
async function paidOrder() {
  const client = await signedInClient('9845012345', MUMBAI);
  await addToCart(client, '1340', 2);
  await addToCart(client, '9002');
  const delivery = await goToReview(client, '511');
  await client.post('/xmlconnect/checkout/applyStoreCredit?v=2', { storecredit: null });
  const { url } = await saveOrder(client, delivery);
  const sid = /\/sid\/(\d+)\//.exec(url)?.[1];
  await client.post(`/payments/${sid}`, { outcome: 'paid' });
  await client.post(`/juspay/redirect/success/sid/${sid}/src/app`);
  return { client, id: (await firstRow(client)).entity_id };
}

const membershipEnd = async (client: TestClient) =>
  (await client.get('/xmlconnect/customer/getActiveSubscriptions/subscription_type/freeshipping?no_app_code=true')).subscriptions[0].end_at;

it('order lists, details and tracking report matching statuses until the order is delivered', async () => {
  const { client, id } = await paidOrder();
  const stages = [];
  for (const minutes of [0, 1.6, 1, 8, 1]) {
    await control(client, 'pace', { pace: 0, ahead: minutes });
    const active = (await client.get('/xmlconnect/customer/activeorders?np_app_code=true')).active_orders[0].status;
    const { order } = await details(client, id);
    stages.push([
      (await firstRow(client)).status,
      order['@attributes'].label.split(' - ')[1],
      active,
      (await tracking(client, id)).order_tracking_info.order_status,
    ]);
  }
  expect(stages).toEqual([
    ['pending', 'Pending', 'pending', 'packing'],
    ['processing', 'Processing', 'processing', 'packing'],
    ['shipped', 'Shipped', 'complete', 'pickedup'],
    ['shipped', 'Shipped', 'complete', 'pickedup'],
    ['shipped', 'Shipped', 'complete', 'delivered'],
  ]);
  expect(await firstRow(client)).toMatchObject({ is_delivered: '1' });
  expect(await cancel(client, id)).toMatchObject({ status: 'error', message: expect.stringContaining('delivered') });
  expect(await client.get('/xmlconnect/customer/getCreditInfo?no_app_code=true')).toMatchObject({
    kelmerit: { balance: '6.98' },
    storecredit: { balance: '40.00' },
  });
  expect((await client.get('/xmlconnect/customer/info')).subscription_messages.savings).toMatchObject({
    free_delivery_savings: { amount: 320 },
    cashback_savings: { amount: 180 },
    total_savings: { amount: 500 },
  });

  const { rate_order: orderToRate } = await init(client, MUMBAI);
  const { number } = await firstRow(client);
  expect(orderToRate).toMatchObject({ order_id: number });
  const rating = { comment: '', order_id: number, product_id: '1340', rating: 5, source: 'app' };
  expect(await client.post('/xmlconnect/customer/addProductRating', rating)).toEqual({ status: 'success' });
  await client.post('/xmlconnect/customer/addOrderRating', {
    rating: 5,
    source: 'app',
    comment: '',
    order_id: number,
    'val[0]': 0,
    'val[1]': 0,
    'val[2]': 0,
  });
  expect((await init(client, MUMBAI)).rate_order).toBeUndefined();
});

it('an order with a later delivery slot waits, and arrives when the slot starts', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 5, 21), doNotFake: ['setImmediate', 'nextTick', 'setTimeout', 'queueMicrotask'] });
  const { client, id } = await paidOrder();
  const { number } = await firstRow(client);
  const { token } = await client.get('/xmlconnect/customer/info');
  const rider = async () =>
    (
      await testClient({ authorization: `Bearer ${token}` }).get(`/customers/88130/order-tracking/${number}/location`, {
        screenName: 'HomeScreen',
      })
    ).data;
  const statuses = async () => [(await firstRow(client)).status, (await tracking(client, id)).order_tracking_info.order_status];
  jest.setSystemTime(new Date(2027, 0, 5, 23));
  expect(await statuses()).toEqual(['pending', 'packing']);
  expect(await rider()).toMatchObject({
    deliveryStatus: '',
    isOnTimeDelivery: false,
    eta: { etaInMinutes: 0, description: 'Tomorrow : 7:00 am - 9:00 am' },
  });
  jest.setSystemTime(new Date(2027, 0, 6, 6, 55));
  expect(await statuses()).toEqual(['shipped', 'pickedup']);
  expect(await rider()).toMatchObject({ deliveryStatus: 'pickedup', eta: { etaInMinutes: 5 }, rider: { title: 'Manu' } });
  jest.setSystemTime(new Date(2027, 0, 6, 7, 2));
  expect(await statuses()).toEqual(['shipped', 'delivered']);
  jest.useRealTimers();
});

it('formats the time of an order placed shortly after noon as "12:15 pm"', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 5, 12, 15), doNotFake: ['setImmediate', 'nextTick', 'setTimeout', 'queueMicrotask'] });
  const client = await signedInClient();
  await control(client, 'orders', { minutesAgo: 0 });
  expect((await tracking(client, (await firstRow(client)).entity_id)).created_at).toBe('5 Jan 2027, 12:15 pm');
  jest.useRealTimers();
});

it('lists the active order that arrives first on top, because the home screen tracks it', async () => {
  jest.useFakeTimers({ now: new Date(2027, 0, 5, 21), doNotFake: ['setImmediate', 'nextTick', 'setTimeout', 'queueMicrotask'] });
  const client = await signedInClient();
  await addToCart(client, '1340', 2);
  await addToCart(client, '1608');
  await saveOrder(client, await goToReview(client), { payment_method: 'cashondelivery' });
  const { active_orders: active } = await client.get('/xmlconnect/customer/activeorders?np_app_code=true');
  const timeOf = Object.fromEntries((await orderRows(client)).map(({ entity_id, delivery_details }) => [entity_id, delivery_details]));
  expect(active.map(({ entity_id }: Row) => timeOf[entity_id])).toEqual(['5 Jan, within 30 minutes', '6 Jan, 7:00 am - 9:00 am']);
  jest.useRealTimers();
});

it.each([
  ['before it was packed', 0],
  ['while the rider was delivering it', 5],
])('refunds everything for an order that was cancelled %s', async (_, minutes) => {
  const before = await membershipEnd(await signedInClient('9845012345', MUMBAI));
  const { client, id } = await paidOrder();
  expect(await membershipEnd(client)).not.toBe(before);
  await control(client, 'pace', { pace: 0, ahead: minutes });
  expect(await cancel(client, id)).toMatchObject({ status: 'success' });
  expect(await details(client, id)).toMatchObject({
    totals: { grand_total: 'INR1147', refund: 'INR1147', refund_kelmerit: 'INR40', refund_online: 'INR1107' },
  });
  expect(await client.get('/shop/ledger')).toMatchObject({
    payments: [{ state: 'paid', amount: 1107, refunded: 1107 }],
    wallets: [{ kelmerit: 40 }],
  });
  expect(await membershipEnd(client)).toBe(before);
  expect(await tracking(client, id)).toMatchObject({ status: 'error' });
  expect(await cancel(client, id)).toMatchObject({ status: 'error' });
});

it('returns orders in pages and only to their customer, but an invoice even without a sign-in', async () => {
  const client = await signedInClient();
  for (let count = 0; count < 12; count += 1) await control(client, 'orders', { minutesAgo: count });
  const page = async (offset: number) => client.get(`/xmlconnect/customer/orderList/count/10/offset/${offset}?no_app_code=true`);
  expect(await page(0)).toMatchObject({ '@attributes': { orders_count: '12' }, item: { length: 10 } });
  expect((await page(10)).item).toHaveLength(2);
  const { entity_id: id, number } = await firstRow(client);
  const { shipping_address: address, invoice_url: url } = await details(client, id);
  expect(address).toBe(
    'Asha Menon\n12, Lake View, 100 Feet Road\nIndiranagar, Bengaluru 560038\nT: 9876543210\nLand Mark: Near Metro Station',
  );
  const invoice = await testClient().request(new URL(url).pathname, { headers: { 'X-APP-VERSION': '' } });
  expect(await invoice.text()).toMatch(new RegExp(`^%PDF-1.4[^]*order #${number}`));
  const other = await signedInClient('9845012345');
  expect(await details(other, id)).toMatchObject({ status: 'error' });
  expect(await details(testClient(), id)).toMatchObject({ logged_in: '0' });
});

it('formats an address in the UAE without the placeholder postcode', async () => {
  const client = await signedInClient('501234567', {
    country: 'AE',
    city: 'UAE',
    subcity: 'Dubai',
    pincode: '999999',
    locality: 'Al Barsha',
  });
  await control(client, 'orders', { minutesAgo: 1 });
  const { shipping_address: address, seller_address: seller } = await details(client, (await firstRow(client)).entity_id);
  expect(address).toContain('\nAl Barsha, Dubai\n');
  expect(seller).toMatch(/Dubai$/);
});

it('accepts an issue report with a photo, replies to it, and lets the customer close the issue', async () => {
  const client = await signedInClient();
  await control(client, 'orders', { minutesAgo: 60 });
  const { entity_id: id } = await firstRow(client);
  const issues = () => client.get(`/xmlconnect/customer/getOrderIssues/order_id/${id}?v=3`);
  const { submitted_issues: none, help_topics: topics } = await issues();
  expect(topics.map(({ action }: { action: string }) => action)).not.toContain('CANCEL');

  const requestUpload = (hash: string) =>
    client.post(`/customers/88123/orders/${id}/document/generate-signed-url`, {
      filePath: '1798000000000.jpg',
      hash,
      uploadFrom: 'report-issue',
    });
  expect(await requestUpload('wrong')).toMatchObject({ status: 'error' });
  const { data } = await requestUpload(none.hash);
  const uploadPhoto = (url: string) => testClient().request(url.replace(/^http:\/\/[^/]+/, ''), { method: 'PUT', body: 'a photo' });
  expect((await uploadPhoto(data.signedUrl.replace(/sig=.*/, 'sig=1'))).status).toBe(403);
  expect((await uploadPhoto(data.signedUrl)).status).toBe(200);
  expect(await (await testClient().request(new URL(data.imageUrl).pathname)).text()).toBe('a photo');

  const report = (fields: Record<string, string>) =>
    client.post('/xmlconnect/customer/submitOrderIssue', {
      v: 2,
      issue_type: 'Poor quality',
      order_id: id,
      topic_id: '5',
      source: 'app',
      ...fields,
    });
  const poor = JSON.stringify([{ productId: '1340', name: 'Prawns', poor: true }]);
  expect(
    await report({ poor_items: poor, message: '<b>Soft</b>', poor_image_url: data.imageUrl, customer_action: 'ticket' }),
  ).toMatchObject({ show_message_in_app: '1' });
  expect(await report({ poor_items: poor, customer_action: 'ticket' })).toMatchObject({ status: 'error' });
  const { 5: issue } = (await issues()).submitted_issues;
  expect(issue).toMatchObject({ title: 'Poor quality', action_performed: 'open', issueDescription: 'Prawns: <b>Soft</b>' });
  await report({ message: 'It is all right', ticket_no: issue.ticketNumber, customer_action: 'closed' });
  const thread = await client.get('/xmlconnect/customer/getIssueComments', { ticket_number: issue.ticketNumber });
  expect(thread).toMatchObject({
    ticket_status: 'closed',
    comments: [{ body: expect.stringContaining('&lt;b&gt;Soft') }, { done_by_staff: '1' }, { done_by_staff: '0' }],
  });
});
