import assert from 'node:assert/strict';
import type { Page, Route } from 'playwright-core';

import { ASHA, JOSEPH, OMAR } from './customers';
import { tap, visible } from './elements';
import { journey, type TestApp } from './harness';
import { setUpReturningCustomer } from './returning-customer';
import { deliverToYelahanka, openAsNewCustomer, signInWithOtp } from './steps';

async function openAccount(page: Page, open: () => Promise<void>) {
  await open();
  await page.getByTestId('page-home').waitFor();
  await page.getByTestId('Account').click();
  await page.getByText('Hi, ').waitFor();
}

async function signInOnScreen(app: Pick<TestApp, 'page' | 'readOtp'>, mobile: string) {
  await signInWithOtp(app, mobile);
  await app.page.getByText('Login Successful').waitFor();
}

async function logOut(page: Page) {
  await page.getByTestId('userLogin').click();
  await page.getByTestId('okButton').click();
  await page.getByTestId('page-home').waitFor();
  await page.getByTestId('Account').click();
  await page.getByText('Hi, Guest').waitFor();
}

/** Items of the account menu, each with a text of its screen that the menu doesn't show. */
const MENU_SCREENS = {
  kelcoin: 'Your recent transactions',
  storeCredit: 'Refund for order',
  savedCards: '4111 **** **** 1111',
  Referral: 'Here is How it Works',
  Faq: 'When will my order arrive?',
  Terms: 'Delivery.',
  Privacy: 'How we use it',
  SellerInfo: 'Kelvaro Foods',
  accountPrivacy: 'Request to delete account',
  NotificationPreferences: 'SMS Subscribed',
};

for (const [country, mobile, missing] of [
  ['IN', ASHA, 'savedCards'],
  ['AE', OMAR, 'SellerInfo'],
] as const) {
  journey(`items of the account menu open their screens (country: ${country})`, async ({ page, open, signIn }) => {
    await setUpReturningCustomer(page, { country });
    await signIn(mobile);
    await openAccount(page, open);
    await page.getByTestId('NotificationPreferences').waitFor();
    assert.equal(await page.getByTestId(missing).count(), 0);
    for (const [row, text] of Object.entries(MENU_SCREENS).filter(([name]) => name !== missing)) {
      await page.getByTestId(row).click();
      await page.getByText(text).first().waitFor();
      await page.getByTestId('goBack').last().click();
      await page.getByText(text).first().waitFor({ state: 'hidden' });
    }
  });
}

journey(
  'the next customer on a device sees neither the name nor the wallet of the previous customer',
  async ({ page, open, signIn, readOtp }) => {
    await setUpReturningCustomer(page);
    await signIn(ASHA);
    await openAccount(page, open);
    await page.getByTestId('kelcoin').click();
    await page.getByText('Referral bonus for inviting Ravi').waitFor();
    await page.getByTestId('goBack').click();
    await logOut(page);
    assert.equal(await page.getByTestId('kelcoin').count(), 0);
    const stored = await page.evaluate(() => JSON.stringify(localStorage));
    for (const customerData of ['Asha', ASHA]) assert.ok(!stored.includes(customerData), `${customerData} is still stored`);

    await page.getByTestId('userLogin').click();
    await signInOnScreen({ page, readOtp }, JOSEPH);
    await page.getByText('Hi, Joseph Thomas').waitFor();
    await page.getByTestId('kelcoin').getByText('40', { exact: true }).waitFor();
    await page.getByTestId('kelcoin').click();
    await page.getByText('Available Balance').waitFor();
    assert.equal(await page.getByText('Referral bonus for inviting Ravi').count(), 0);
  },
);

journey('two browser windows share the cart, the delivery location and the customer', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await openAccount(page, open);
  const other = await page.context().newPage();
  await other.goto('/mobile/app/product/chicken-sausages');
  await other.getByTestId('incrementButton').click();
  await other.getByTestId('decrementButton').waitFor();
  await page.getByTestId('Cart').getByText('1', { exact: true }).waitFor();
  await other.goto('/');
  // The first window reloads after the change. Before the new page arrives, the customer goes back, which closes the sheet.
  await page.getByTestId('switchCountry').click();
  await page.getByTestId('selectCountry-OM').waitFor();
  const wentBack = page.waitForEvent('framenavigated');
  await page.route(/mobile\/app\/profile$/, async (route) => {
    await wentBack;
    await route.continue();
  });
  await page.evaluate(() => window.addEventListener('beforeunload', () => setTimeout(() => window.history.back()), { once: true }));
  await deliverToYelahanka(other);
  await page.getByTestId('Home').click();
  await page.getByText('Yelahanka').first().waitFor();
  await other.close();

  const third = await page.context().newPage();
  await openAccount(third, async () => void (await third.goto('/')));
  await logOut(third);
  await third.close();
  await page.getByTestId('Account').click();
  await page.getByText('Hi, Guest').waitFor();
});

journey('a link to the orders asks a guest to sign in, then opens the orders', async ({ page, open, readOtp }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/orders');
  await page.getByTestId('signInButton').click();
  await signInOnScreen({ page, readOtp }, ASHA);
  await page.getByText('Refresh Orders').waitFor();
});

