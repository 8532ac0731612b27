import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { ASHA } from './customers';
import { journey } from './harness';
import { setUpReturningCustomer } from './returning-customer';
import { openAsNewCustomer } from './steps';

async function addFirstProduct(page: Page) {
  await page.getByTestId('addToCart').first().click();
  await page.getByTestId('increment').first().waitFor();
}

/** Selects a delivery location by search and map, and waits for the home screen. */
async function selectLocation(page: Page, name: string) {
  // This click waits until nothing covers the search field any more.
  await page.getByTestId('search-address').click();
  await page.getByTestId('search-address').fill(name);
  await page.getByTestId('selectAddress').first().click();
  await page.getByTestId('confirmLocation').click();
  await page.getByTestId('page-home').getByText('Best sellers').waitFor();
}

journey('a new customer searches for a location, and the next launch opens the home screen', async ({ page, open, readEvents }) => {
  await openAsNewCustomer({ page, open });
  await selectLocation(page, 'Indiranagar');
  await page.getByText('INR349').first().waitFor();
  await addFirstProduct(page);
  const events = await readEvents();
  const screens = events
    .filter(({ name }) => name === 'screen_view')
    .map(({ payload }) => (payload as { screen_name: string }).screen_name);
  assert.deepEqual(screens, ['SelectAddressScreen', 'DeliveryLocationMapScreen', 'HomeLoader', 'Home']);
  const names = events.map(({ name }) => name);
  for (const step of ['view_address_auto_complete_page', 'acc_search_result_select', 'navigate_to_home']) {
    assert.ok(
      names.some((name) => name.includes(step)),
      `${step} is missing among ${names.join(', ')}`,
    );
  }
  await open();
  await page.getByTestId('page-home').getByText('Best sellers').waitFor();
});

journey(
  'a new customer who shares an exact device location in the delivery area goes straight to the home screen',
  async ({ page, open }) => {
    await openAsNewCustomer({ page, open });
    await page.getByTestId('page-home').getByText('Best sellers').waitFor();
  },
  { geolocation: { latitude: 12.9784, longitude: 77.6408, accuracy: 20 }, permissions: ['geolocation'] },
);

journey(
  'a link opens its screen once a new customer has a delivery location',
  async ({ page, open }) => {
    await openAsNewCustomer({ page, open }, '/mobile/app/about/faq');
    await page.getByRole('heading', { name: 'FAQs' }).waitFor();
    assert.equal(page.context().pages().length, 1);
    await page.getByTestId('goBack').click();
    await page.getByTestId('page-home').getByText('Best sellers').waitFor();
  },
  { geolocation: { latitude: 12.9784, longitude: 77.6408, accuracy: 20 }, permissions: ['geolocation'] },
);

journey(
  'a location outside the delivery area shows a message, and another location can be selected',
  async ({ page, open }) => {
    await openAsNewCustomer({ page, open });
    await page.getByText('Location not serviceable').waitFor();
    await page.getByTestId('changeLocation').click();
    await selectLocation(page, 'Koramangala');
  },
  { geolocation: { latitude: 13.2468, longitude: 77.712, accuracy: 20 }, permissions: ['geolocation'] },
);

for (const [country, locality, price] of [
  ['AE', 'Al Barsha', 'AED19.50'],
  ['OM', 'Qurum', 'OMR1.90'],
] as const) {
  journey(`a new customer can switch the country before selecting a delivery location (country: ${country})`, async ({ page, open }) => {
    await openAsNewCustomer({ page, open });
    await page.getByTestId('search-address').fill('nowhere at all');
    await page.getByTestId('switchCountry').click();
    await page.getByTestId(`selectCountry-${country}`).click();
    await page.getByTestId(`selectCountry-${country}`).waitFor({ state: 'detached' });
    await selectLocation(page, locality);
    await page.getByText(price).first().waitFor();
    await addFirstProduct(page);
  });
}

journey('a customer outside the delivery area can switch to another country', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  await page.getByTestId('changeLocationScreen').click();
  await page.getByTestId('search-address').fill('Devanahalli');
  await page.getByTestId('selectAddress').first().click();
  await page.getByTestId('confirmNonServiceable').click();
  await page.getByTestId('changeLocation').click();
  await page.getByTestId('search-address').fill('nowhere at all');
  await page.getByTestId('switchCountry').click();
  // Switching the country reloads the whole configuration.
  await Promise.all([page.waitForResponse(/\/utils\/init/), page.getByTestId('selectCountry-AE').click()]);
  await selectLocation(page, 'Al Barsha');
  await page.getByText('AED19.50').first().waitFor();
});

journey('a customer can select a saved address as the delivery location', async ({ page, open, signIn }) => {
  await openAsNewCustomer({ page, open });
  await selectLocation(page, 'Indiranagar');
  await signIn(ASHA);
  await open();
  await page.getByTestId('changeLocationScreen').click();
  await page.getByTestId('viewMore').click();
  await page.getByText('Work', { exact: true }).click();
  await page.getByTestId('changeLocationScreen').getByText('Work').waitFor();
});
