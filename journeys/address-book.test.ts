import assert from 'node:assert/strict';

import type { Page } from 'playwright-core';

import { journey, type Journey } from './harness';
import { returning } from './returning';
import { press, seen } from './visible';

const PLACES = {
  IN: {
    mobile: '9876543210',
    home: { latitude: 12.9117, longitude: 77.639 },
    without: { city: 'Bengaluru', locality: 'HSR Layout', pincode: '560102' },
    search: 'Jayanagar',
    work: '502',
  },
  AE: {
    mobile: '501234567',
    home: { latitude: 25.0786, longitude: 55.1424 },
    without: { subcity: 'Dubai', locality: 'Dubai Marina' },
    search: 'Deira',
    work: '601',
  },
} as const;
type Country = keyof typeof PLACES;
const COUNTRIES = Object.keys(PLACES) as Country[];

const type = (page: Page, id: string, text: string) => seen(page, id).fill(text);
const shows = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).first().waitFor();

interface Saved {
  entity_id: string;
  street1: string;
  street4: string;
  geo_lat: string;
  geo_lng: string;
}
type Book = () => Promise<Saved[]>;

/** Goes from an empty cart to checkout. Returns a function that fetches the address book from the server. */
async function checkOut({ page, open, signIn }: Journey, country: Country, place = {}): Promise<Book> {
  const isRead = page.waitForRequest(/customer\/address\?/);
  await returning(page, { country, place });
  await signIn(PLACES[country].mobile);
  await open('/mobile/app/product/sea-bream-whole-cleaned');
  await press(page, 'incrementButton');
  await page.getByTestId('decrementButton').waitFor();
  await press(page, 'goToCart');
  await press(page, 'proceedToCheckoutButton');
  const request = await isRead;
  return async () => {
    const { item } = (await (await page.context().request.fetch(request)).json()) as { item: Saved[] };
    return item;
  };
}
const isDeliveredTo = async (page: Page, street: RegExp) => {
  await shows(page, street);
  await press(page, 'proceedToReviewButton');
  await page.getByTestId('placeOrderButton').waitFor();
  await shows(page, street);
};

journey(
  'an error message is shown on top of the address map',
  async (given) => {
    const { page } = given;
    await checkOut(given, 'IN', PLACES.IN.without);
    await press(page, 'addNewAddressButton');
    await type(page, 'street1', 'Rose Villa');
    await type(page, 'street2', 'Garden Road');
    await press(page, 'saveAddressButton');
    await page.getByTestId('closeMapSheet').waitFor();
    await page.context().clearPermissions();
    await press(page, 'currentLocation');
    // The click only succeeds if nothing covers the message.
    await page.getByRole('alert').click();
  },
  { geolocation: { ...PLACES.IN.home, accuracy: 20 }, permissions: ['geolocation'] },
);

