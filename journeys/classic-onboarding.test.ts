/*
 * Drives the onboarding without a map, and the screen that changes the delivery location, in India
 * and the UAE. Each journey sets `geo_location_onboarding` to '0' before its first `open`, through
 * `startOnboarding` or directly, and then gets a location from a pincode, a city, a link, the
 * device or a saved address. Most results are read from `changeLocationScreen`, which shows the
 * current location and also opens the screen to change it.
 */
import type { Page } from 'playwright-core';

import { ASHA } from './customers';
import { journey, type TestApp } from './harness';
import { holdRequests } from './requests';
import { setUpReturningCustomer } from './returning-customer';

/**
 * The container alone is not enough: the text inside it has to be visible, so an empty home screen
 * doesn't pass.
 */
const waitForHome = (page: Page) => page.getByTestId('page-home').getByText('Best sellers').waitFor();
const waitForLocation = (page: Page, name: string) => page.getByTestId('changeLocationScreen').getByText(name).waitFor();

/** Disables the onboarding with a map, and starts the one without a map. */
async function startOnboarding({ open, setFlags, page }: TestApp) {
  // The flag has to be set before the app loads, so that the first launch already runs with it.
  await setFlags({ geo_location_onboarding: '0' });
  await open();
  await page.getByTestId('getStarted').click();
}

journey('a pincode and a locality lead to the home screen, where the delivery location can be changed', async (app) => {
  const { page } = app;
  await startOnboarding(app);
  await page.getByTestId('pincodeInput').click();
  // `fill` needs an editable element, so the selector asks for the `input` tag. A locator is
  // resolved again on each use, so this constant also finds the field of the change screen further
  // down.
  const pincodeField = page.locator('input[data-testid=pincodeInput]');
  await pincodeField.fill('999111');
  await page.getByText("Sorry we don't deliver to this pincode").waitFor();
  await pincodeField.fill('560038');
  await page.getByTestId('locality-Defence Colony').click();
  await waitForHome(page);
  await waitForLocation(page, 'Defence Colony');

  await page.getByTestId('changeLocationScreen').click();
  await pincodeField.fill('560102');
  // No locality is chosen this time, so the label shows the pincode itself.
  await page.getByTestId('confirmButton').click();
  await waitForLocation(page, '560102');
});

journey('a customer without a serviceable pincode can select a city, and the next launch keeps this city', async (app) => {
  const { page, open } = app;
  await startOnboarding(app);
  await page.getByTestId('pincodeInput').click();
  await page.locator('input[data-testid=pincodeInput]').fill('999111');
  for (const launch of ['first', 'second']) {
    // The listener is registered before the tap or the launch that causes the request. Registered
    // later, it could miss a fast response and wait until the timeout.
    const localityResponse = page.waitForResponse(/getAllLocalities/);
    // The second pass loads the app again in the same browser context, so the city can only come
    // from what the first pass has stored.
    if (launch === 'first') await page.getByTestId('popularCity-Mumbai').click();
    else await open();
    await waitForHome(page);
    await localityResponse;
    // The app checks the location against the list of localities. A city without a pincode must stay selected.
    await page.waitForTimeout(300);
    await waitForLocation(page, 'Mumbai');
  }
});

journey('a link selects a city for a new customer only if the city is serviceable', async ({ open, setFlags, page, expectErrors }) => {
  // One failed request leaves two log entries, the response line and the browser's console
  // message. Both contain the status, so one pattern covers them.
  expectErrors(/400/);
  await setFlags({ geo_location_onboarding: '0' });
  await open('/?city=Atlantis');
  await page.getByTestId('getStarted').waitFor();
  await open('/?city=Mumbai');
  await waitForHome(page);
  await waitForLocation(page, 'Mumbai');
});

