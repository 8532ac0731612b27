/** @jest-environment node */
import { addToCart, cartItemsIn, control, goToReview, saveOrder, signedInClient, type TestClient } from '../test-client';

/**
 * With igkc=1 in the query, the request recalculates the credit but leaves the choice of coins as
 * it is. Without it, the request selects the coins.
 */
const applyStoreCredit = (client: TestClient, query = '') =>
  client.post(`/xmlconnect/checkout/applyStoreCredit?v=2${query}`, { storecredit: null });
const orderReview = (client: TestClient) => client.get('/xmlconnect/checkout/orderReview');
/**
 * Returns the store credit first and the coins second, both as text with two decimals.
 */
const balances = async (client: TestClient) => {
  const { storecredit, kelmerit } = await client.get('/xmlconnect/customer/getCreditInfo?no_app_code=true');
  return [storecredit.balance, kelmerit.balance];
};

/** Calculates the total of the review as the app does. */
function shownTotal({ totals, misc_item: addOns = [] }: Awaited<ReturnType<typeof orderReview>>, plan: number) {
  // The review also lists add-ons that are merely offered, so only those marked as added count.
  // The list may be absent altogether.
  const addedPrice = addOns
    .filter((each: { is_added: string }) => each.is_added === '1')
    .reduce((sum: number, each: { price: string }) => sum + Number(each.price), 0);
  const grand = Number(totals.grand_total.value);
  // With a plan, the shipping charge is taken out of the grand total, and the plan and its add-ons
  // are put on top: 349 without shipping plus 149 for the plan gives 498.
  return plan ? grand - Number(totals.shipping?.value ?? 0) + plan + addedPrice : grand;
}

// The last column is the price of the plan, and 0 means that no plan is added.
it.each([
  ['products only', [], 0],
  ['an add-on', ['klvd-548'], 0],
  ['a plan', [], 149],
  ['a plan and add-ons', ['klvd-548', 'klvd-534'], 149],
])('charges the total that the order review shows, with %s', async (_, addOns, plan) => {
  const client = await signedInClient('9840011223', { city: 'Chennai', locality: 'Besant Nagar', pincode: '600090' });
  await addToCart(client, '1340');
  if (plan) await addToCart(client, '9001');
  for (const product of addOns) await client.post('/xmlconnect/cart/addMiscItem', { product });
  const delivery = await goToReview(client, '521');
  const shown = shownTotal(await orderReview(client), plan);
  await saveOrder(client, delivery);
  // The ledger shows the amount that was really charged, so the test compares it with the total
  // that the customer saw, not with another calculation of the review.
  const { payments } = await client.get('/shop/ledger');
  expect(payments[0].amount).toBeCloseTo(shown, 5);
  // The plan replaces the delivery charge of 40, the first add-on costs 30 and the second 18. The
  // last row therefore gives 349 + 149 + 30 + 18 = 546.
  expect(shown).toBe(349 + (plan || 40) + (addOns.length && 30) + (addOns.length > 1 ? 18 : 0));
});

it('deducts store credit automatically when the order is sent, but coins only if the customer has selected them', async () => {
  const client = await signedInClient();
  await addToCart(client, '1340');
  const delivery = await goToReview(client);
  // The coins are reported as applicable but not deducted, because nobody has selected them yet.
  // Once they are selected, the same request keeps them, until they are removed.
  expect(await applyStoreCredit(client, '&igkc=1')).toMatchObject({ credits: '250.50', kelmerits: '0', kelcoin_applicable: '100.50' });
  expect(await applyStoreCredit(client)).toMatchObject({ kelmerits: '100.50' });
  expect(await applyStoreCredit(client, '&igkc=1')).toMatchObject({ kelmerits: '100.50' });
  await client.post('/xmlconnect/checkout/removekelcoin');
  expect(await applyStoreCredit(client, '&igkc=1')).toMatchObject({ kelmerits: '0' });
  await applyStoreCredit(client);
  // Store credit and coins make 351 together, while the product and its delivery cost 349 + 40 =
  // 389. The remaining 38 still needs the payment gateway.
  expect(await saveOrder(client, delivery)).toMatchObject({ pg: 'juspay' });
  // The wallet is charged as soon as the order is sent, before the gateway has been paid.
  // Cancelling the payment must therefore give back both amounts.
  expect(await balances(client)).toEqual(['0.00', '0.00']);
  await client.post('/xmlconnect/checkout/retry/sid/', { paymentMethod: 'cancel' });
  expect(await balances(client)).toEqual(['250.50', '100.50']);
});

it('needs no payment gateway if the wallet covers the whole order', async () => {
  const client = await signedInClient();
  await addToCart(client, '1410');
  const delivery = await goToReview(client);
  await applyStoreCredit(client);
  expect(await saveOrder(client, delivery)).toMatchObject({ url: expect.stringContaining('/checkout/onepage/success/order/'), pg: '' });
  // Store credit is spent before coins: the order takes all of the 250.50, and then 54.50 of the
  // 100.50 in coins.
  expect(await balances(client)).toEqual(['0.00', '46.00']);
});