for (const country of COUNTRIES) {
  const { home, without, search, work } = PLACES[country];

  journey(
    `a new address can be typed in and marked on the map (country: ${country})`,
    async (given) => {
      const { page } = given;
      const book = await checkOut(given, country, without);
      await press(page, 'addNewAddressButton');
      await type(page, 'street1', 'Rose Villa');
      await type(page, 'street2', 'Garden Road');
      await press(page, 'saveAddressButton');
      await press(page, 'continueButton');
      await page.getByTestId('addressCard').filter({ hasText: 'Rose Villa' }).click();
      await press(page, 'continueButton');
      await isDeliveredTo(page, /Rose Villa/);
      const [added, ...more] = (await book()).filter(({ street1 }) => street1 === 'Rose Villa');
      assert.deepEqual([more.length, Number(added?.geo_lat).toFixed(3)], [0, home.latitude.toFixed(3)]);
    },
    { geolocation: { ...home, accuracy: 20 }, permissions: ['geolocation'] },
  );

  journey(`a new address can be found by search and confirmed on the map (country: ${country})`, async (given) => {
    const { page } = given;
    const book = await checkOut(given, country);
    await press(page, 'changeAddressButton');
    await press(page, 'addNewAddress');
    await type(page, 'search-address', search);
    await press(page, 'selectAddress');
    await press(page, 'confirmLocationButton');
    await type(page, 'street1', 'Rose Villa');
    await page.getByTestId('saveAddressButton').dblclick();
    await press(page, 'closeAddressList');
    await isDeliveredTo(page, /Rose Villa/);
    const added = (await book()).filter(({ street1 }) => street1 === 'Rose Villa');
    assert.deepEqual(
      added.map(({ street4 }) => street4),
      [search],
    );
  });

  journey(`a moved map pin keeps its new position after back navigation from the address form (country: ${country})`, async (given) => {
    const { page } = given;
    const book = await checkOut(given, country);
    const before = (await book()).find(({ entity_id }) => entity_id === work);
    await press(page, 'changeAddressButton');
    await press(page, `addressManage-${work}`);
    await press(page, 'addressActionsEdit');
    await page.getByTestId('confirmLocationButton').waitFor();
    await page.waitForTimeout(1500);
    const isChecked = page.waitForResponse(/serviceable-addresses/);
    await page.mouse.move(195, 300);
    await page.mouse.down();
    await page.mouse.move(215, 360, { steps: 8 });
    await page.mouse.up();
    await isChecked;
    await press(page, 'confirmLocationButton');
    await type(page, 'street1', 'Rose Villa');
    await page.goBack();
    await press(page, 'confirmLocationButton');
    await press(page, 'saveAddressButton');
    await press(page, 'closeAddressList');
    await isDeliveredTo(page, /Rose Villa/);
    const after = (await book()).find(({ entity_id }) => entity_id === work);
    assert.equal(after?.street1, 'Rose Villa');
    assert.notEqual(after?.geo_lat, before?.geo_lat);
  });
}

journey('saved addresses can be edited and removed', async (given) => {
  const { page } = given;
  const book = await checkOut(given, 'IN', PLACES.IN.without);
  await page.getByTestId('editButton').filter({ visible: true }).nth(1).click();
  await type(page, 'street3', 'Behind the temple');
  await press(page, 'saveAddressButton');
  await press(page, 'closeMapSheet');
  await page.getByTestId('removeButton').filter({ visible: true }).nth(2).click();
  await press(page, 'okButton');
  await shows(page, 'Address Removed');
  const left = await book();
  assert.equal(left.length, 3);
  assert.ok(left.some((each) => JSON.stringify(each).includes('Behind the temple')));
});

journey('editing an address without a map pin starts in the middle of its locality', async (given) => {
  const { page, signIn, open } = given;
  await returning(page, { place: { city: 'Chennai', locality: 'Besant Nagar', pincode: '600090' } });
  await signIn('9840011223');
  await open('/mobile/app/product/sea-bream-whole-cleaned');
  await press(page, 'incrementButton');
  await page.getByTestId('decrementButton').waitFor();
  await press(page, 'goToCart');
  await press(page, 'proceedToCheckoutButton');
  await press(page, 'changeAddressButton');
  await press(page, 'addressManage-521');
  await press(page, 'addressActionsEdit');
  await press(page, 'confirmLocationButton');
  const save = page.waitForRequest(/saveBillingAddress/);
  await press(page, 'saveAddressButton');
  assert.ok(Number(new URLSearchParams((await save).postData() ?? '').get('billing[geo_lat]')));
});

journey('an address is saved only once if the customer retries after the response was lost', async (given) => {
  const { page, expectErrors } = given;
  expectErrors(/saveBillingAddress|ERR_CONNECTION_RESET/);
  const book = await checkOut(given, 'IN');
  await press(page, 'changeAddressButton');
  await press(page, 'addNewAddress');
  await type(page, 'search-address', 'Jayanagar');
  await press(page, 'selectAddress');
  await press(page, 'confirmLocationButton');
  await type(page, 'street1', 'Rose Villa');
  // Drops the response here, not on the server: if the server closes the connection, the browser repeats
  // the request by itself. Native apps may not do that.
  await page.route(/saveBillingAddress/, async (route) => (await route.fetch(), route.abort('connectionreset')), { times: 1 });
  await press(page, 'saveAddressButton');
  await press(page, 'closeButton');
  await press(page, 'saveAddressButton');
  await press(page, 'closeAddressList');
  await isDeliveredTo(page, /Rose Villa/);
  assert.equal((await book()).filter(({ street1 }) => street1 === 'Rose Villa').length, 1);
});
