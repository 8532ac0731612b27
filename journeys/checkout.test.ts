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

/** Signs in and goes from an empty cart to checkout, with products above the minimum order value. */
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

journey('a double tap on the order button places and charges the order only once', async (given) => {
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
  // The browser history still contains the checkout, but the cart is empty now.
  await page.goBack();
  await page.getByText('There are no items in your cart.').filter({ visible: true }).waitFor();
});

journey('a paid order leads to the thank-you screen, even if another window has changed the delivery location', async (given) => {
  const { page, events } = given;
  await toReview(given);
  const other = await page.context().newPage();
  // Wait for the cart request of the other window. If it ran while the order is unpaid,
  // that window would open the payment as well.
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

journey('the customer pays the amount on the order button, even if another tab or device has changed the cart', async (given) => {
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
  // Windows of the same browser notify each other of changes, devices don't.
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

journey('a customer can switch to cash on delivery after a refused payment, without loading more scripts', async (given) => {
  const { page, expectErrors } = given;
  // The code of the bottom sheets loads shortly after launch, so it may fail here. This journey opens no sheet.
  expectErrors(/sheet-body|ERR_FAILED/);
  await toReview(given);
  await page.route('**/*.js', (route) => route.abort());
  await page.getByTestId('placeOrderButton').click();
  await pay(page, 'refused');
  await page.getByTestId('retryPaymentButton').waitFor();
  await page.getByTestId('cashOnDeliveryButton').click();
  await thanks(page);
});

journey('an order is confirmed even if the payment result was lost', async (given) => {
  const { page } = given;
  await toReview(given);
  await page.getByTestId('placeOrderButton').click();
  await pay(page, 'lost');
  await thanks(page);
});

journey('an order is not placed twice if the response to the first attempt was lost', async (given) => {
  const { page, shop, fault, expectErrors } = given;
  expectErrors(/saveOrder|ERR_EMPTY_RESPONSE|lost:|Failed to load/);
  await toReview(given);
  await fault({ path: '/xmlconnect/checkout/saveOrder', kind: 'lost-response', times: 1 });
  await page.getByTestId('placeOrderButton').click();
  await page.getByTestId('retryPaymentButton').click();
  await pay(page, 'paid');
  await thanks(page);
  const { payments } = (await shop('GET', '/shop/ledger')) as Ledger;
  assert.equal(payments.filter(({ state }) => state === 'paid').length, 1);
});

journey('a second tap on the order button finds an order whose response was lost, even if the cart request failed too', async (given) => {
  const { page, shop, fault, expectErrors } = given;
  expectErrors(/saveOrder|xmlconnect\/cart|ERR_EMPTY_RESPONSE|Failed to load/);
  await toReview(given);
  await fault({ path: '/xmlconnect/checkout/saveOrder', kind: 'lost-response', times: 1 });
  await fault({ path: '/xmlconnect/cart', kind: 'status', times: 1 });
  await page.getByTestId('placeOrderButton').click();
  await page.getByText('Cancel', { exact: true }).click();
  await page.getByTestId('placeOrderButton').click();
  await page.getByTestId('retryPaymentButton').waitFor();
  assert.equal(((await shop('GET', '/shop/ledger')) as Ledger).orders.length, 1);
});

journey('a retry after an invalid payment response confirms the payment instead of charging again', async (given) => {
  const { page, shop, fault } = given;
  await toReview(given);
  await fault({ path: '/juspay/redirect/success', kind: 'invalid-response', times: 1 });
  await fault({ path: '/xmlconnect/checkout/paymentStatus', kind: 'invalid-response', times: 1 });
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

journey('a product that sells out at the last moment is removed with a message, and no order is placed', async (given) => {
  const { page, shop } = given;
  await toReview(given);
  await shop('POST', '/shop/sold-out', { products: '1210' });
  await page.getByTestId('placeOrderButton').click();
  await page.getByText('OK', { exact: true }).click();
  await page.getByText('currently out of stock').first().waitFor();
  await page.getByText('There are no items in your cart.').filter({ visible: true }).waitFor();
  assert.deepEqual(((await shop('GET', '/shop/ledger')) as Ledger).orders, []);
});

journey('the gift option is switched off if payment methods fail to load, and when an unpaid order returns to the cart', async (given) => {
  const { page, fault } = given;
  await toReview(given);
  await fault({ path: 'isGiftChecked/true', kind: 'error', times: 1 });
  const gift = page.getByTestId('giftOrder');
  await gift.click();
  await page.getByText('Our servers are busy. Please try again later.').first().waitFor();
  assert.equal(await gift.getAttribute('aria-checked'), 'false');
  await gift.click();
  await page.getByTestId('paymentMethod-Cash on Delivery').waitFor({ state: 'hidden' });
  await page.getByTestId('placeOrderButton').click();
  await pay(page, 'closed');
  // The recipient of a gift must not be asked for cash, not even after a restart of the app.
  for (const isNewStart of [false, true]) {
    if (isNewStart) await page.reload();
    await page.getByTestId('retryPaymentButton').waitFor();
    assert.equal(await page.getByTestId('cashOnDeliveryButton').count(), 0);
  }
  // The next order of the same products is not a gift unless the customer selects the gift option again.
  await page.getByTestId('editCartButton').click();
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).click();
  await page.getByTestId('proceedToReviewButton').click();
  await page.getByTestId('paymentMethod-Cash on Delivery').waitFor();
  assert.equal(await gift.getAttribute('aria-checked'), 'false');
});

journey('the products of an unpaid order can be returned to the cart', async (given) => {
  const { page } = given;
  await toReview(given);
  await page.getByTestId('placeOrderButton').click();
  await pay(page, 'closed');
  await page.getByTestId('editCartButton').click();
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).waitFor();
  await page.getByText('Sea Bream - Whole, Cleaned').filter({ visible: true }).first().waitFor();
});

journey('the coupon on the screen matches the server, even if the response to a change was lost', async (given) => {
  const { page, expectErrors } = given;
  expectErrors(/coupon|ERR_CONNECTION_RESET/);
  await toReview(given, 'IN', 3);
  // Drops the response here, not on the server: if the server closes the connection, the browser repeats the request by itself.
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

journey('a gift order with a coupon can be paid with a saved card in the UAE', async (given) => {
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
  journey(`an order can be paid through ${gateway} at the second attempt`, async (given) => {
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

journey('store credit can pay for a whole order', async (given) => {
  const { page, shop } = given;
  await toReview(given, 'AE');
  await page.getByText('AED0.00').filter({ visible: true }).first().waitFor();
  await page.getByTestId('placeOrderButton').click();
  await thanks(page);
  const { orders, payments } = (await shop('GET', '/shop/ledger')) as Ledger;
  assert.deepEqual([orders.length, payments], [1, []]);
});

journey('checkout keeps the selected address while the server is slow to update the delivery location', async (given) => {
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

journey('screens and analytics use the city of the checkout address, even if the server could not update the location', async (given) => {
  const { page, setFlags, fault, events, expectErrors } = given;
  expectErrors(/xmlconnect\/utils|Failed to load/);
  await setFlags({ geo_location_onboarding: '0' });
  // This customer's only address is in Mumbai.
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

journey('the order review in the UAE stays open when the app opens in another window', async (given) => {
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

journey('going back while the checkout loads cancels it, and shows no loader and no error afterwards', async (given) => {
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
  // The loader no longer blocks taps.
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
