import assert from 'node:assert/strict';

import type { BrowserContext, Page, Route } from 'playwright-core';

import { PHONE, journey, type Journey } from './harness';
import { moveToParents, returning } from './returning';
import { press, seen } from './visible';

const CUSTOMERS = { IN: '9876543210', AE: '501234567' };

interface Ledger {
  orders: { number: string; state: string }[];
  payments: { state: string; amount: number }[];
}

/** Comes back to the shop, and goes from an empty cart to the checkout, with goods for more than the smallest order. */
async function checkOut(
  { page, open, signIn }: Journey,
  country: 'IN' | 'AE' = 'IN',
  count = 1,
  mobile = CUSTOMERS[country],
): Promise<void> {
  await returning(page, { country });
  await signIn(mobile);
  await open('/mobile/app/product/sea-bream-whole-cleaned');
  for (let added = 0; added < count; added += 1) {
    await page.getByTestId('incrementButton').click();
    await page
      .getByTestId('goToCart')
      .getByText(`${added + 1} `)
      .or(page.getByTestId('decrementButton'))
      .first()
      .waitFor();
  }
  await page.getByTestId('goToCart').click();
  await press(page, 'proceedToCheckoutButton');
}
async function toReview(given: Journey, country?: 'IN' | 'AE', count?: number): Promise<void> {
  await checkOut(given, country, count);
  await press(given.page, 'proceedToReviewButton');
  await given.page.getByTestId('placeOrderButton').waitFor();
}
const pay = (page: Page, outcome: string) => page.frameLocator('iframe[title=Payment]').locator(`button[value=${outcome}]`).click();
const thanks = (page: Page) => page.getByText('Thank you for your purchase!').waitFor();

journey('an order is paid once, however often the button is pressed', async (given) => {
  const { page, shop, events } = given;
  await toReview(given);
  await page.getByTestId('placeOrderButton').dblclick();
  await pay(page, 'paid');
  await thanks(page);
  assert.equal((await events()).filter(({ name }) => name === 'ViewReview').length, 1);
  const { orders, payments } = (await shop('GET', '/shop/ledger')) as Ledger;
  const sum = ({ state }: { state: string }) => state;
  assert.deepEqual([orders.filter(({ number }) => number === orders[0]?.number).length, payments.map(sum)], [1, ['paid']]);
  await page.getByTestId('continueButton').click();
  await page.getByTestId('searchBox').waitFor();
  // The browser remembers the checkout. It has nothing left to sell.
  await page.goBack();
  await page.getByText('There are no items in your cart.').filter({ visible: true }).waitFor();
});

journey('who pays reads the thanks, also when another window has moved meanwhile', async (given) => {
  const { page, events } = given;
  await toReview(given);
  const other = await page.context().newPage();
  // A cart that it asks for amid the order would lead it to the payment, too.
  const hasCart = other.waitForResponse(/xmlconnect\/cart$/);
  await other.goto('/');
  await hasCart;
  await other.getByText('Indiranagar').first().waitFor();
  await page.getByTestId('placeOrderButton').click();
  await page.frameLocator('iframe[title=Payment]').locator('button[value=paid]').waitFor();
  await moveToParents(other);
  await other.getByText('Yelahanka').first().waitFor();
  await pay(page, 'paid');
  await thanks(page);
  assert.ok((await events()).some(({ name }) => name === 'purchase'));
  await page.getByTestId('continueButton').click();
  await page.getByText('Yelahanka').filter({ visible: true }).first().waitFor();
});

journey('an order costs what its button says, whichever tab or phone has changed the cart', async (given) => {
  const { page, shop } = given;
  await toReview(given);
  const button = page.getByTestId('placeOrderButton');
  const addHalfAKilo = async (context: BrowserContext, amount: string) => {
    const other = await context.newPage();
    await other.goto('/mobile/app/cart');
    await other.getByTestId('increment').first().click();
    await other.getByText(amount).first().waitFor();
    await other.close();
  };
  await addHalfAKilo(page.context(), 'Net: 1kg');
  await button.getByText('INR539.50').waitFor();
  // Nobody tells a phone of what another one does.
  const storageState = await page.context().storageState();
  const phone = await page
    .context()
    .browser()
    ?.newContext({ viewport: PHONE, baseURL: new URL(page.url()).origin, storageState });
  assert.ok(phone);
  await addHalfAKilo(phone, 'Net: 1.5kg');
  await phone.close();
  await button.click();
  await page.getByText('Your order has changed').waitFor();
  await button.getByText('INR934.50').waitFor();
  assert.deepEqual(((await shop('GET', '/shop/ledger')) as Ledger).orders, []);
  await button.click();
  await pay(page, 'paid');
  await thanks(page);
  const { payments } = (await shop('GET', '/shop/ledger')) as Ledger;
  assert.deepEqual(
    payments.map(({ amount }) => amount),
    [934.5],
  );
});

