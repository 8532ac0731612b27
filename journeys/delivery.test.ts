import assert from 'node:assert/strict';

import type { Page } from 'playwright-core';

import { journey, type Journey } from './harness';
import { returning } from './returning';

const CUSTOMERS = { IN: '9876543210', AE: '501234567' };
/**
 * Products that only some stores have. Together they need the express store, the mini
 * factory, the main store and KLV Daily.
 */
const [QUICK, CUT, MAIN, DAILY] = ['chicken-sausages', 'goat-mince', 'clm-estate-coffee', 'klvd-farm-milk'];
/** Available in the main store, the express store and the mini factory. */
const ANYWHERE = 'sea-bream-whole-cleaned';

/** Goes from an empty cart to the delivery options. */
async function toDelivery({ page, open, signIn }: Journey, goods: string[], country: 'IN' | 'AE' = 'IN'): Promise<void> {
  await returning(page, { country });
  await signIn(CUSTOMERS[country]);
  await fill({ page, open }, goods);
}
async function fill({ page, open }: Pick<Journey, 'page' | 'open'>, goods: string[]): Promise<void> {
  for (const key of goods) {
    await open(`/mobile/app/product/${key}`);
    await page.getByTestId('incrementButton').click();
    await page.getByTestId('decrementButton').waitFor();
  }
  await page.getByTestId('goToCart').click();
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).click();
  await page.getByTestId('proceedToReviewButton').waitFor();
}
const goOn = (page: Page) => page.getByTestId('proceedToReviewButton').click();
const isAtReview = (page: Page) => page.getByTestId('placeOrderButton').waitFor();
const shows = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).first().waitFor();

for (const country of ['IN', 'AE'] as const) {
  journey(`an order is split into one shipment for each store (country: ${country})`, async (given) => {
    const { page } = given;
    await toDelivery(given, [ANYWHERE], country);
    // The delivery time that the cart has promised is preselected.
    await shows(page, 'Today : 30 minutes - Express Delivery');
    await page.locator('[data-testid^="deliverySlot-"]').click();
    await page.getByTestId('deliverySlot-Tomorrow : 7:00 am - 9:00 am').click();
    await shows(page, 'Tomorrow : 7:00 am - 9:00 am');
    await goOn(page);
    await isAtReview(page);

    await fill(given, [QUICK, CUT, MAIN, DAILY]);
    await shows(page, 'Items will arrive in 4 shipments');
    await goOn(page);
    await isAtReview(page);
    for (const name of ['Sea Bream', 'Chicken Sausages', 'Goat Mince', 'Estate Coffee', 'Farm Milk']) await shows(page, name);
  });
}

journey('an expired delivery slot has to be selected again', async (given) => {
  const { page, shop } = given;
  const answer = page.waitForResponse(/getDeliverySlots/);
  await toDelivery(given, [ANYWHERE]);
  const { default_slot: taken } = (await (await answer).json()) as { default_slot: string };
  const chosen = page.locator('[data-testid^="deliverySlot-"]');
  const before = await chosen.innerText();
  await shop('POST', '/shop/sold-out', { slots: taken });
  await goOn(page);
  await shows(page, 'Selected slot is not available');
  await page.getByTestId('closeButton').click();
  await chosen.filter({ hasNotText: before }).waitFor();
  await goOn(page);
  await isAtReview(page);
});

journey('the delivery options update if the cart was changed on another device', async (given) => {
  const { page } = given;
  await toDelivery(given, [ANYWHERE, MAIN]);
  // This window behaves like another device: it doesn't notify the other windows of the browser.
  const other = await page.context().newPage();
  await other.addInitScript(() => {
    const keep = Storage.prototype.setItem;
    Storage.prototype.setItem = function (key, value) {
      if (key !== 'changed_at') keep.call(this, key, value);
    };
  });
  await other.goto('/mobile/app/cart');
  await other.getByTestId('productCard-1801').getByTestId('removeButton').click();
  await other.getByTestId('okButton').click();
  await other.getByTestId('productCard-1801').getByTestId('removeButton').waitFor({ state: 'detached' });
  await other.close();
  await goOn(page);
  await shows(page, 'Your cart has changed');
  await page.getByTestId('closeButton').click();
  await page.getByTestId('shipmentItem-1801').waitFor({ state: 'detached' });
  await goOn(page);
  await isAtReview(page);
});

journey('the selected delivery option is kept if saving it fails without a connection', async (given) => {
  const { page, expectErrors } = given;
  expectErrors(/INTERNET_DISCONNECTED|ERR_FAILED|lost:/);
  await toDelivery(given, [ANYWHERE, MAIN]);
  await page.getByTestId('deliveryOption-Faster Delivery').click();
  await page.context().setOffline(true);
  await goOn(page);
  await page.getByTestId('closeButton').click();
  await shows(page, 'Shipment 2 :');
  await page.context().setOffline(false);
  await goOn(page);
  await isAtReview(page);
});

