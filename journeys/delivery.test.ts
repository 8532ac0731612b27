/*
 * Tests the checkout between the cart and the order review: slots, shipments, address changes and
 * failed or interrupted saves. All journeys but the last start with `openDeliveryOptions`, which
 * prepares a signed-in customer and lets `checkOutWith` fill the cart and stop at
 * `proceedToReviewButton`. From there, `openReview` continues to the review, or a tap on that
 * button provokes the case under test. Faults, held requests and listeners are set up before the
 * step that triggers them.
 */
import assert from 'node:assert/strict';

import { CUSTOMERS, PRIYA } from './customers';
import { tap, visible, waitForText, waitUntil, waitUntilStill } from './elements';
import { PHONE, journey, type TestApp } from './harness';
import { holdRequests } from './requests';
import { setUpReturningCustomer } from './returning-customer';
import { SEA_BREAM, addProduct, openReview } from './steps';

/** One product each from the express store, the mini factory, the main store and KLV Daily. */
const [SAUSAGES, MINCE, COFFEE, MILK] = ['chicken-sausages', 'mutton-mince', 'clm-estate-coffee', 'klvd-farm-milk'];

/** Goes from an empty cart to the delivery options. */
async function openDeliveryOptions(app: TestApp, products: string[], country: 'IN' | 'AE' = 'IN'): Promise<void> {
  await setUpReturningCustomer(app.page, { country });
  // The country selects both the stored location and the account, so they match: 'AE' signs in
  // `OMAR`.
  await app.signIn(CUSTOMERS[country]);
  await checkOutWith(app, products);
}
/** Adds products to the cart and opens the delivery options. */
async function checkOutWith(app: TestApp, products: string[]): Promise<void> {
  // The products are added one after another, because each call drives the same page.
  for (const urlKey of products) await addProduct(app, urlKey);
  await tap(app.page, 'goToCart');
  await tap(app.page, 'proceedToCheckoutButton');
  await app.page.getByTestId('proceedToReviewButton').waitFor();
}

for (const country of ['IN', 'AE'] as const) {
  // The country in the name also keeps the failure files apart, because the harness derives their
  // file names from it.
  journey(`an order is split into one shipment for each store if no store has all products (country: ${country})`, async (app) => {
    const { page } = app;
    await openDeliveryOptions(app, [SEA_BREAM], country);
    // The slot that the server proposes is preselected.
    await waitForText(page, 'Today : 30 minutes - Express Delivery');
    // The test ID ends with the slot's label, so the prefix finds the selected slot without
    // knowing which one the server proposed.
    await page.locator('[data-testid^="deliverySlot-"]').click();
    await page.getByTestId('deliverySlot-Tomorrow : 7:00 am - 9:00 am').click();
    await waitForText(page, 'Tomorrow : 7:00 am - 9:00 am');
    await openReview(page);

    // The Sea Bream is still in the cart, so five products arrive in 4 shipments.
    await checkOutWith(app, [SAUSAGES, MINCE, COFFEE, MILK]);
    await waitForText(page, 'Items will arrive in 4 shipments');
    await openReview(page);
    for (const name of ['Sea Bream', 'Chicken Sausages', 'Mutton Mince', 'Estate Coffee', 'Farm Milk']) await waitForText(page, name);
  });
}

journey('a selected delivery slot that is no longer available is replaced by another one, with a message', async (app) => {
  const { page, control } = app;
  const slotResponse = page.waitForResponse(/getDeliverySlots/);
  await openDeliveryOptions(app, [SEA_BREAM]);
  // The server needs its own value to mark the slot as sold out, while the check below compares
  // the label on the screen. Both are read before the slot is replaced.
  const { default_slot: defaultSlot } = (await (await slotResponse).json()) as { default_slot: string };
  const selectedSlot = page.locator('[data-testid^="deliverySlot-"]');
  const expiredSlot = await selectedSlot.innerText();
  // The slot sells out after the screen has loaded, so the app still offers it and learns of the
  // change only when the customer continues.
  await control('/shop/sold-out', { slots: defaultSlot });
  await tap(page, 'proceedToReviewButton');
  await waitForText(page, 'Selected slot is not available');
  await page.getByTestId('closeButton').click();
  await selectedSlot.filter({ hasNotText: expiredSlot }).waitFor();
  await openReview(page);
});

