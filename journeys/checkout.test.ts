import assert from 'node:assert/strict';

import type { BrowserContext } from 'playwright-core';

import { ASHA, CUSTOMERS, JOSEPH } from './customers';
import { tap, tapTwice, visible, waitForText } from './elements';
import { PHONE, journey, type TestApp } from './harness';
import { dropNextResponse, holdRequests } from './requests';
import { setUpReturningCustomer } from './returning-customer';
import {
  checkOutSeaBream,
  deliverToYelahanka,
  openReview,
  paymentButton,
  selectPaymentOutcome,
  signInWithOtp,
  waitForThankYouScreen,
} from './steps';

/** Adds sea bream to the empty cart and goes to the order review. */
async function reviewSeaBream(app: TestApp, country: 'IN' | 'AE' = 'IN', kilograms?: number): Promise<void> {
  await setUpReturningCustomer(app.page, { country });
  await app.signIn(CUSTOMERS[country]);
  await checkOutSeaBream(app, kilograms);
  await openReview(app.page);
}

journey('a double tap on the order button places and charges the order only once', async (app) => {
  const { page, readEvents, readLedger } = app;
  await reviewSeaBream(app);
  let orderRequests = 0;
  page.on('request', (request) => (orderRequests += Number(request.url().includes('saveOrder'))));
  await tapTwice(page, 'placeOrderButton');
  await selectPaymentOutcome(page, 'paid');
  await waitForThankYouScreen(page);
  assert.equal((await readEvents()).filter(({ name }) => name === 'ViewReview').length, 1);
  const { orders, payments } = await readLedger();
  assert.deepEqual([orderRequests, orders.length], [1, 1]);
  assert.deepEqual(
    payments.map(({ state }) => state),
    ['paid'],
  );
  await page.getByTestId('continueButton').click();
  await page.getByTestId('searchBox').waitFor();
  // The browser history still contains the checkout, but the cart is empty now.
  await page.goBack();
  await waitForText(page, 'There are no items in your cart.');
});

journey('a paid order leads to the thank-you screen, even if another window has changed the delivery location', async (app) => {
  const { page, readEvents } = app;
  await reviewSeaBream(app);
  const other = await page.context().newPage();
  // Wait until the other window has loaded. A window that opens while the order is unpaid shows the retry screen.
  const cartResponse = other.waitForResponse(/xmlconnect\/cart$/);
  await other.goto('/');
  await cartResponse;
  await other.getByText('Indiranagar').first().waitFor();
  await page.getByTestId('placeOrderButton').click();
  await paymentButton(page, 'paid').waitFor();
  await deliverToYelahanka(other);
  await other.getByText('Yelahanka').first().waitFor();
  await selectPaymentOutcome(page, 'paid');
  await waitForThankYouScreen(page);
  assert.ok((await readEvents()).some(({ name }) => name === 'purchase'));
  await page.getByTestId('continueButton').click();
  await waitForText(page, 'Yelahanka');
});

journey('the customer pays the amount on the order button, even if another tab or device has changed the cart', async (app) => {
  const { page, readLedger } = app;
  await reviewSeaBream(app);
  const orderButton = page.getByTestId('placeOrderButton');
  const addHalfAKilogram = async (context: BrowserContext, amount: string) => {
    const other = await context.newPage();
    await other.goto('/mobile/app/cart');
    await other.getByTestId('increment').first().click();
    await other.getByText(amount).first().waitFor();
    await other.close();
  };
  await addHalfAKilogram(page.context(), 'Net: 1kg');
  await orderButton.getByText('INR539.50').waitFor();
  // Windows of the same browser notify each other of changes, devices don't.
  const storageState = await page.context().storageState();
  const otherDevice = await page
    .context()
    .browser()
    ?.newContext({ viewport: PHONE, baseURL: new URL(page.url()).origin, storageState });
  assert.ok(otherDevice);
  await addHalfAKilogram(otherDevice, 'Net: 1.5kg');
  await otherDevice.close();
  await orderButton.click();
  await page.getByText('Your order has changed').waitFor();
  await orderButton.getByText('INR934.50').waitFor();
  assert.deepEqual((await readLedger()).orders, []);
  await orderButton.click();
  await selectPaymentOutcome(page, 'paid');
  await waitForThankYouScreen(page);
  const { payments } = await readLedger();
  assert.deepEqual(
    payments.map(({ amount }) => amount),
    [934.5],
  );
});

