import assert from 'node:assert/strict';

import type { Page } from 'playwright-core';

import { journey, type Journey } from './harness';
import { returning } from './returning';
import { press, seen } from './visible';

const PHOTO = {
  name: 'fish.png',
  mimeType: 'image/png',
  buffer: Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==', 'base64'),
};

const reads = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).first().waitFor();

async function signedIn({ page, signIn }: Journey, country: 'IN' | 'AE' = 'IN'): Promise<void> {
  await returning(page, { country });
  await signIn({ IN: '9876543210', AE: '501234567' }[country]);
}

/** Advances the delivery of all orders by a number of minutes. */
const pass = ({ shop }: Journey, ahead: number) => shop('POST', '/shop/pace', { ahead });

/** Number of boxes whose price is higher than the store credit and the Kelcoins of the sample customers. */
const BOXES = 3;

async function payForAnOrder({ page, open }: Journey, boxes = BOXES): Promise<void> {
  await open('/mobile/app/product/sea-bream-whole-cleaned');
  for (let added = 0; added < boxes; added += 1) {
    await press(page, 'incrementButton');
    await seen(page, 'goToCart')
      .getByText(`${added + 1} `)
      .or(seen(page, 'decrementButton'))
      .first()
      .waitFor();
  }
  await press(page, 'goToCart');
  await press(page, 'proceedToCheckoutButton');
  await press(page, 'proceedToReviewButton');
  await press(page, 'placeOrderButton');
  await page.frameLocator('iframe[title=Payment]').locator('button[value=paid]').click();
}

async function rideToTheDoor(given: Journey): Promise<void> {
  const { page } = given;
  await press(page, 'trackOrderMessage');
  await pass(given, 4);
  const rider = seen(page, 'riderMap').frameLocator('iframe').locator('img[src*="rider-top-view"]');
  await rider.waitFor();
  const start = await rider.boundingBox();
  await pass(given, 3);
  await until(
    page,
    async () => (await rider.boundingBox())?.x !== start?.x || (await rider.boundingBox())?.y !== start?.y,
    'the rider stands still',
  );
  await pass(given, 3.2);
  await reads(page, /Order Arrived/);
  await pass(given, 1);
  await reads(page, /delivered/i);
}

async function until(page: Page, isSo: () => Promise<boolean>, complaint: string): Promise<void> {
  for (let tries = 0; tries < 60; tries += 1) {
    if (await isSo()) return;
    await page.waitForTimeout(250);
  }
  assert.fail(complaint);
}

journey('an order can be paid, tracked, rated and reported, and the report gets a reply', async (given) => {
  const { page, open } = given;
  await signedIn(given);
  await payForAnOrder(given);
  await reads(page, 'Thank you for your purchase!');
  await press(page, 'continueButton');
  await rideToTheDoor(given);

  await open();
  await press(page, 'star-4');
  await press(page, 'reason-Delivery');
  await press(page, 'submitRating');
  await seen(page, 'orderRating').waitFor({ state: 'hidden' });

  await press(page, 'Account');
  await press(page, 'orders');
  await press(page, /^orderedItem-/);
  await press(page, 'viewInvoice');
  const [invoice] = await Promise.all([page.waitForEvent('download'), page.getByText('Yes', { exact: true }).click()]);
  assert.match(invoice.suggestedFilename(), /^\w+\.pdf$/);

  await press(page, 'helpButton');
  await page.getByText('Missing items').click();
  await press(page, /^orderItem-/);
  await press(page, 'submitButton');
  await page.getByText('We will get back to you within 24 hours.').waitFor();
  await press(page, 'closeButton');

  await press(page, 'reportIssueButton');
  await page.getByText('Poor quality').click();
  // The previous report collapses above, which moves everything below it.
  await seen(page, 'updateIssue').waitFor({ state: 'hidden' });
  await press(page, /^orderItem-/);
  await page.getByPlaceholder('Please tell us about the issue').filter({ visible: true }).fill('The fish was warm and smelled');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'submitButton')]);
  await chooser.setFiles(PHOTO);
  await press(page, 'okButton');
  await page.getByText('We will get back to you within 24 hours.').waitFor();
  await press(page, 'closeButton');
  await reads(page, 'The fish was warm and smelled');
  await reads(page, /We are sorry. We are looking into it/);
});

