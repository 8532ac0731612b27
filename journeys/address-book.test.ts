import assert from 'node:assert/strict';

import type { Page } from 'playwright-core';

import { CUSTOMERS, PRIYA } from './customers';
import { tap, tapTwice, visible, waitForText, waitUntilStill } from './elements';
import { journey, type TestApp } from './harness';
import { dropNextResponse } from './requests';
import { setUpReturningCustomer } from './returning-customer';
import { checkOutSeaBream, openReview } from './steps';

/**
 * The customer has no saved address in `newLocation`. `newPosition` is the latitude and longitude of `newLocation`. The address
 * search finds `locality`. `savedAddress` is the ID of a saved address.
 */
const TEST_DATA = {
  IN: {
    newLocation: { city: 'Bengaluru', locality: 'HSR Layout', pincode: '560102' },
    newPosition: { latitude: 12.9117, longitude: 77.639 },
    locality: 'Jayanagar',
    savedAddress: '502',
  },
  AE: {
    newLocation: { subcity: 'Dubai', locality: 'Dubai Marina' },
    newPosition: { latitude: 25.0786, longitude: 55.1424 },
    locality: 'Deira',
    savedAddress: '601',
  },
} as const;
type Country = keyof typeof TEST_DATA;

const fill = (page: Page, id: string, text: string) => visible(page, id).fill(text);

interface Address {
  entity_id: string;
  street1: string;
  street4: string;
  geo_lat: string;
  geo_lng: string;
}

/** Goes from an empty cart to checkout. Returns a function that fetches the saved addresses from the server. */
async function checkOut(app: TestApp, country: Country, location = {}): Promise<() => Promise<Address[]>> {
  const { page, signIn } = app;
  const addressRequest = page.waitForRequest(/customer\/address\?/);
  await setUpReturningCustomer(page, { country, location });
  await signIn(CUSTOMERS[country]);
  await checkOutSeaBream(app);
  const request = await addressRequest;
  return async () => {
    const { item } = (await (await page.context().request.fetch(request)).json()) as { item: Address[] };
    return item;
  };
}

/** Finds a location by search, confirms it on the map, and opens the form of the new address. */
async function openFormBySearch(page: Page, locality: string): Promise<void> {
  await tap(page, 'changeAddressButton');
  await tap(page, 'addNewAddress');
  await fill(page, 'search-address', locality);
  await tap(page, 'selectAddress');
  await tap(page, 'confirmLocationButton');
}

/** Opens the order review from the delivery options, and checks that both show the street. */
async function reviewOrderTo(page: Page, street: RegExp): Promise<void> {
  // The street may also be visible in the list of addresses, which is still closing.
  await visible(page, 'changeAddressButton').locator('..').getByText(street).waitFor();
  await openReview(page);
  await waitForText(page, street);
}

journey(
  'an error message is shown on top of the address map',
  async (app) => {
    const { page } = app;
    await checkOut(app, 'IN', TEST_DATA.IN.newLocation);
    await tap(page, 'addNewAddressButton');
    await fill(page, 'street1', 'Rose Villa');
    await fill(page, 'street2', 'Garden Road');
    await tap(page, 'saveAddressButton');
    await page.getByTestId('closeMapSheet').waitFor();
    await page.context().clearPermissions();
    await tap(page, 'currentLocation');
    // The click only succeeds if nothing covers the message.
    await page.getByRole('alert').click();
  },
  { geolocation: { ...TEST_DATA.IN.newPosition, accuracy: 20 }, permissions: ['geolocation'] },
);