journey('the delivery options show a cart change from another device when the customer continues', async (app) => {
  const { page } = app;
  await openDeliveryOptions(app, [SEA_BREAM, COFFEE]);
  // This window behaves like another device: it doesn't notify the other windows of the browser.
  const other = await page.context().newPage();
  await other.addInitScript(() => {
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (key, value) {
      // A write to local storage notifies the other windows of the same origin. Dropping only the
      // `changed_at` key hides the change from the first window, while all other writes still
      // work.
      if (key !== 'changed_at') setItem.call(this, key, value);
    };
  });
  await other.goto('/mobile/app/cart');
  await other.getByTestId('productCard-1801').getByTestId('removeButton').click();
  await other.getByTestId('okButton').click();
  // Closing a window cancels its pending requests, so the product has to disappear first.
  await other.getByTestId('productCard-1801').getByTestId('removeButton').waitFor({ state: 'detached' });
  await other.close();
  await tap(page, 'proceedToReviewButton');
  await waitForText(page, 'Your cart has changed');
  await page.getByTestId('closeButton').click();
  await page.getByTestId('shipmentItem-1801').waitFor({ state: 'detached' });
  await openReview(page);
});

journey('the selected delivery option is kept if saving it fails without a connection', async (app) => {
  const { page, expectErrors } = app;
  // `lost:` is the harness's prefix for a failed request. The other two alternatives are network
  // errors that the browser names in its messages.
  expectErrors(/INTERNET_DISCONNECTED|ERR_FAILED|lost:/);
  await openDeliveryOptions(app, [SEA_BREAM, COFFEE]);
  await page.getByTestId('deliveryOption-Faster Delivery').click();
  await page.context().setOffline(true);
  await tap(page, 'proceedToReviewButton');
  await page.getByTestId('closeButton').click();
  // The second shipment shows that the faster option is still selected after the failed save.
  await waitForText(page, 'Shipment 2 :');
  await page.context().setOffline(false);
  await openReview(page);
});

journey('going back while the delivery options are being saved hides the loader and does not open the order review', async (app) => {
  const { page } = app;
  await openDeliveryOptions(app, [SEA_BREAM]);
  const release = await holdRequests(page, /saveDeliveryOptions/);
  const saveRequest = page.waitForRequest(/saveDeliveryOptions/);
  await tap(page, 'proceedToReviewButton');
  // Going back before the request has been sent would not test a save in progress.
  await saveRequest;
  await page.goBack();
  // The loader no longer blocks taps.
  await tap(page, 'proceedToCheckoutButton');
  // The response is released only after the cart's button has reacted to a tap, so the loader must
  // have gone because of the back navigation, not because the save finished.
  release();
  await openReview(page);
});

journey('selecting another delivery address updates the delivery options', async (app) => {
  const { page } = app;
  await openDeliveryOptions(app, [SAUSAGES, MINCE]);
  const miniFactoryOption = page.getByText('Get 2 items TODAY in 90 minutes');
  // The option has to appear first. Otherwise the wait for `detached` below could pass before the
  // options have loaded.
  await miniFactoryOption.waitFor();
  await page.getByTestId('changeAddressButton').click();
  await page.getByTestId('addressItem-503').click();
  await miniFactoryOption.waitFor({ state: 'detached' });
  await waitForText(page, 'Adyar');
  await openReview(page);
  await waitForText(page, 'Adyar');
});

