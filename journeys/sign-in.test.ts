import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { ASHA, OMAR, SALMA } from './customers';
import { journey } from './harness';
import { setUpReturningCustomer } from './returning-customer';
import { openAsNewCustomer, signInWithOtp } from './steps';

async function enterOtp(page: Page, otp: string) {
  await page.getByTestId('otpInput0').click();
  // Wait until the focused field has selected its digit.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve)));
  await page.keyboard.insertText(otp);
  await page.getByTestId('login').last().click();
}

const SAMPLE_CUSTOMERS = { IN: [ASHA, 'Asha Menon'], AE: [OMAR, 'Omar Haddad'], OM: [SALMA, 'Salma Al Balushi'] } as const;

for (const country of ['IN', 'AE', 'OM'] as const) {
  journey(`a customer signs in with a resent OTP after entering a wrong OTP (country: ${country})`, async ({ page, open, readOtp }) => {
    const [mobile, name] = SAMPLE_CUSTOMERS[country];
    await page.clock.install();
    await setUpReturningCustomer(page, { country });
    await open();
    await page.getByTestId('Account').click();
    await page.getByTestId('signInButton').click();
    await page.getByTestId('phoneNumber').fill(mobile);
    await page.getByTestId('login').click();
    await page
      .getByText(/Regenerate OTP in \d+ seconds/)
      .first()
      .waitFor();
    const sentOtp = await readOtp();
    await enterOtp(page, sentOtp === '1111' ? '2222' : '1111');
    await page.getByText('Invalid OTP').waitFor();

    await page.clock.fastForward(60_000);
    await Promise.all([page.waitForResponse(/\/sendOtp\//), page.getByTestId('resendOTP').click()]);
    await enterOtp(page, await readOtp());
    await page.getByText(`Hi, ${name}`).waitFor();
  });
}

const NEW_CUSTOMERS = { IN: ['9000000001', 'Indiranagar'], AE: ['509999999', 'Al Barsha'], OM: ['79999999', 'Qurum'] } as const;

for (const country of ['IN', 'AE', 'OM'] as const) {
  journey(
    `a new customer registers with an OTP that starts with zero (country: ${country})`,
    async ({ page, open, readOtp, readEvents }) => {
      const [mobile, locality] = NEW_CUSTOMERS[country];
      const registration = page.waitForRequest('**/initRegistration**');
      await open();
      await page.getByTestId('switchCountry').click();
      await page.getByTestId(`selectCountry-${country}`).click();
      await page.getByTestId(`selectCountry-${country}`).waitFor({ state: 'detached' });
      await page.getByTestId('phoneNumber').fill(mobile);
      await page.getByTestId('login').click();
      await page.getByTestId('otpInput0').waitFor();
      const otp = await readOtp();
      assert.match(otp, /^0/);
      await enterOtp(page, otp);
      await page.getByTestId('name').fill('Ravi Kumar');
      await page.getByTestId('registerButton').click();

      await page.getByTestId('search-address').fill(locality);
      await page.getByTestId('selectAddress').first().click();
      await page.getByTestId('confirmLocation').click();
      await page.getByTestId('page-home').waitFor();
      await page.getByTestId('Account').click();
      await page.getByText('Hi, Ravi Kumar').waitFor();

      // Neither analytics events nor the URL may contain the OTP, the password or the token.
      const reported = `${JSON.stringify(await readEvents())} ${page.url()}`;
      const password = new URLSearchParams((await registration).postData() ?? '').get('password');
      const { token } = (await page.evaluate(() => JSON.parse(localStorage.getItem('is_logged_in') ?? '{}'))) as { token: string };
      for (const secret of [otp, password, token]) {
        assert.ok(secret && !new RegExp(`\\b${secret}\\b`).test(reported), `${secret} was reported`);
      }
    },
  );
}

journey(
  'a customer outside the delivery area signs in and selects a saved address',
  async ({ page, open, readOtp }) => {
    await openAsNewCustomer({ page, open });
    await page.getByText('Location not serviceable').waitFor();
    await page.getByTestId('account').click();
    await signInWithOtp({ page, readOtp }, ASHA);
    await page.getByText('Login Successful').waitFor();
    await page.getByText('Lake View').first().click();
    await page.getByTestId('page-home').waitFor();
  },
  { geolocation: { latitude: 13.2468, longitude: 77.712, accuracy: 20 }, permissions: ['geolocation'] },
);