journey('a customer can switch to cash on delivery after a refused payment, even if no more scripts load', async (app) => {
  const { page, expectErrors } = app;
  // Blocking all scripts may also block the code of the bottom sheets, which loads shortly after launch. This test doesn't need it.
  expectErrors(/sheet-body|ERR_FAILED/);
  await reviewSeaBream(app);
  await page.route('**/*.js', (route) => route.abort());
  await page.getByTestId('placeOrderButton').click();
  await selectPaymentOutcome(page, 'refused');
  await page.getByTestId('retryPaymentButton').waitFor();
  await page.getByTestId('cashOnDeliveryButton').click();
  await waitForThankYouScreen(page);
});

journey('a paid order is confirmed even if the app receives an error for the payment', async (app) => {
  const { page } = app;
  await reviewSeaBream(app);
  await page.getByTestId('placeOrderButton').click();
  await selectPaymentOutcome(page, 'lost');
  await waitForThankYouScreen(page);
});

journey('an order can still be paid if the response to the first attempt was lost', async (app) => {
  const { page, expectErrors, readLedger } = app;
  expectErrors(/saveOrder|Failed to load/);
  await reviewSeaBream(app);
  await dropNextResponse(page, /saveOrder/);
  await page.getByTestId('placeOrderButton').click();
  await page.getByTestId('retryPaymentButton').click();
  await selectPaymentOutcome(page, 'paid');
  await waitForThankYouScreen(page);
  const { payments } = await readLedger();
  assert.equal(payments.filter(({ state }) => state === 'paid').length, 1);
});

journey('a second tap on the order button places no second order if the response was lost and the cart request failed too', async (app) => {
  const { page, addFault, expectErrors, readLedger } = app;
  expectErrors(/saveOrder|xmlconnect\/cart|Failed to load/);
  await reviewSeaBream(app);
  await dropNextResponse(page, /saveOrder/);
  await addFault({ path: '/xmlconnect/cart', kind: 'status', times: 1 });
  await page.getByTestId('placeOrderButton').click();
  await page.getByText('Cancel', { exact: true }).click();
  await page.getByTestId('placeOrderButton').click();
  await page.getByTestId('retryPaymentButton').waitFor();
  assert.equal((await readLedger()).orders.length, 1);
});

journey('a retry after an invalid payment response confirms the payment instead of charging again', async (app) => {
  const { page, addFault, readLedger } = app;
  await reviewSeaBream(app);
  await addFault({ path: '/juspay/redirect/success', kind: 'invalid-response', times: 1 });
  await addFault({ path: '/xmlconnect/checkout/paymentStatus', kind: 'invalid-response', times: 1 });
  await page.getByTestId('placeOrderButton').click();
  await selectPaymentOutcome(page, 'paid');
  await page.getByText("we couldn't confirm your payment").waitFor();
  await page.getByTestId('retryPaymentButton').click();
  await waitForThankYouScreen(page);
  const { payments } = await readLedger();
  assert.deepEqual(
    payments.map(({ state }) => state),
    ['paid'],
  );
});

journey('a product that sells out at the last moment is removed with a message, and no order is placed', async (app) => {
  const { page, control, readLedger } = app;
  await reviewSeaBream(app);
  await control('/shop/sold-out', { products: '1210' });
  await page.getByTestId('placeOrderButton').click();
  await page.getByText('OK', { exact: true }).click();
  await page.getByText('currently out of stock').first().waitFor();
  await waitForText(page, 'There are no items in your cart.');
  assert.deepEqual((await readLedger()).orders, []);
});

