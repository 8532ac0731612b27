import assert from 'node:assert/strict';

import type { Page } from 'playwright-core';

import { CUSTOMERS } from './customers';
import { firstVisible, tap, visible, waitForText, waitUntil } from './elements';
import { journey, type TestApp } from './harness';
import { dropNextResponse, editResponses } from './requests';
import { setUpReturningCustomer } from './returning-customer';
import { checkOutSeaBream, openReview, selectPaymentOutcome, waitForThankYouScreen } from './steps';

const PHOTO = {
  name: 'fish.png',
  mimeType: 'image/png',
  buffer: Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==', 'base64'),
};

async function signInAsReturningCustomer({ page, signIn }: TestApp, country: 'IN' | 'AE' = 'IN'): Promise<void> {
  await setUpReturningCustomer(page, { country });
  await signIn(CUSTOMERS[country]);
}

/** Advances the delivery of all orders. */
const advanceOrders = ({ control }: TestApp, minutes: number) => control('/shop/pace', { ahead: minutes });

/** Places and pays an order. The default quantity costs more than the sample customers have in their wallets. */
async function payForSeaBream(app: Pick<TestApp, 'page' | 'open'>, kilograms = 1.5): Promise<void> {
  await checkOutSeaBream(app, kilograms);
  await openReview(app.page);
  await tap(app.page, 'placeOrderButton');
  await selectPaymentOutcome(app.page, 'paid');
}

const findRider = (page: Page) => visible(page, 'riderMap').frameLocator('iframe').locator('img[src*="rider-top-view"]');

/** Opens the tracking screen of the active order and follows the order until it is delivered. */
async function trackOrder(app: TestApp): Promise<void> {
  const { page } = app;
  await tap(page, 'trackOrderMessage');
  await advanceOrders(app, 4);
  const rider = findRider(page);
  await rider.waitFor();
  const start = await rider.boundingBox();
  await advanceOrders(app, 3);
  const hasMoved = async () => (await rider.boundingBox())?.x !== start?.x || (await rider.boundingBox())?.y !== start?.y;
  await waitUntil(page, hasMoved, 'the rider does not move');
  await advanceOrders(app, 3.2);
  await waitForText(page, /Order Arrived/);
  await advanceOrders(app, 1);
  await waitForText(page, /delivered/i);
}

journey('an order can be paid, tracked and rated, and a reported issue gets a reply', async (app) => {
  const { page, open } = app;
  await signInAsReturningCustomer(app);
  await payForSeaBream(app);
  await waitForThankYouScreen(page);
  await tap(page, 'continueButton');
  await trackOrder(app);

  await open();
  await tap(page, 'star-4');
  await tap(page, 'reason-Delivery');
  await tap(page, 'submitRating');
  await visible(page, 'orderRating').waitFor({ state: 'hidden' });

  await tap(page, 'Account');
  await tap(page, 'orders');
  await tap(page, /^orderedItem-/);
  await tap(page, 'viewInvoice');
  const [invoice] = await Promise.all([page.waitForEvent('download'), page.getByText('Yes', { exact: true }).click()]);
  assert.match(invoice.suggestedFilename(), /^\w+\.pdf$/);

  await tap(page, 'helpButton');
  await page.getByText('Missing items').click();
  await tap(page, /^orderItem-/);
  await tap(page, 'submitButton');
  await page.getByText('We will get back to you within 24 hours.').waitFor();
  await tap(page, 'closeButton');

  await tap(page, 'reportIssueButton');
  await page.getByText('Poor quality').click();
  // Wait until the previous report has collapsed, because everything below it moves up.
  await visible(page, 'updateIssue').waitFor({ state: 'hidden' });
  await tap(page, /^orderItem-/);
  await page.getByPlaceholder('Please tell us about the issue').filter({ visible: true }).fill('The fish was warm and smelled');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), tap(page, 'submitButton')]);
  await chooser.setFiles(PHOTO);
  await tap(page, 'okButton');
  await page.getByText('We will get back to you within 24 hours.').waitFor();
  await tap(page, 'closeButton');
  await waitForText(page, 'The fish was warm and smelled');
  await waitForText(page, /We are sorry about this/);
});