journey(
  'the delivery location of an older app version replaces the city of a link, even if that location loads later',
  async ({ open, setFlags, page }) => {
    await setFlags({ geo_location_onboarding: '0' });
    const oldLocation = { city: 'Bengaluru', pincode: '560038', locality: 'Indiranagar', subcity: '', country: 'IN' };
    // Holding the response fixes the order: the city of the link is shown first, and the old
    // location arrives afterwards. Without it, the old location could win before 'Mumbai' is ever
    // visible.
    const sendOldLocation = await holdRequests(page, '**/migrateRN**', (route) => route.fulfill({ json: oldLocation }));
    await open('/?city=Mumbai');
    await waitForLocation(page, 'Mumbai');
    sendOldLocation();
    await waitForLocation(page, 'Indiranagar');
    await waitForHome(page);
  },
);

journey(
  'in the UAE, a link opens after the customer has replaced a delivery location that no longer exists',
  async ({ open, setFlags, page }) => {
    await setUpReturningCustomer(page, { country: 'AE', location: { locality: 'Gone' } });
    await setFlags({ geo_location_onboarding: '0' });
    await open('/mobile/app/about/faq');
    await page.getByTestId('city-Dubai').click();
    await page.getByTestId('locality-Deira').click();
    await page.getByRole('heading', { name: 'FAQs' }).waitFor();
    await page.getByTestId('goBack').click();
    await waitForLocation(page, 'Deira');
  },
);

journey('a city and a locality lead to the home screen in the UAE', async (app) => {
  const { page } = app;
  await startOnboarding(app);
  await page.getByTestId('switchCountry').click();
  await page.getByTestId('selectCountry-AE').click();
  // Switching the country leads back to the start screen, so this button is tapped a second time.
  await page.getByTestId('getStarted').click();
  await page.getByTestId('citySelection').click();
  await page.getByTestId('city-Sharjah').click();
  // The search ignores case and matches inside a name: 'NAHDA' finds 'Al Nahda'.
  await page.getByTestId('localityInput').fill('NAHDA');
  await page.getByTestId('locality-Al Nahda').click();
  await waitForHome(page);
  await page.getByText('AED19.50').first().waitFor();

  await page.getByTestId('changeLocationScreen').click();
  await page.getByTestId('city-Dubai').click();
  await page.getByTestId('locality-Deira').click();
  await waitForLocation(page, 'Deira');
});

journey(
  'the device location leads to the home screen',
  async (app) => {
    await startOnboarding(app);
    // The context options below grant the permission and supply the position, so no browser prompt
    // has to be answered.
    await app.page.getByTestId('currentLocation').click();
    await waitForHome(app.page);
  },
  { geolocation: { latitude: 12.9784, longitude: 77.6408, accuracy: 20 }, permissions: ['geolocation'] },
);

journey('a customer can select a saved address without using a map', async (app) => {
  const { page, signIn, setFlags, open } = app;
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await setFlags({ geo_location_onboarding: '0' });
  await open();
  await page.getByTestId('changeLocationScreen').click();
  await page.getByTestId('selectAddress').filter({ hasText: 'Amma' }).click();
  await waitForLocation(page, 'Amma');
});

journey('the app asks for a delivery location if none is stored, also after switching the country', async (app) => {
  const { page, setFlags, open } = app;
  await setUpReturningCustomer(page, { hasLocation: false });
  await setFlags({ geo_location_onboarding: '0' });
  await open('/mobile/app/about/faq');
  for (const [country, landmark] of [
    ['AE', 'city-Dubai'],
    ['IN', 'pincodeInput'],
  ] as const) {
    await page.getByTestId('switchCountry').click();
    await page.getByTestId(`selectCountry-${country}`).click();
    // Each country has its own first step, a city list in the UAE and a pincode field in India.
    // India comes last because the steps after the loop enter a pincode.
    await page.getByTestId(landmark).first().waitFor();
  }
  await page.locator('input[data-testid=pincodeInput]').fill('560102');
  await page.getByTestId('confirmButton').click();
  // The screen of the link opens once there is a delivery location.
  await page.getByRole('heading', { name: 'FAQs' }).waitFor();
  await page.getByTestId('goBack').click();
  await waitForHome(page);
});