journey('the gift option is switched off if payment methods fail to load, and when an unpaid order returns to the cart', async (app) => {
  const { page, addFault } = app;
  await reviewSeaBream(app);
  await addFault({ path: 'isGiftChecked/true', kind: 'error', times: 1 });
  const gift = page.getByTestId('giftOrder');
  await gift.click();
  await page.getByText('Our servers are busy. Please try again later.').first().waitFor();
  assert.equal(await gift.getAttribute('aria-checked'), 'false');
  await gift.click();
  await page.getByTestId('paymentMethod-Cash on Delivery').waitFor({ state: 'hidden' });
  await page.getByTestId('placeOrderButton').click();
  // The mock server offers no cash on delivery for unpaid gifts, whatever the app sends. So check the request.
  let methodsUrl = '';
  page.on('request', (request) => {
    if (request.url().includes('getPaymentMethods')) methodsUrl = request.url();
  });
  await selectPaymentOutcome(page, 'closed');
  // The recipient of a gift must not be asked for cash, not even after a restart of the app.
  for (const isNewStart of [false, true]) {
    if (isNewStart) await page.reload();
    await page.getByTestId('retryPaymentButton').waitFor();
    assert.match(methodsUrl, /isGiftChecked\/true/);
    assert.equal(await page.getByTestId('cashOnDeliveryButton').count(), 0);
  }
  // The next order of the same products is not a gift unless the customer selects the gift option again.
  await page.getByTestId('editCartButton').click();
  await tap(page, 'proceedToCheckoutButton');
  await page.getByTestId('proceedToReviewButton').click();
  await page.getByTestId('paymentMethod-Cash on Delivery').waitFor();
  assert.equal(await gift.getAttribute('aria-checked'), 'false');
});

journey('the products of an unpaid order can be returned to the cart', async (app) => {
  const { page } = app;
  await reviewSeaBream(app);
  await page.getByTestId('placeOrderButton').click();
  await selectPaymentOutcome(page, 'closed');
  await page.getByTestId('editCartButton').click();
  await visible(page, 'proceedToCheckoutButton').waitFor();
  await waitForText(page, 'Sea Bream - Whole, Cleaned');
});

journey('the order review shows whether a coupon is applied, even if the response to the change was lost', async (app) => {
  const { page, expectErrors } = app;
  expectErrors(/coupon|ERR_CONNECTION_RESET/);
  await reviewSeaBream(app, 'IN', 1.5);
  await dropNextResponse(page, '**/coupon/coupon_code/**');
  await page.getByTestId('applyCouponButton').click();
  await tap(page, 'applyButton');
  await dropNextResponse(page, '**/coupon/remove/**');
  await page.getByTestId('removeCouponButton').click();
  await page.getByTestId('applyCouponButton').waitFor();
});

journey('a gift order with a coupon can be paid with a saved card in the UAE', async (app) => {
  const { page } = app;
  await reviewSeaBream(app, 'AE', 1.5);
  await page.getByTestId('applyCouponButton').click();
  await tap(page, 'applyButton');
  await page.getByTestId('removeCouponButton').waitFor();
  await page.getByTestId('giftOrder').click();
  await page.getByTestId('placeOrderButton').click();
  await page.getByTestId('savedCardPayment').first().click();
  await page.getByTestId('cvvInput').fill('123');
  await page.getByTestId('proceedButton').click();
  await selectPaymentOutcome(page, 'paid');
  await waitForThankYouScreen(page);
});

for (const [gateway, country] of [
  ['razorpay', 'IN'],
  ['ccavenuepay', 'IN'],
  ['ngenius', 'AE'],
] as const) {
  journey(`an order can be paid through ${gateway} at the second attempt`, async (app) => {
    const { page, control, readLedger } = app;
    await control('/shop/gateway', { gateway });
    await reviewSeaBream(app, country, country === 'AE' ? 1.5 : 0.5);
    const endPayment = async (outcome: string) => {
      if (gateway === 'ngenius') {
        await page.getByTestId('newCardPayment').click();
        await page.getByTestId('proceedButton').click();
      }
      await page.frameLocator('iframe:visible').locator(`button[value=${outcome}]`).click();
    };
    await page.getByTestId('placeOrderButton').click();
    await endPayment('refused');
    await page.getByTestId('retryPaymentButton').click();
    await endPayment('paid');
    await waitForThankYouScreen(page);
    const { payments } = await readLedger();
    assert.equal(payments.filter(({ state }) => state === 'paid').length, 1);
  });
}

journey('store credit can pay for a whole order', async (app) => {
  const { page, readLedger } = app;
  await reviewSeaBream(app, 'AE');
  await waitForText(page, 'AED0.00');
  await page.getByTestId('placeOrderButton').click();
  await waitForThankYouScreen(page);
  const { orders, payments } = await readLedger();
  assert.deepEqual([orders.length, payments], [1, []]);
});