journey('a refused payment is settled at the door, with no more of the app to load', async (given) => {
  const { page, expectErrors } = given;
  // The kit of the sheets comes a moment after the start, which may be now. This road opens none.
  expectErrors(/sheet-body|ERR_FAILED/);
  await toReview(given);
  await page.route('**/*.js', (route) => route.abort());
  await page.getByTestId('placeOrderButton').click();
  await pay(page, 'refused');
  await page.getByTestId('retryPaymentButton').waitFor();
  await page.getByTestId('cashOnDeliveryButton').click();
  await thanks(page);
});

journey('a payment whose answer was lost is found', async (given) => {
  const { page } = given;
  await toReview(given);
  await page.getByTestId('placeOrderButton').click();
  await pay(page, 'lost');
  await thanks(page);
});

journey('an order whose answer was lost is not placed twice', async (given) => {
  const { page, shop, fault, expectErrors } = given;
  expectErrors(/saveOrder|ERR_EMPTY_RESPONSE|lost:|Failed to load/);
  await toReview(given);
  await fault({ path: '/xmlconnect/checkout/saveOrder', kind: 'unheard', times: 1 });
  await page.getByTestId('placeOrderButton').click();
  await page.getByTestId('retryPaymentButton').click();
  await pay(page, 'paid');
  await thanks(page);
  const { payments } = (await shop('GET', '/shop/ledger')) as Ledger;
  assert.equal(payments.filter(({ state }) => state === 'paid').length, 1);
});

journey('an order whose answer was lost is found at the next press, when the cart could not tell at once', async (given) => {
  const { page, shop, fault, expectErrors } = given;
  expectErrors(/saveOrder|xmlconnect\/cart|ERR_EMPTY_RESPONSE|Failed to load/);
  await toReview(given);
  await fault({ path: '/xmlconnect/checkout/saveOrder', kind: 'unheard', times: 1 });
  await fault({ path: '/xmlconnect/cart', kind: 'status', times: 1 });
  await page.getByTestId('placeOrderButton').click();
  await page.getByText('Cancel', { exact: true }).click();
  await page.getByTestId('placeOrderButton').click();
  await page.getByTestId('retryPaymentButton').waitFor();
  assert.equal(((await shop('GET', '/shop/ledger')) as Ledger).orders.length, 1);
});

journey('a payment is told once more when nobody understood it, and nobody is asked to pay again', async (given) => {
  const { page, shop, fault } = given;
  await toReview(given);
  await fault({ path: '/juspay/redirect/success', kind: 'nonsense', times: 1 });
  await fault({ path: '/xmlconnect/checkout/paymentStatus', kind: 'nonsense', times: 1 });
  await page.getByTestId('placeOrderButton').click();
  await pay(page, 'paid');
  await page.getByText("we couldn't confirm your payment").waitFor();
  await page.getByTestId('retryPaymentButton').click();
  await thanks(page);
  const { payments } = (await shop('GET', '/shop/ledger')) as Ledger;
  assert.deepEqual(
    payments.map(({ state }) => state),
    ['paid'],
  );
});

journey('what sold out at the last moment is named, and nothing is ordered', async (given) => {
  const { page, shop } = given;
  await toReview(given);
  await shop('POST', '/shop/sold-out', { goods: '1210' });
  await page.getByTestId('placeOrderButton').click();
  await page.getByText('OK', { exact: true }).click();
  await page.getByText('currently out of stock').first().waitFor();
  await page.getByText('There are no items in your cart.').filter({ visible: true }).waitFor();
  assert.deepEqual(((await shop('GET', '/shop/ledger')) as Ledger).orders, []);
});

