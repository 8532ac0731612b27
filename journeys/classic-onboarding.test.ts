import type { Page } from 'playwright-core';

import { journey, type Journey } from './harness';
import { returning } from './returning';

const home = (page: Page) => page.getByTestId('page-home').getByText('Best sellers').waitFor();

/** Starts the onboarding without a map, which the app uses unless the server enables the onboarding with a map. */
async function begin({ open, setFlags, page }: Journey) {
  await setFlags({ geo_location_onboarding: '0' });
  await open();
  await page.getByTestId('getStarted').click();
}

journey('a pincode and a locality lead to the home screen, where the delivery location can be changed', async (walk) => {
  const { page } = walk;
  await begin(walk);
  await page.getByTestId('pincodeInput').click();
  const pincode = page.locator('input[data-testid=pincodeInput]');
  await pincode.fill('999111');
  await page.getByText("Sorry we don't deliver to this pincode").waitFor();
  await pincode.fill('560038');
  await page.getByTestId('locality-Defence Colony').click();
  await home(page);
  await page.getByTestId('changeLocationScreen').getByText('Defence Colony').waitFor();

  await page.getByTestId('changeLocationScreen').click();
  await pincode.fill('560102');
  await page.getByTestId('confirmButton').click();
  await page.getByTestId('changeLocationScreen').getByText('560102').waitFor();
});

journey('a customer without a serviceable pincode can pick a city, and the next launch keeps this city', async (walk) => {
  const { page, open } = walk;
  await begin(walk);
  await page.getByTestId('pincodeInput').click();
  await page.locator('input[data-testid=pincodeInput]').fill('999111');
  for (const visit of ['first', 'second']) {
    const localities = page.waitForResponse(/getAllLocalities/);
    if (visit === 'first') await page.getByTestId('popularCity-Mumbai').click();
    else await open();
    await home(page);
    await localities;
    await page.waitForTimeout(300);
    await page.getByTestId('changeLocationScreen').getByText('Mumbai').waitFor();
  }
});

journey('a link selects its city only if the city is serviceable', async ({ open, setFlags, page, expectErrors }) => {
  expectErrors(/400/);
  await setFlags({ geo_location_onboarding: '0' });
  await open('/?city=Atlantis');
  await page.getByTestId('getStarted').waitFor();
  await open('/?city=Mumbai');
  await home(page);
  await page.getByTestId('changeLocationScreen').getByText('Mumbai').waitFor();
});

journey(
  'the delivery location of an older app version replaces the city of a link, even if that location loads later',
  async ({ open, setFlags, page }) => {
    await setFlags({ geo_location_onboarding: '0' });
    let answer = () => {};
    const isAwaited = new Promise<void>((resolve) => (answer = resolve));
    const former = { city: 'Bengaluru', pincode: '560038', locality: 'Indiranagar', subcity: '', country: 'IN' };
    await page.route('**/migrateRN**', (route) => isAwaited.then(() => route.fulfill({ json: former })));
    await open('/?city=Mumbai');
    await page.getByTestId('changeLocationScreen').getByText('Mumbai').waitFor();
    answer();
    await page.getByTestId('changeLocationScreen').getByText('Indiranagar').waitFor();
    await home(page);
  },
);

journey(
  'in the UAE, a link opens after the customer has replaced a delivery location that no longer exists',
  async ({ open, setFlags, page }) => {
    await returning(page, { country: 'AE', place: { locality: 'Gone' } });
    await setFlags({ geo_location_onboarding: '0' });
    await open('/mobile/app/about/faq');
    await page.getByTestId('city-Dubai').click();
    await page.getByTestId('locality-Deira').click();
    await page.getByRole('heading', { name: 'FAQs' }).waitFor();
    await page.getByTestId('goBack').click();
    await page.getByTestId('changeLocationScreen').getByText('Deira').waitFor();
  },
);

journey('a city and a locality lead to the home screen in the UAE', async (walk) => {
  const { page } = walk;
  await begin(walk);
  await page.getByTestId('switchCountry').click();
  await page.getByTestId('selectCountry-AE').click();
  await page.getByTestId('getStarted').click();
  await page.getByTestId('citySelection').click();
  await page.getByTestId('city-Sharjah').click();
  await page.getByTestId('localityInput').fill('NAHDA');
  await page.getByTestId('locality-Al Nahda').click();
  await home(page);
  await page.getByText('AED19.50').first().waitFor();

  await page.getByTestId('changeLocationScreen').click();
  await page.getByTestId('city-Dubai').click();
  await page.getByTestId('locality-Deira').click();
  await page.getByTestId('changeLocationScreen').getByText('Deira').waitFor();
});

journey(
  'the device location selects the locality',
  async (walk) => {
    await begin(walk);
    await walk.page.getByTestId('currentLocation').click();
    await home(walk.page);
  },
  { geolocation: { latitude: 12.9784, longitude: 77.6408, accuracy: 20 }, permissions: ['geolocation'] },
);

journey('a customer can select a saved address without using a map', async (walk) => {
  const { page, signIn, setFlags, open } = walk;
  await returning(page);
  await signIn('9876543210');
  await setFlags({ geo_location_onboarding: '0' });
  await open();
  await page.getByTestId('changeLocationScreen').click();
  await page.getByTestId('selectAddress').filter({ hasText: 'Amma' }).click();
  await page.getByTestId('changeLocationScreen').getByText('Amma').waitFor();
});

journey('the app asks for a delivery location if none is stored, also after switching the country', async (walk) => {
  const { page, setFlags, open } = walk;
  await returning(page, { hasDeliveryArea: false });
  await setFlags({ geo_location_onboarding: '0' });
  await open('/mobile/app/about/faq');
  for (const [country, landmark] of [
    ['AE', 'city-Dubai'],
    ['IN', 'pincodeInput'],
  ] as const) {
    await page.getByTestId('switchCountry').click();
    await page.getByTestId(`selectCountry-${country}`).click();
    await page.getByTestId(landmark).first().waitFor();
  }
  await page.locator('input[data-testid=pincodeInput]').fill('560102');
  await page.getByTestId('confirmButton').click();
  // The screen of the link opens once there is a delivery location.
  await page.getByRole('heading', { name: 'FAQs' }).waitFor();
  await page.getByTestId('goBack').click();
  await home(page);
});