journey('orders can be cancelled from the list, from the order details and from the tracking screen', async (given) => {
  const { page, shop, open } = given;
  await signedIn(given);
  for (let placed = 0; placed < 3; placed += 1) await shop('POST', '/shop/orders', {});
  const confirm = async () => {
    await page.getByText('Yes', { exact: true }).click();
    await press(page, 'closeButton');
  };
  const areCancelled = (count: number) =>
    page
      .getByText(/^cancell?ed$/i)
      .filter({ visible: true })
      .nth(count - 1)
      .waitFor();

  await open('/mobile/app/orders');
  await press(page, 'cancelOrder');
  await confirm();
  await areCancelled(1);

  await page
    .getByTestId(/^orderedItem-/)
    .nth(1)
    .click();
  await press(page, 'cancelButton');
  await confirm();
  await press(page, 'goBack');
  await areCancelled(2);

  await pass(given, 4);
  await open();
  await press(page, 'trackOrderMessage');
  await seen(page, 'riderMap').waitFor();
  await press(page, /^orderDetails#/);
  await press(page, 'helpButton');
  await page.getByText('Cancel order', { exact: true }).filter({ visible: true }).click();
  await confirm();
  await areCancelled(3);
  for (const left of ['refreshView', 'mailButton', 'viewInvoice']) {
    await seen(page, left).waitFor();
    await press(page, 'goBack');
  }
  await seen(page, 'page-home').waitFor();
});

journey('the tracking map keeps the rider visible, and the order list shows the delivery', async (given) => {
  const { page, shop, open } = given;
  const change = (pattern: RegExp, edit: (answer: Record<string, Record<string, unknown>>) => void) =>
    page.route(pattern, async (route) => {
      const response = await route.fetch();
      const answer = await response.json();
      edit(answer);
      await route.fulfill({ response, json: answer });
    });
  await change(/getOrderTracking/, (answer) =>
    Object.assign(answer.order_tracking_feature ?? {}, { enableQuickCommerceOrderTracking: false }),
  );
  await change(/order-tracking\/\d+\/location/, (answer) =>
    Object.assign(answer.data ?? {}, { notifyCard: { title: 'Rain in the city', description: 'Riders drive slowly today' } }),
  );
  await signedIn(given);
  await shop('POST', '/shop/orders', { minutesAgo: 4 });
  await shop('POST', '/shop/pace', { pace: 0 });
  await open('/mobile/app/orders');
  await press(page, 'trackOrder');
  const rider = seen(page, 'riderMap').frameLocator('iframe').locator('img[src*="rider-top-view"]');
  const isInSight = async () => {
    const [map, notice, at] = [
      await seen(page, 'riderMap').boundingBox(),
      await page.getByText('Rain in the city').boundingBox(),
      await rider.boundingBox(),
    ];
    return Boolean(map && notice && at && at.y > map.y && at.y + at.height < notice.y);
  };
  await until(page, isInSight, 'the notice hides the rider');
  await press(page, /^orderDetails#/);
  await page.waitForResponse(/order-tracking\/\d+\/location/);
  await page.waitForTimeout(1000);
  await press(page, 'goBack');
  await seen(page, 'riderMap').waitFor();
  assert.ok(await isInSight(), 'the map has lost the rider');

  await pass(given, 60);
  await press(page, 'goBack');
  await reads(page, 'Delivered');
  assert.equal(await page.getByTestId('cancelOrder').count(), 0);
});

journey('orders stay listed if a refresh fails, and a report is filed once if its response was lost', async (given) => {
  const { page, shop, open, fault, expectErrors } = given;
  expectErrors(/500|ERR_|lost: /);
  await signedIn(given);
  for (let placed = 0; placed < 12; placed += 1) await shop('POST', '/shop/orders', { minutesAgo: 60 });
  await open('/mobile/app/orders');
  const orders = page.getByTestId(/^orderedItem-/);
  await orders.nth(9).scrollIntoViewIfNeeded();
  await fault({ path: 'orderList', kind: 'error', message: 'The list is being printed' });
  await press(page, 'loadMoreButton');
  await reads(page, 'The list is being printed');
  await press(page, 'loadMoreButton');
  await orders.nth(11).waitFor();
  await fault({ path: 'orderList', kind: 'status' });
  await Promise.all([page.waitForResponse(/orderList/), press(page, 'refreshView')]);
  assert.equal(await orders.count(), 12);

  await orders.nth(0).scrollIntoViewIfNeeded();
  await press(page, 'reportIssue');
  await page.getByText('Missing items').click();
  await press(page, /^orderItem-/);
  await fault({ path: 'submitOrderIssue', kind: 'lost-response' });
  await press(page, 'submitButton');
  await reads(page, 'Reported Issue');
});

journey('the thank-you screen opens KLV Daily and the membership, and back navigation never reaches the checkout', async (given) => {
  const { page, setFlags } = given;
  await setFlags({ shop_popup: 'thanks' });
  await signedIn(given);
  await payForAnOrder(given, 1);
  const popup = seen(page, 'klvdPromoPopup');
  await popup.waitFor();
  await page.goBack();
  await popup.click();
  await page.waitForURL(/klvdaily/);
  await page.goBack();
  await reads(page, 'Thank you for your purchase!');
  await popup.waitFor({ state: 'hidden' });

  await press(page, 'vipBannerView');
  await reads(page, 'Choose your plan');
  await press(page, 'goBack');
  await seen(page, 'trackOrderMessage').waitFor();
});

journey('a survey that the customer has answered is not shown again after the next order', async (given) => {
  const { page, shop } = given;
  await signedIn(given, 'AE');
  await shop('POST', '/shop/gateway', { gateway: 'juspay' });
  await payForAnOrder(given);
  await press(page, 'submitButton');
  await reads(page, 'Please select Native Language');
  for (const [field, search, name] of [
    ['nativeInfoSurvey', 'MALAYALAM ', 'Malayalam'],
    ['placeListView', '', 'Kochi'],
  ] as const) {
    await press(page, field);
    await seen(page, 'search').fill(search);
    await press(page, `listItem-${name}`);
    await seen(page, field).getByText(name).waitFor();
  }
  await press(page, 'submitButton');

  await press(page, 'newsLetterButton');
  await seen(page, 'emailInput').fill('omar@mail');
  await press(page, 'subscribeButton');
  await reads(page, 'Email is incorrect');
  await seen(page, 'emailInput').fill('omar@mail.test');
  await press(page, 'subscribeButton');
  await reads(page, 'Thank you for subscribing');

  await press(page, 'continueButton');
  // Open the product through the search. Loading its URL would restart the app, which refetches the customer
  // data and hides an answered survey anyway.
  const search = async () => {
    await page.getByText('Search').filter({ visible: true }).first().click();
    await seen(page, 'search').fill('sea bream');
    await page
      .getByLabel(/^Sea Bream/)
      .filter({ visible: true })
      .first()
      .click();
  };
  await payForAnOrder({ ...given, open: search });
  await press(page, 'referralSource-other');
  await seen(page, 'otherInput').fill('My neighbour');
  await press(page, 'submitButton');
  await seen(page, 'referralSource-other').waitFor({ state: 'hidden' });
  await press(page, 'continueButton');
});

journey('an order that was cancelled in another window is no longer shown as active', async (given) => {
  const { page, open, shop } = given;
  await signedIn(given);
  await shop('POST', '/shop/orders', {});
  await open();
  await press(page, 'trackOrderMessage');
  await seen(page, /^orderDetails#/).waitFor();
  const other = await page.context().newPage();
  await other.goto('/mobile/app/orders');
  await press(other, 'cancelOrder');
  await other.getByText('Yes', { exact: true }).click();
  await seen(other, 'closeButton').waitFor();
  await other.close();
  await press(page, 'goBack');
  await seen(page, 'searchBox').waitFor();
  await page.getByTestId('trackOrderMessage').waitFor({ state: 'hidden' });
});