for (const country of ['IN', 'AE'] as const) {
  const { newLocation, newPosition, locality, savedAddress } = TEST_DATA[country];

  journey(
    `a new address can be typed in and marked on the map (country: ${country})`,
    async (app) => {
      const { page } = app;
      const fetchAddresses = await checkOut(app, country, newLocation);
      await tap(page, 'addNewAddressButton');
      await fill(page, 'street1', 'Rose Villa');
      await fill(page, 'street2', 'Garden Road');
      await tap(page, 'saveAddressButton');
      await tap(page, 'continueButton');
      await page.getByTestId('addressCard').filter({ hasText: 'Rose Villa' }).click();
      await tap(page, 'continueButton');
      await reviewOrderTo(page, /Rose Villa/);
      const [added, ...more] = (await fetchAddresses()).filter(({ street1 }) => street1 === 'Rose Villa');
      assert.deepEqual([more.length, Number(added?.geo_lat).toFixed(3)], [0, newPosition.latitude.toFixed(3)]);
    },
    { geolocation: { ...newPosition, accuracy: 20 }, permissions: ['geolocation'] },
  );

  journey(`a new address can be found by search and confirmed on the map (country: ${country})`, async (app) => {
    const { page } = app;
    const fetchAddresses = await checkOut(app, country);
    await openFormBySearch(page, locality);
    await fill(page, 'street1', 'Rose Villa');
    await tapTwice(page, 'saveAddressButton');
    await tap(page, 'closeAddressList');
    await reviewOrderTo(page, /Rose Villa/);
    const added = (await fetchAddresses()).filter(({ street1 }) => street1 === 'Rose Villa');
    assert.deepEqual(
      added.map(({ street4 }) => street4),
      [locality],
    );
  });

  journey(`a moved map pin keeps its new position after back navigation from the address form (country: ${country})`, async (app) => {
    const { page } = app;
    const fetchAddresses = await checkOut(app, country);
    const before = (await fetchAddresses()).find(({ entity_id }) => entity_id === savedAddress);
    await tap(page, 'changeAddressButton');
    await tap(page, `addressManage-${savedAddress}`);
    await tap(page, 'addressActionsEdit');
    await waitUntilStill(visible(page, 'confirmLocationButton'));
    await page.frameLocator('iframe').locator('.leaflet-tile-loaded').first().waitFor();
    const pinCheck = page.waitForResponse(/serviceable-addresses/);
    await page.mouse.move(195, 300);
    await page.mouse.down();
    await page.mouse.move(215, 360, { steps: 8 });
    await page.mouse.up();
    await pinCheck;
    await tap(page, 'confirmLocationButton');
    await fill(page, 'street1', 'Rose Villa');
    await page.goBack();
    await tap(page, 'confirmLocationButton');
    await tap(page, 'saveAddressButton');
    await tap(page, 'closeAddressList');
    await reviewOrderTo(page, /Rose Villa/);
    const after = (await fetchAddresses()).find(({ entity_id }) => entity_id === savedAddress);
    assert.equal(after?.street1, 'Rose Villa');
    assert.notEqual(after?.geo_lat, before?.geo_lat);
  });
}

journey('saved addresses can be edited and removed', async (app) => {
  const { page } = app;
  const fetchAddresses = await checkOut(app, 'IN', TEST_DATA.IN.newLocation);
  await page.getByTestId('editButton').filter({ visible: true }).nth(1).click();
  await fill(page, 'street3', 'Behind the temple');
  await tap(page, 'saveAddressButton');
  await tap(page, 'closeMapSheet');
  await page.getByTestId('removeButton').filter({ visible: true }).nth(2).click();
  await tap(page, 'okButton');
  await waitForText(page, 'Address Removed');
  const addresses = await fetchAddresses();
  assert.equal(addresses.length, 3);
  assert.ok(addresses.some((each) => JSON.stringify(each).includes('Behind the temple')));
});

journey('an address without a map pin gets one when the customer edits the address', async (app) => {
  const { page, signIn } = app;
  await setUpReturningCustomer(page, { location: { city: 'Chennai', locality: 'Besant Nagar', pincode: '600090' } });
  await signIn(PRIYA);
  await checkOutSeaBream(app);
  await tap(page, 'changeAddressButton');
  await tap(page, 'addressManage-521');
  await tap(page, 'addressActionsEdit');
  await tap(page, 'confirmLocationButton');
  const saveRequest = page.waitForRequest(/saveBillingAddress/);
  await tap(page, 'saveAddressButton');
  assert.ok(Number(new URLSearchParams((await saveRequest).postData() ?? '').get('billing[geo_lat]')));
});

journey('an address is saved only once if the customer retries after the response was lost', async (app) => {
  const { page, expectErrors } = app;
  expectErrors(/saveBillingAddress|ERR_CONNECTION_RESET/);
  const fetchAddresses = await checkOut(app, 'IN');
  await openFormBySearch(page, 'Jayanagar');
  await fill(page, 'street1', 'Rose Villa');
  await dropNextResponse(page, /saveBillingAddress/);
  await tap(page, 'saveAddressButton');
  await tap(page, 'closeButton');
  await tap(page, 'saveAddressButton');
  await tap(page, 'closeAddressList');
  await reviewOrderTo(page, /Rose Villa/);
  assert.equal((await fetchAddresses()).filter(({ street1 }) => street1 === 'Rose Villa').length, 1);
});