journey('back navigation from the address search returns to the saved addresses', async (app) => {
  const { page } = app;
  await openDeliveryOptions(app, [SEA_BREAM]);
  await page.getByTestId('changeAddressButton').click();
  // Each search starts with an empty field.
  for (const text of ['Jayanagar', 'Adyar']) {
    await page.getByTestId('addNewAddress').click();
    // The button disappears when the search has replaced the list, so the field is not read too
    // early.
    await page.getByTestId('addNewAddress').waitFor({ state: 'detached' });
    const field = visible(page, 'search-address');
    assert.equal(await field.inputValue(), '');
    await field.fill(text);
    await page.goBack();
  }
  // The mouse wheel doesn't expand the sheet, but still scrolls to the last address.
  await waitUntilStill(visible(page, 'closeAddressList'));
  // Wheel events go to the element under the mouse. The point is at half the width of 390 and low
  // on the 844 pixel high screen, where the sheet is.
  await page.mouse.move(195, 700);
  const scrollToLastAddress = async () => {
    await page.mouse.wheel(0, 900);
    const lastAddress = await page.getByTestId('addressItem-504').boundingBox();
    // The box is null while the address isn't visible, which counts as not reached. An address at
    // y = 760 with a height of 80 ends at 840, above the limit of 844, and passes.
    return Boolean(lastAddress && lastAddress.y + lastAddress.height < PHONE.height);
  };
  // Each attempt scrolls again before it measures, so the condition moves the list itself and
  // needs no separate loop.
  await waitUntil(page, scrollToLastAddress, 'the last address is still below the screen');
  await page.getByTestId('addressItem-503').click();
  await waitForText(page, 'Adyar');
});

journey('an address selected in the search replaces the delivery address, and back navigation leads to the cart', async (app) => {
  const { page } = app;
  await openDeliveryOptions(app, [SEA_BREAM]);
  await page.getByTestId('changeAddressButton').click();
  await page.getByTestId('addNewAddress').click();
  await page.getByTestId('search-address').fill('Adyar');
  // Screens below the search stay mounted and may contain the same name, so only the visible match
  // is tapped.
  await page.getByText('Amma').filter({ visible: true }).click();
  await page.getByText('Delivering to Amma').waitFor();
  await page.goBack();
  await visible(page, 'proceedToCheckoutButton').waitFor();
});

journey('a tap reloads delivery slots that failed to load, and a page reload leads to the cart', async (app) => {
  const { page, addFault } = app;
  // Two requests fail, so slots can only come from a later one, which the tap below requests.
  await addFault({ path: '/xmlconnect/checkout/getDeliverySlots', kind: 'error', times: 2 });
  await openDeliveryOptions(app, [SEA_BREAM]);
  await page.getByText('Select a delivery slot').filter({ visible: true }).click();
  await waitForText(page, /^(Today|Tomorrow) : /);
  await page.reload();
  await visible(page, 'proceedToCheckoutButton').waitFor();
});

journey('an express product that is not available at the new address stays in the cart, with a message', async (app) => {
  const { page } = app;
  await openDeliveryOptions(app, [SAUSAGES, COFFEE]);
  await page.getByTestId('changeAddressButton').click();
  await page.getByTestId('addressItem-504').click();
  await waitForText(page, 'Not available at your location: Chicken Sausages');
  // The unavailable product has to be removed by hand. Checkout then continues with the coffee
  // alone.
  await page.getByTestId('productCard-1608').getByTestId('removeButton').click();
  await page.getByTestId('okButton').click();
  await tap(page, 'proceedToCheckoutButton');
  await waitForText(page, 'Yelahanka');
  await openReview(page);
});

journey(
  'checkout does not ask again for a map pin that the customer has set',
  async (app) => {
    const { page, setFlags, signIn } = app;
    // `openDeliveryOptions` doesn't fit here: it signs in a customer from `CUSTOMERS`, and
    // `PRIYA`, whose address has no pin, is not among them.
    await setFlags({ geo_location_onboarding: '0', force_geolocation_on_address_select: '1' });
    await setUpReturningCustomer(page, { location: { city: 'Chennai', locality: 'Besant Nagar', pincode: '600090' } });
    await signIn(PRIYA);
    await checkOutWith(app, [SEA_BREAM]);
    // `openReview` is not used for the first pass, because the question about the map pin comes
    // before the review.
    await tap(page, 'proceedToReviewButton');
    const pinResponse = page.waitForResponse(/saveAddressLatLong/);
    await page.getByTestId('continueButton').click();
    await pinResponse;
    await page.getByTestId('placeOrderButton').waitFor();
    // The first pass has saved the pin. Going back and continuing again checks that it is
    // remembered.
    await page.goBack();
    // Wait until the delivery slot is visible: the app only accepts a slot that the customer has seen.
    await page.locator('[data-testid^="deliverySlot-"]').waitFor();
    await openReview(page);
  },
  { geolocation: { latitude: 13.0003, longitude: 80.2667, accuracy: 20 }, permissions: ['geolocation'] },
);