journey('orders can be cancelled from the list, from the order details and from the help screen', async (app) => {
  const { page, open, control } = app;
  await signInAsReturningCustomer(app);
  for (let count = 0; count < 3; count += 1) await control('/shop/orders');
  const confirmCancellation = async () => {
    await page.getByText('Yes', { exact: true }).click();
    await tap(page, 'closeButton');
  };
  const waitForCancelled = (count: number) =>
    page
      .getByText(/^cancell?ed$/i)
      .filter({ visible: true })
      .nth(count - 1)
      .waitFor();

  await open('/mobile/app/orders');
  await tap(page, 'cancelOrder');
  await confirmCancellation();
  await waitForCancelled(1);

  await page
    .getByTestId(/^orderedItem-/)
    .nth(1)
    .click();
  await tap(page, 'cancelButton');
  await confirmCancellation();
  await tap(page, 'goBack');
  await waitForCancelled(2);

  await advanceOrders(app, 4);
  await open();
  await tap(page, 'trackOrderMessage');
  await visible(page, 'riderMap').waitFor();
  await tap(page, /^orderDetails#/);
  await tap(page, 'helpButton');
  await page.getByText('Cancel order', { exact: true }).filter({ visible: true }).click();
  await confirmCancellation();
  await waitForCancelled(3);
  for (const elementBelow of ['refreshView', 'mailButton', 'viewInvoice']) {
    await visible(page, elementBelow).waitFor();
    await page.goBack();
  }
  await visible(page, 'page-home').waitFor();
});

journey('a notice on the tracking map does not cover the rider, and the order list shows that the order was delivered', async (app) => {
  const { page, open, control } = app;
  await editResponses(page, /getOrderTracking/, ({ order_tracking_feature: features = {} }) => {
    features.enableQuickCommerceOrderTracking = false;
  });
  await editResponses(page, /order-tracking\/\d+\/location/, ({ data = {} }) => {
    data.notifyCard = { title: 'Heavy rain today', description: 'Riders drive slowly today' };
  });
  await signInAsReturningCustomer(app);
  await control('/shop/orders', { minutesAgo: 4 });
  await control('/shop/pace', { pace: 0 });
  await open('/mobile/app/orders');
  await tap(page, 'trackOrder');
  const rider = findRider(page);
  const isRiderVisible = async () => {
    const [map, notice, position] = [
      await visible(page, 'riderMap').boundingBox(),
      await page.getByText('Heavy rain today').boundingBox(),
      await rider.boundingBox(),
    ];
    return Boolean(map && notice && position && position.y > map.y && position.y + position.height < notice.y);
  };
  await waitUntil(page, isRiderVisible, 'the notice hides the rider');
  await tap(page, /^orderDetails#/);
  await page.waitForResponse(/order-tracking\/\d+\/location/);
  await page.waitForTimeout(1000);
  await tap(page, 'goBack');
  await visible(page, 'riderMap').waitFor();
  await waitUntil(page, isRiderVisible, 'the map no longer shows the rider');

  await advanceOrders(app, 60);
  await tap(page, 'goBack');
  await waitForText(page, 'Delivered');
  assert.equal(await page.getByTestId('cancelOrder').count(), 0);
});

journey('orders stay listed if a refresh fails, and a reported issue is shown even if the response was lost', async (app) => {
  const { page, open, addFault, expectErrors, control } = app;
  expectErrors(/500|ERR_|lost: /);
  await signInAsReturningCustomer(app);
  for (let count = 0; count < 12; count += 1) await control('/shop/orders', { minutesAgo: 60 });
  await open('/mobile/app/orders');
  const orders = page.getByTestId(/^orderedItem-/);
  await orders.nth(9).scrollIntoViewIfNeeded();
  await addFault({ path: 'orderList', kind: 'error', message: 'The list is being printed' });
  await tap(page, 'loadMoreButton');
  await waitForText(page, 'The list is being printed');
  await tap(page, 'loadMoreButton');
  await orders.nth(11).waitFor();
  await addFault({ path: 'orderList', kind: 'status' });
  await Promise.all([page.waitForResponse(/orderList/), tap(page, 'refreshView')]);
  assert.equal(await orders.count(), 12);

  await orders.nth(0).scrollIntoViewIfNeeded();
  await tap(page, 'reportIssue');
  await page.getByText('Missing items').click();
  await tap(page, /^orderItem-/);
  await dropNextResponse(page, /submitOrderIssue/);
  await tap(page, 'submitButton');
  await waitForText(page, 'Reported Issue');
});

journey('the thank-you screen opens KLV Daily and the membership, and back navigation does not lead to the checkout', async (app) => {
  const { page, setFlags } = app;
  await setFlags({ shop_popup: 'thanks' });
  await signInAsReturningCustomer(app);
  await payForSeaBream(app, 0.5);
  const popup = visible(page, 'klvdPromoPopup');
  await popup.waitFor();
  await page.goBack();
  await popup.click();
  await page.waitForURL(/klvdaily/);
  await page.goBack();
  await waitForThankYouScreen(page);
  await popup.waitFor({ state: 'hidden' });

  await tap(page, 'vipBannerView');
  await waitForText(page, 'Choose your plan');
  await tap(page, 'goBack');
  await visible(page, 'trackOrderMessage').waitFor();
});

journey('a survey that the customer has answered is not shown again after the next order', async (app) => {
  const { page, control } = app;
  await signInAsReturningCustomer(app, 'AE');
  await control('/shop/gateway', { gateway: 'juspay' });
  await payForSeaBream(app);
  await tap(page, 'submitButton');
  await waitForText(page, 'Please select Native Language');
  for (const [field, search, name] of [
    ['nativeInfoSurvey', 'MALAYALAM ', 'Malayalam'],
    ['placeListView', '', 'Kochi'],
  ] as const) {
    await tap(page, field);
    await visible(page, 'search').fill(search);
    await tap(page, `listItem-${name}`);
    await visible(page, field).getByText(name).waitFor();
  }
  await tap(page, 'submitButton');

  await tap(page, 'newsLetterButton');
  await visible(page, 'emailInput').fill('omar@mail');
  await tap(page, 'subscribeButton');
  await waitForText(page, 'Email is incorrect');
  await visible(page, 'emailInput').fill('omar@mail.test');
  await tap(page, 'subscribeButton');
  await waitForText(page, 'Thank you for subscribing');

  await tap(page, 'continueButton');
  // Open the product through the search. Loading its URL would restart the app, which refetches the customer
  // data and hides an answered survey anyway.
  const openBySearch = async () => {
    await firstVisible(page.getByText('Search')).click();
    await visible(page, 'search').fill('sea bream');
    await firstVisible(page.getByLabel(/^Sea Bream/)).click();
  };
  await payForSeaBream({ ...app, open: openBySearch });
  await tap(page, 'referralSource-other');
  await visible(page, 'otherInput').fill('My neighbour');
  await tap(page, 'submitButton');
  await visible(page, 'referralSource-other').waitFor({ state: 'hidden' });
  await tap(page, 'continueButton');
});

journey('an order that was cancelled in another window is no longer shown as active', async (app) => {
  const { page, open, control } = app;
  await signInAsReturningCustomer(app);
  await control('/shop/orders');
  await open();
  await tap(page, 'trackOrderMessage');
  await visible(page, /^orderDetails#/).waitFor();
  const other = await page.context().newPage();
  await other.goto('/mobile/app/orders');
  await tap(other, 'cancelOrder');
  await other.getByText('Yes', { exact: true }).click();
  await visible(other, 'closeButton').waitFor();
  await other.close();
  await tap(page, 'goBack');
  await visible(page, 'searchBox').waitFor();
  await page.getByTestId('trackOrderMessage').waitFor({ state: 'hidden' });
});
