import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { journey } from './harness';
import { returning } from './returning';

const home = (page: Page) => page.getByTestId('page-home').getByText('Best sellers');
const gate = (page: Page) => page.getByTestId('addressGate');
const indiranagar = { latitude: 12.9784, longitude: 77.6408, accuracy: 20 };

/** Checks that the address sheet is closed, and stays closed when the customer returns to the home screen. */
async function isHomeWithoutQuestion(page: Page) {
  await home(page).waitFor();
  await page.getByTestId('Cart').click();
  await page.getByTestId('Home').click();
  await home(page).waitFor();
  assert.equal(await gate(page).count(), 0);
}

journey('a customer without a map pin selects a saved address', async ({ page, open, signIn }) => {
  await returning(page, { hasPin: false });
  await signIn('9876543210');
  await open();
  await gate(page).getByText('Koramangala').click();
  await page.getByTestId('changeLocationScreen').getByText('Work').waitFor();
  await isHomeWithoutQuestion(page);
});

journey(
  'the device location becomes the delivery location of a guest without a map pin',
  async ({ page, open }) => {
    await returning(page, { hasPin: false, place: { locality: 'Koramangala', pincode: '560034' } });
    await open();
    await page.getByTestId('changeLocationScreen').getByText('Indiranagar').first().waitFor();
    await isHomeWithoutQuestion(page);
  },
  { geolocation: indiranagar, permissions: ['geolocation'] },
);

journey('the address sheet is reported to analytics when it opens, even if the addresses never load', async ({ page, open, signIn }) => {
  await returning(page, { hasPin: false });
  await signIn('9876543210');
  await page.route('**/customer/address**', () => undefined);
  const report = page.waitForRequest((request) => Boolean(request.postData()?.includes('"view_bottomsheet_quick_address_select"')));
  await open();
  await report;
});

journey('a guest who does not share the device location marks the area on the map', async ({ page, open }) => {
  await returning(page, { hasPin: false });
  await open();
  await page.getByTestId('cancel').click();
  await gate(page).getByTestId('currentArea').click();
  await page.getByTestId('confirmLocation').click();
  await isHomeWithoutQuestion(page);
});

journey('back navigation from the map leads to the location search', async ({ page, open }) => {
  await returning(page, { hasPin: false, country: 'AE' });
  await open();
  await page.getByTestId('cancel').click();
  await gate(page).getByTestId('currentArea').click();
  await page.getByTestId('confirmLocation').waitFor();
  await page.goBack();
  await page.getByTestId('search-address').waitFor();
});

journey('a customer without a map pin searches for another location', async ({ page, open, signIn }) => {
  await returning(page, { hasPin: false, country: 'AE' });
  await signIn('501234567');
  await open();
  await gate(page).getByTestId('searchLocation').click();
  await page.getByTestId('search-address').fill('Jumeirah');
  await page.getByTestId('selectAddress').filter({ hasText: 'Jumeirah' }).first().click();
  await page.getByTestId('confirmLocation').click();
  await isHomeWithoutQuestion(page);
});

journey(
  'the device location becomes the delivery location if the saved addresses fail to load',
  async ({ page, open, signIn, fault, expectErrors }) => {
    expectErrors(/500|Failed to load resource/);
    await returning(page, { hasPin: false, place: { locality: 'Koramangala', pincode: '560034' } });
    await signIn('9876543210');
    await fault({ path: 'customer/address', kind: 'status', status: 500, times: 12 });
    await open();
    await page.getByTestId('changeLocationScreen').getByText('Indiranagar').first().waitFor();
    await isHomeWithoutQuestion(page);
  },
  { geolocation: indiranagar, permissions: ['geolocation'] },
);

journey('a map pin that does not match the delivery location has to be set again', async ({ page, open, signIn }) => {
  await returning(page, { place: { geoLat: '12.9352', geoLng: '77.6245' } });
  await signIn('9876543210');
  await open();
  await gate(page).getByText('Koramangala').click();
  await page.getByTestId('changeLocationScreen').getByText('Work').waitFor();
  await isHomeWithoutQuestion(page);
});

journey('a customer whose delivery location is no longer serviceable selects another one', async ({ page, open }) => {
  await returning(page, { place: { locality: 'Devanahalli', pincode: '562110', geoLat: '13.2468', geoLng: '77.712' } });
  await open();
  await page.getByTestId('skip').click();
  await page.getByTestId('search-address').fill('Koramangala');
  await page.getByTestId('selectAddress').first().click();
  await page.getByTestId('confirmLocation').click();
  await page.getByTestId('changeLocationScreen').getByText('Koramangala').first().waitFor();
  await home(page).waitFor();
});