journey('the mark of a present goes back when nobody knows how to pay for one, and when the order becomes a cart again', async (given) => {
  const { page, fault } = given;
  await toReview(given);
  await fault({ path: 'isGiftChecked/true', kind: 'error', times: 1 });
  const gift = page.getByTestId('giftOrder');
  await gift.click();
  await page.getByText('Something is wrong at the shop').first().waitFor();
  assert.equal(await gift.getAttribute('aria-checked'), 'false');
  await gift.click();
  await page.getByTestId('paymentMethod-Cash on Delivery').waitFor({ state: 'hidden' });
  await page.getByTestId('placeOrderButton').click();
  await pay(page, 'closed');
  // Whoever gets the present isn't asked for money either, also after the app was closed.
  for (const isNewStart of [false, true]) {
    if (isNewStart) await page.reload();
    await page.getByTestId('retryPaymentButton').waitFor();
    assert.equal(await page.getByTestId('cashOnDeliveryButton').count(), 0);
  }
  // Back in the cart, the goods may become an order that is no present.
  await page.getByTestId('editCartButton').click();
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).click();
  await page.getByTestId('proceedToReviewButton').click();
  await page.getByTestId('paymentMethod-Cash on Delivery').waitFor();
  assert.equal(await gift.getAttribute('aria-checked'), 'false');
});

journey('goods go back from an unpaid order into the cart', async (given) => {
  const { page } = given;
  await toReview(given);
  await page.getByTestId('placeOrderButton').click();
  await pay(page, 'closed');
  await page.getByTestId('editCartButton').click();
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).waitFor();
  await page.getByText('Sea Bream - Whole, Cleaned').filter({ visible: true }).first().waitFor();
});

journey('a coupon shows as it stands, also when the answer to its change was lost', async (given) => {
  const { page, expectErrors } = given;
  expectErrors(/coupon|ERR_CONNECTION_RESET/);
  await toReview(given, 'IN', 3);
  // The shop hears of it; the browser would ask again by itself if the shop broke off.
  const loseNext = (path: string) =>
    page.route(
      path,
      async (route) => {
        await route.fetch();
        await route.abort('connectionreset');
      },
      { times: 1 },
    );
  await loseNext('**/coupon/coupon_code/**');
  await page.getByTestId('applyCouponButton').click();
  await page.getByTestId('applyButton').filter({ visible: true }).first().click();
  await loseNext('**/coupon/remove/**');
  await page.getByTestId('removeCouponButton').click();
  await page.getByTestId('applyCouponButton').waitFor();
});

journey('a coupon, a present and a saved card in the Emirates', async (given) => {
  const { page } = given;
  await toReview(given, 'AE', 3);
  await page.getByTestId('applyCouponButton').click();
  await page.getByTestId('applyButton').filter({ visible: true }).first().click();
  await page.getByTestId('removeCouponButton').waitFor();
  await page.getByTestId('giftOrder').click();
  await page.getByTestId('placeOrderButton').click();
  await page.getByTestId('savedCardPayment').first().click();
  await page.getByTestId('cvvInput').fill('123');
  await page.getByTestId('proceedButton').click();
  await pay(page, 'paid');
  await thanks(page);
});

for (const [gateway, country] of [
  ['razorpay', 'IN'],
  ['ccavenuepay', 'IN'],
  ['ngenius', 'AE'],
] as const) {
  journey(`an order is paid through ${gateway}, at the second attempt`, async (given) => {
    const { page, shop } = given;
    await shop('POST', '/shop/gateway', { gateway });
    await toReview(given, country, country === 'AE' ? 3 : 1);
    const payAt = async (outcome: string) => {
      if (gateway === 'ngenius') {
        await page.getByTestId('newCardPayment').click();
        await page.getByTestId('proceedButton').click();
      }
      await page.frameLocator('iframe:visible').locator(`button[value=${outcome}]`).click();
    };
    await page.getByTestId('placeOrderButton').click();
    await payAt('refused');
    await page.getByTestId('retryPaymentButton').click();
    await payAt('paid');
    await thanks(page);
    const { payments } = (await shop('GET', '/shop/ledger')) as Ledger;
    assert.equal(payments.filter(({ state }) => state === 'paid').length, 1);
  });
}

journey('store credit that covers all of an order pays it', async (given) => {
  const { page, shop } = given;
  await toReview(given, 'AE');
  await page.getByText('AED0.00').filter({ visible: true }).first().waitFor();
  await page.getByTestId('placeOrderButton').click();
  await thanks(page);
  const { orders, payments } = (await shop('GET', '/shop/ledger')) as Ledger;
  assert.deepEqual([orders.length, payments], [1, []]);
});