journey(
  'a failed logout keeps the customer signed in, and an expired session signs the customer out',
  async ({ page, open, addFault, signIn, expectErrors }) => {
    expectErrors(/customer\/logout|Failed to load resource/);
    await setUpReturningCustomer(page);
    await signIn(ASHA);
    await openAccount(page, open);
    await addFault({ path: 'customer/logout', kind: 'error', message: 'Please try later' });
    await page.getByTestId('userLogin').click();
    await Promise.all([page.waitForResponse(/customer\/logout/), page.getByTestId('okButton').click()]);
    await page.getByTestId('Cart').click();
    await page.getByTestId('Account').click();
    await page.getByText('Hi, Asha Menon').waitFor();
    // Leave the app before clearing the cookies. Otherwise its next request would restore the session by the app ID.
    await page.goto('/shop');
    await page.context().clearCookies();
    await openAccount(page, open);
    await page.getByText('Hi, Guest').waitFor();
    assert.ok(!(await page.evaluate(() => JSON.stringify(localStorage))).includes('Asha'));
  },
);

journey('a customer can switch the country in the account, also after a first attempt has failed', async ({ page, open, addFault }) => {
  await setUpReturningCustomer(page);
  await openAccount(page, open);
  await addFault({ path: 'utils/setCountry', kind: 'error', message: 'Oman is not ready' });
  await page.getByTestId('switchCountry').click();
  await Promise.all([page.waitForResponse(/utils\/setCountry/), page.getByTestId('selectCountry-OM').click()]);
  await page.getByTestId('switchCountry').click();
  await page.getByTestId('selectCountry-OM').click();
  await page.getByTestId('search-address').fill('Qurum');
  await page.getByTestId('selectAddress').first().click();
  await page.getByTestId('confirmLocation').click();
  await page.getByText('OMR').first().waitFor();
});

journey(
  'a requested account deletion is confirmed even if the customer has already left the screen',
  async ({ page, open, addFault, signIn }) => {
    await setUpReturningCustomer(page);
    await signIn(ASHA);
    await openAccount(page, open);
    await page.getByTestId('accountPrivacy').click();
    await page.getByText('Request to delete account').click();
    await page.getByText('I no longer need the app').click();
    await page.getByTestId('subscribeButton').click();
    await addFault({ path: 'initiateDeletion', kind: 'slow', ms: 1500 });
    await page.getByTestId('okButton').click();
    await page.getByTestId('okButton').waitFor({ state: 'detached' });
    await page.evaluate(() => window.history.back());
    await page.getByText('Your account will be deleted').waitFor();
    await page.getByTestId('closeButton').click();
    await page.getByTestId('Account').click();
    await page.getByText('Hi, Guest').waitFor();
  },
);

journey(
  'a customer outside the delivery area can open the account',
  async ({ page, open, readOtp }) => {
    await openAsNewCustomer({ page, open });
    await page.getByTestId('account').click();
    await signInOnScreen({ page, readOtp }, ASHA);
    await page.getByText('Use current location').click();
    await page.getByText('Confirm location').click();
    await page.getByTestId('account').click();
    await page.getByTestId('kelCoin').getByText('100.5').waitFor();
    assert.equal(await page.getByTestId('accountPrivacy').count(), 0);
    await page.getByTestId('userLogin').click();
    await page.getByTestId('okButton').click();
    await page.getByText('Hi, Guest').waitFor();
  },
  { geolocation: { latitude: 13.2468, longitude: 77.712, accuracy: 20 }, permissions: ['geolocation'] },
);

journey('delayed responses do not undo a change of the SMS subscription or the removal of a favourite', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await openAccount(page, open);
  await page.waitForFunction(() => localStorage.getItem('favorites')?.includes('1410'));

  // The server sends the data before the customer changes it, but the app receives the responses only after the change. This
  // can happen on a slow connection.
  let deliverResponses = (): void => undefined;
  const delivery = new Promise<void>((resolve) => (deliverResponses = resolve));
  const holdResponse = async (route: Route) => {
    const response = await route.fetch();
    await delivery;
    await route.fulfill({ response });
  };
  const urls = ['**/customer/info*', '**/customer/fetchFavoriteProducts*'];
  for (const url of urls) await page.route(url, holdResponse, { times: 1 });
  await openAccount(page, open);
  await page.getByTestId('NotificationPreferences').click();
  await page.getByRole('switch').click();
  await page.getByText('Turn off').click();
  await page.getByText('SMS Unsubscribed').waitFor();
  await page.getByTestId('goBack').last().click();
  await page.getByTestId('Home').click();
  await page.getByTestId('Favorites').click();
  await visible(page, 'productCard-1410').getByText('Fresh | High protein').click();
  await tap(page, 'favorites');
  await page.getByTestId('goBack').last().click();

  const refetches = urls.map((url) => page.waitForResponse(url).then(() => page.waitForResponse(url)));
  deliverResponses();
  await Promise.all(refetches);
  await visible(page, 'productCard-1340').waitFor();
  assert.equal(await page.getByTestId('productCard-1410').filter({ visible: true }).count(), 0);
  await openAccount(page, open);
  await page.getByTestId('NotificationPreferences').click();
  await page.getByText('SMS Unsubscribed').waitFor();
});