it('splits a purchase into deliveries whose totals add up to the total of the purchase', async () => {
  const client = await signedInClient();
  await addToCart(client, '1340', 2);
  await addToCart(client, '1608');
  await client.get('/xmlconnect/cart/coupon/coupon_code/FRESH10');
  const { url } = await saveOrder(client, await goToReview(client), { payment_method: 'cashondelivery' });
  // The response contains the number of the purchase only as part of the success URL.
  const number = /\/order\/(\d+)\//.exec(url)?.[1];
  const { orders } = await client.get(`/xmlconnect/checkout/getOrderConfirmation/order_id/${number}`);
  const [parent, ...parts] = JSON.parse(orders) as { type: string; order_total: string; order_items: unknown[] }[];
  expect(parent).toMatchObject({ order_id: number, type: 'parent', savings: '262.70' });
  // The parent record comes first and has no items of its own, so the two products are expected in
  // the parts. The parent isn't an active order either, which leaves two below.
  expect(parts.map(({ order_items: items }) => items.length)).toEqual([1, 1]);
  expect(parts.reduce((sum, { order_total: total }) => sum + Number(total), 0)).toBeCloseTo(Number(parent?.order_total), 5);
  expect((await client.get('/xmlconnect/customer/activeorders?np_app_code=true')).active_orders).toHaveLength(2);
});

it('an add-on joins the standard delivery if the order also has an express delivery', async () => {
  const client = await signedInClient();
  // The express product goes into the cart first on purpose. An add-on that simply joined the
  // first delivery would end up with 1608 instead of 1340.
  await addToCart(client, '1608');
  await addToCart(client, '1340', 2);
  await client.post('/xmlconnect/cart/addMiscItem', { product: 'klvd-548' });
  const { url } = await saveOrder(client, await goToReview(client), { payment_method: 'cashondelivery' });
  const { orders } = await client.get(`/xmlconnect/checkout/getOrderConfirmation/order_id/${/\/order\/(\d+)\//.exec(url)?.[1]}`);
  const parts = JSON.parse(orders) as { order_items: { product_id: string }[] }[];
  expect(parts.map((part) => part.order_items.map((item) => item.product_id))).toEqual([[], ['1608'], ['1340', 'klvd-548']]);
});

it('places an order even if its response is lost', async () => {
  const client = await signedInClient();
  await addToCart(client, '1340', 2);
  const delivery = await goToReview(client);
  // The fault hits the response and not the request, so the client sees a failure although the
  // order exists. The empty cart and the single order in the ledger prove this.
  await control(client, 'faults', { path: 'saveOrder', kind: 'lost-response' });
  await expect(saveOrder(client, delivery)).rejects.toThrow();
  expect(cartItemsIn(await client.get('/xmlconnect/cart'))).toEqual([]);
  expect((await client.get('/shop/ledger')).orders).toHaveLength(1);
});

it('accepts a slot for a few minutes after its cutoff time', async () => {
  // Minutes count from 7:00, and negative ones roll back into the previous hour, so -1 is 6:59.
  const at = (minutes: number) => new Date(2027, 0, 5, 7, minutes);
  // Only the clock should be fake. The listed functions stay real because the requests need them
  // to complete, and nothing here advances fake timers.
  jest.useFakeTimers({ now: at(-1), doNotFake: ['setImmediate', 'nextTick', 'setTimeout', 'queueMicrotask'] });
  const client = await signedInClient();
  await addToCart(client, '1340', 2);
  const delivery = await goToReview(client);
  // The late attempt comes first, and the clock then goes back from 7:06 to 7:02. This works
  // because a rejected order leaves the cart and the selected delivery untouched, so the same
  // delivery can be sent again.
  jest.setSystemTime(at(6));
  expect(await saveOrder(client, delivery)).toMatchObject({ message: 'Selected slot is not available' });
  jest.setSystemTime(at(2));
  expect(await saveOrder(client, delivery)).toMatchObject({ url: expect.any(String) });
  // The tests below share this module and need the real clock.
  jest.useRealTimers();
});

describe('rejected orders', () => {
  it('rejects an order that was already placed, or that has an unavailable slot or payment method', async () => {
    const client = await signedInClient();
    await addToCart(client, '1340', 2);
    const delivery = await goToReview(client);
    // The slot is still available at this point, so the rejection comes from combining cash on
    // delivery with a gift.
    expect(await saveOrder(client, delivery, { payment_method: 'cashondelivery', is_gift: 1 })).toMatchObject({ status: 'error' });
    await control(client, 'sold-out', { slots: delivery.slot });
    const { message, slots } = await saveOrder(client, delivery);
    expect(message).toBe('Selected slot is not available');
    // The quotes make the search match a whole key of the JSON text, not a part of a longer slot
    // value.
    expect(slots.slots).not.toContain(`"${delivery.slot}"`);
    expect(slots.default_slot).not.toBe(delivery.slot);
    // The review is repeated to select a slot that is still available. Sending this delivery twice
    // then shows that a placed order can't be placed again.
    const otherDelivery = await goToReview(client);
    expect(await saveOrder(client, otherDelivery)).toMatchObject({ url: expect.any(String) });
    expect(await saveOrder(client, otherDelivery)).toEqual({
      status: 'error',
      message: 'There was an error processing your order. Please try again.',
    });
  });

  it('rejects an order with a sold-out product, and explains this once, in the next cart response', async () => {
    const client = await signedInClient();
    await addToCart(client, '1340', 2);
    await addToCart(client, '1410');
    const delivery = await goToReview(client);
    // The product sells out after the review, so saving the order is the first step that can
    // notice it.
    await control(client, 'sold-out', { products: '1410' });
    expect(await saveOrder(client, delivery)).toMatchObject({ message: 'There was an error processing your order. Please try again.' });
    const cart = await client.get('/xmlconnect/cart');
    expect(cart.messages.message.text).toBe('Some of the products are currently out of stock and have been removed from the cart');
    expect(cartItemsIn(cart)).toHaveLength(1);
    // Reading the cart consumes the message, so a second read must not repeat it.
    expect((await client.get('/xmlconnect/cart')).messages).toBeUndefined();
  });
});
