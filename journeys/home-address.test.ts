import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { ASHA, NILA, OMAR } from './customers';
import { journey } from './harness';
import { setUpReturningCustomer } from './returning-customer';
import { checkOutSeaBream } from './steps';

const waitForHome = (page: Page) => page.getByTestId('page-home').getByText('Best sellers').waitFor();
const addressModal = (page: Page) => page.getByTestId('addressModal');
const INDIRANAGAR = { latitude: 12.9784, longitude: 77.6408, accuracy: 20 };

/** Checks that the address modal is closed, and stays closed when the customer returns to the home screen. */
async function expectClosedModal(page: Page) {
  await waitForHome(page);
  await page.getByTestId('Cart').click();
  await page.getByTestId('Home').click();
  await waitForHome(page);
  assert.equal(await addressModal(page).count(), 0);
}

journey('a customer without a map pin can use a saved address as the delivery location', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page, { hasPin: false });
  await signIn(ASHA);
  await open();
  await addressModal(page).getByText('Koramangala').click();
  await page.getByTestId('changeLocationScreen').getByText('Work').waitFor();
  await expectClosedModal(page);
});

journey(
  'the device location becomes the delivery location of a guest without a map pin',
  async ({ page, open }) => {
    await setUpReturningCustomer(page, { hasPin: false, location: { locality: 'Koramangala', pincode: '560034' } });
    await open();
    await page.getByTestId('changeLocationScreen').getByText('Indiranagar').first().waitFor();
    await expectClosedModal(page);
  },
  { geolocation: INDIRANAGAR, permissions: ['geolocation'] },
);

journey('the address modal is reported to analytics when it opens, even if the addresses never load', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page, { hasPin: false });
  await signIn(ASHA);
  await page.route('**/customer/address**', () => undefined);
  const eventRequest = page.waitForRequest((request) => Boolean(request.postData()?.includes('"view_bottomsheet_quick_address_select"')));
  await open();
  await eventRequest;
});

journey('a guest who does not share the device location can select the delivery location on the map', async ({ page, open }) => {
  await setUpReturningCustomer(page, { hasPin: false });
  await open();
  await page.getByTestId('cancel').click();
  await addressModal(page).getByTestId('currentArea').click();
  await page.getByTestId('confirmLocation').click();
  await expectClosedModal(page);
});

journey(
  'the checkout asks for the recipient, even if the map has opened without the centre of the delivery area',
  async ({ page, open, signIn, addFault, expectErrors }) => {
    expectErrors(/500|Failed to load resource/);
    await setUpReturningCustomer(page, { hasPin: false });
    await signIn(NILA);
    await open();
    await page.getByTestId('cancel').click();
    await page.context().grantPermissions(['geolocation']);
    await addFault({ path: 'location/centroid', kind: 'status', status: 500 });
    await addressModal(page).getByTestId('currentArea').click();
    await page.getByTestId('confirmLocation').click();
    await waitForHome(page);
    await checkOutSeaBream({ page, open });
    await page.getByTestId('firstName').waitFor();
  },
  { geolocation: INDIRANAGAR },
);

journey('back navigation from the map leads to the location search', async ({ page, open }) => {
  await setUpReturningCustomer(page, { hasPin: false, country: 'AE' });
  await open();
  await page.getByTestId('cancel').click();
  await addressModal(page).getByTestId('currentArea').click();
  await page.getByTestId('confirmLocation').waitFor();
  await page.goBack();
  await page.getByTestId('search-address').waitFor();
});

journey('a customer without a map pin can search for a delivery location', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page, { hasPin: false, country: 'AE' });
  await signIn(OMAR);
  await open();
  await addressModal(page).getByTestId('searchLocation').click();
  await page.getByTestId('search-address').fill('Jumeirah');
  await page.getByTestId('selectAddress').filter({ hasText: 'Jumeirah' }).first().click();
  await page.getByTestId('confirmLocation').click();
  await expectClosedModal(page);
});

journey(
  'the device location replaces a delivery location without a map pin if the saved addresses fail to load',
  async ({ page, open, signIn, addFault, expectErrors }) => {
    expectErrors(/500|Failed to load resource/);
    await setUpReturningCustomer(page, { hasPin: false, location: { locality: 'Koramangala', pincode: '560034' } });
    await signIn(ASHA);
    await addFault({ path: 'customer/address', kind: 'status', status: 500, times: 12 });
    await open();
    await page.getByTestId('changeLocationScreen').getByText('Indiranagar').first().waitFor();
    await expectClosedModal(page);
  },
  { geolocation: INDIRANAGAR, permissions: ['geolocation'] },
);

journey('the address modal opens if the map pin does not match the delivery location', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page, { location: { geoLat: '12.9352', geoLng: '77.6245' } });
  await signIn(ASHA);
  await open();
  await addressModal(page).getByText('Koramangala').click();
  await page.getByTestId('changeLocationScreen').getByText('Work').waitFor();
  await expectClosedModal(page);
});

journey('a customer whose delivery location is no longer serviceable can select another one', async ({ page, open }) => {
  await setUpReturningCustomer(page, { location: { locality: 'Devanahalli', pincode: '562110', geoLat: '13.2468', geoLng: '77.712' } });
  await open();
  await page.getByTestId('skip').click();
  await page.getByTestId('search-address').fill('Koramangala');
  await page.getByTestId('selectAddress').first().click();
  await page.getByTestId('confirmLocation').click();
  await page.getByTestId('changeLocationScreen').getByText('Koramangala').first().waitFor();
  await waitForHome(page);
});