journey('the next order goes where the last one went, however slowly the shop follows', async (given) => {
  const { page, fault } = given;
  const saved: (string | null)[] = [];
  page.on('request', (request) => {
    if (request.url().includes('saveBillingAddress')) saved.push(new URLSearchParams(request.postData() ?? '').get('billing_address_id'));
  });
  await toReview(given);
  await page.goBack();
  await press(page, 'changeAddressButton');
  await press(page, 'addressItem-502');
  await page.getByTestId('addressItem-502').waitFor({ state: 'detached' });
  await fault({ path: '/xmlconnect/utils/', kind: 'slow', ms: 3000, times: 3 });
  await page.goBack();
  await press(page, 'proceedToCheckoutButton');
  await seen(page, 'proceedToReviewButton').waitFor();
  assert.deepEqual(saved, ['501', '502', '502']);
});

journey('pages and reports name the place that a checkout has moved to, though the shop could not follow', async (given) => {
  const { page, setFlags, fault, events, expectErrors } = given;
  expectErrors(/xmlconnect\/utils|Failed to load/);
  await setFlags({ geo_location_onboarding: '0' });
  // His only address is in Mumbai.
  await checkOut(given, 'IN', 1, '9845012345');
  await press(page, 'addressCard');
  await fault({ path: '/xmlconnect/utils/', kind: 'status', times: 9 });
  await press(page, 'continueButton');
  await press(page, 'changeAddressButton');
  await press(page, 'addNewAddressButton');
  assert.equal(await seen(page, 'postcode').inputValue(), '400050');
  for (const below of ['addNewAddressButton', 'changeAddressButton', 'proceedToCheckoutButton']) {
    await page.goBack();
    await seen(page, below).waitFor();
  }
  await press(page, 'proceedToCheckoutButton');
  await press(page, 'proceedToReviewButton');
  await press(page, 'placeOrderButton');
  await pay(page, 'paid');
  await thanks(page);
  const purchase = (await events()).find(({ sink, name }) => sink === 'engagement' && name === 'Purchase');
  assert.match(JSON.stringify(purchase), /"city":"Mumbai"/);
});

journey('who reviews an order in the Gulf stays there when another window opens', async (given) => {
  const { page } = given;
  await toReview(given, 'AE');
  const other = await page.context().newPage();
  await other.goto('/');
  await other.getByText('Best sellers').first().waitFor();
  await page.waitForTimeout(2000);
  assert.match(page.url(), /review/i);
  await press(page, 'placeOrderButton');
  await thanks(page);
});

journey('who goes back while the checkout loads has left it, with its loader and its failure', async (given) => {
  const { page, open, shop, expectErrors } = given;
  expectErrors(/xmlconnect\/checkout|ERR_FAILED/);
  const isAsked = () => page.waitForRequest(/xmlconnect\/checkout(\?|$)/);
  let answer: (route: Route) => Promise<void> = (route) => route.abort();
  let end = () => undefined as void;
  await page.route(/xmlconnect\/checkout(\?|$)/, async (route) => {
    await new Promise<void>((resolve) => (end = resolve));
    await answer(route);
  });
  await returning(page);
  await open('/mobile/app/product/sea-bream-whole-cleaned');
  await press(page, 'incrementButton');
  await press(page, 'goToCart');
  await press(page, 'proceedToCheckoutButton');
  await seen(page, 'phoneNumber').fill(CUSTOMERS.IN);
  await press(page, 'login');
  await page.getByTestId('otpInput0').waitFor();
  const { code } = (await shop('GET', '/shop/log')) as { code: { text: string } };
  const afterSignIn = isAsked();
  await page.getByTestId('otpInput0').fill(code.text);
  await page.getByTestId('login').last().click();
  await afterSignIn;
  await page.goBack();
  // The loader takes no press away.
  await press(page, 'Cart');
  end();
  await page.waitForTimeout(1000);
  assert.equal(await page.getByTestId('closeButton').count(), 0);

  answer = (route) => route.continue();
  const fromCart = isAsked();
  await press(page, 'proceedToCheckoutButton');
  await fromCart;
  await page.goBack();
  await press(page, 'Cart');
  end();
  await page.waitForTimeout(2000);
  assert.match(page.url(), /cart/);
  await page.unrouteAll();
  await press(page, 'proceedToCheckoutButton');
  await seen(page, 'proceedToReviewButton').waitFor();
});