journey('checkout keeps the selected address while the server is slow to update the delivery location', async (app) => {
  const { page, addFault } = app;
  const savedAddresses: (string | null)[] = [];
  page.on('request', (request) => {
    if (request.url().includes('saveBillingAddress'))
      savedAddresses.push(new URLSearchParams(request.postData() ?? '').get('billing_address_id'));
  });
  await reviewSeaBream(app);
  await page.goBack();
  await tap(page, 'changeAddressButton');
  await tap(page, 'addressItem-502');
  await page.getByTestId('addressItem-502').waitFor({ state: 'detached' });
  await addFault({ path: '/xmlconnect/utils/', kind: 'slow', ms: 3000, times: 3 });
  await page.goBack();
  await tap(page, 'proceedToCheckoutButton');
  await visible(page, 'proceedToReviewButton').waitFor();
  assert.deepEqual(savedAddresses, ['501', '502', '502']);
});

journey(
  'the address form and the purchase event use the city of the checkout address, even if the server could not update the location',
  async (app) => {
    const { page, signIn, setFlags, addFault, readEvents, expectErrors } = app;
    expectErrors(/xmlconnect\/utils|Failed to load/);
    await setFlags({ geo_location_onboarding: '0' });
    await setUpReturningCustomer(page);
    // Joseph's only address is in Mumbai.
    await signIn(JOSEPH);
    await checkOutSeaBream(app);
    await tap(page, 'addressCard');
    await addFault({ path: '/xmlconnect/utils/', kind: 'status', times: 9 });
    await tap(page, 'continueButton');
    await tap(page, 'changeAddressButton');
    await tap(page, 'addNewAddressButton');
    assert.equal(await visible(page, 'postcode').inputValue(), '400050');
    for (const elementBelow of ['addNewAddressButton', 'changeAddressButton', 'proceedToCheckoutButton']) {
      await page.goBack();
      await visible(page, elementBelow).waitFor();
    }
    await tap(page, 'proceedToCheckoutButton');
    await openReview(page);
    await tap(page, 'placeOrderButton');
    await selectPaymentOutcome(page, 'paid');
    await waitForThankYouScreen(page);
    const purchase = (await readEvents()).find(({ sink, name }) => sink === 'engagement' && name === 'Purchase');
    assert.match(JSON.stringify(purchase), /"city":"Mumbai"/);
  },
);

journey('the order review in the UAE stays open when the app opens in another window', async (app) => {
  const { page } = app;
  await reviewSeaBream(app, 'AE');
  const other = await page.context().newPage();
  await other.goto('/');
  await other.getByText('Best sellers').first().waitFor();
  await page.waitForTimeout(2000);
  assert.match(page.url(), /review/i);
  await tap(page, 'placeOrderButton');
  await waitForThankYouScreen(page);
});

journey('back navigation cancels a checkout that is still loading, and leaves no loader or error message', async (app) => {
  const { page, expectErrors } = app;
  expectErrors(/xmlconnect\/checkout|ERR_FAILED/);
  const checkoutUrl = /xmlconnect\/checkout(\?|$)/;
  await setUpReturningCustomer(page);
  const failCheckout = await holdRequests(page, checkoutUrl, (route) => route.abort());
  let checkoutRequest = page.waitForRequest(checkoutUrl);
  await checkOutSeaBream(app);
  await signInWithOtp(app, ASHA);
  await checkoutRequest;
  await page.goBack();
  // The loader no longer blocks taps.
  await tap(page, 'Cart');
  failCheckout();
  await page.waitForTimeout(1000);
  assert.equal(await page.getByTestId('closeButton').count(), 0);

  await page.unrouteAll();
  const continueCheckout = await holdRequests(page, checkoutUrl);
  checkoutRequest = page.waitForRequest(checkoutUrl);
  await tap(page, 'proceedToCheckoutButton');
  await checkoutRequest;
  await page.goBack();
  await tap(page, 'Cart');
  continueCheckout();
  await page.waitForTimeout(2000);
  assert.match(page.url(), /cart/);
  await tap(page, 'proceedToCheckoutButton');
  await visible(page, 'proceedToReviewButton').waitFor();
});