journey('going back while the delivery options are being saved hides the loader and does not open the order review', async (given) => {
  const { page } = given;
  await toDelivery(given, [ANYWHERE]);
  let answer = (): void => undefined;
  const held = new Promise<void>((resolve) => (answer = resolve));
  await page.route(/saveDeliveryOptions/, async (route) => (await held, route.continue()), { times: 1 });
  const isSent = page.waitForRequest(/saveDeliveryOptions/);
  await goOn(page);
  await isSent;
  await page.goBack();
  // The loader no longer blocks taps.
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).click();
  answer();
  await goOn(page);
  await isAtReview(page);
});

journey('selecting another delivery address updates the stores and the delivery options', async (given) => {
  const { page } = given;
  await toDelivery(given, [QUICK, CUT]);
  const fromFactory = page.getByText('Get 2 items TODAY in 90 minutes');
  await fromFactory.waitFor();
  await page.getByTestId('changeAddressButton').click();
  await page.getByTestId('addressItem-503').click();
  await fromFactory.waitFor({ state: 'detached' });
  await shows(page, 'Adyar');
  await goOn(page);
  await isAtReview(page);
  await shows(page, 'Adyar');
});

journey('back navigation from the address search returns to the saved addresses', async (given) => {
  const { page } = given;
  await toDelivery(given, [ANYWHERE]);
  await page.getByTestId('changeAddressButton').click();
  // Each search starts with an empty field.
  for (const text of ['Jayanagar', 'Adyar']) {
    await page.getByTestId('addNewAddress').click();
    await page.getByTestId('addNewAddress').waitFor({ state: 'detached' });
    const field = page.getByTestId('search-address').filter({ visible: true });
    assert.equal(await field.inputValue(), '');
    await field.fill(text);
    await page.goBack();
  }
  // The mouse wheel doesn't expand the sheet, but still scrolls to the last address.
  await page.getByTestId('closeAddressList').waitFor();
  await page.waitForTimeout(1000);
  await page.mouse.move(195, 700);
  await page.mouse.wheel(0, 900);
  await page.waitForFunction(
    () => (document.querySelector('[data-testid=addressItem-504]')?.getBoundingClientRect().bottom ?? Infinity) < innerHeight,
  );
  await page.getByTestId('addressItem-503').click();
  await shows(page, 'Adyar');
});

journey('an address selected in the search replaces the delivery address, and back navigation leads to the cart', async (given) => {
  const { page } = given;
  await toDelivery(given, [ANYWHERE]);
  await page.getByTestId('changeAddressButton').click();
  await page.getByTestId('addNewAddress').click();
  await page.getByTestId('search-address').fill('Adyar');
  await page.getByText('Amma').filter({ visible: true }).click();
  await page.getByText('Delivering to Amma').waitFor();
  await page.goBack();
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).waitFor();
});

journey('a tap reloads delivery slots that failed to load, and a page reload leads to the cart', async (given) => {
  const { page, fault } = given;
  await fault({ path: '/xmlconnect/checkout/getDeliverySlots', kind: 'error', times: 2 });
  await toDelivery(given, [ANYWHERE]);
  await page.getByText('Select a delivery slot').filter({ visible: true }).click();
  await shows(page, /^(Today|Tomorrow) : /);
  await page.reload();
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).waitFor();
});

journey('products that are not available at another address stay in the cart, with a message', async (given) => {
  const { page } = given;
  await toDelivery(given, [QUICK, MAIN]);
  await page.getByTestId('changeAddressButton').click();
  await page.getByTestId('addressItem-504').click();
  await shows(page, 'Not available at your location: Chicken Sausages');
  await page.getByTestId('productCard-1608').getByTestId('removeButton').click();
  await page.getByTestId('okButton').click();
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).click();
  await shows(page, 'Yelahanka');
  await goOn(page);
  await isAtReview(page);
});

const AT_HOME = { geolocation: { latitude: 13.0003, longitude: 80.2667, accuracy: 20 }, permissions: ['geolocation'] };
journey(
  'checkout asks only once for the missing map pin of an address',
  async (given) => {
    const { page, setFlags, signIn } = given;
    await setFlags({ geo_location_onboarding: '0', force_geolocation_on_address_select: '1' });
    await returning(page, { place: { city: 'Chennai', locality: 'Besant Nagar', pincode: '600090' } });
    await signIn('9840011223');
    await fill(given, [ANYWHERE]);
    await goOn(page);
    const isSaved = page.waitForResponse(/saveAddressLatLong/);
    await page.getByTestId('continueButton').click();
    await isSaved;
    await isAtReview(page);
    await page.goBack();
    // Wait until the delivery slot is visible: the app only accepts a slot that the customer has seen.
    await page.locator('[data-testid^="deliverySlot-"]').waitFor();
    await goOn(page);
    await isAtReview(page);
  },
  AT_HOME,
);
