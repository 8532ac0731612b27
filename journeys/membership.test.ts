import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { ASHA, JOSEPH, OMAR } from './customers';
import { scrollTo, tap, visible, waitForText } from './elements';
import { journey } from './harness';
import { setUpReturningCustomer } from './returning-customer';
import { SEA_BREAM, addProduct, checkOutSeaBream, openReview, selectPaymentOutcome, signInWithOtp, waitForThankYouScreen } from './steps';

/** IDs of the membership plans. */
const QUARTER = '9001';
const YEAR = '9002';

async function buyPlan(page: Page, plan: string): Promise<void> {
  await tap(page, `vipPlan-${plan}`);
  await tap(page, 'subscriptionPlanBuyButton');
  await page.getByTestId('subscriptionPlanBuyButton').waitFor({ state: 'detached' });
}

journey('a customer selects a membership plan, changes it in the cart, pays, and becomes a member', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await addProduct({ page, open }, SEA_BREAM);
  await open('/mobile/app/vip');
  await visible(page, 'subscriptionPlanBuyButton').waitFor();
  assert.equal(new URL(page.url()).pathname, '/mobile/app/vip');
  await buyPlan(page, QUARTER);
  await page.getByTestId('planAdded').waitFor();
  await page.getByTestId('planAdded').waitFor({ state: 'detached' });

  await page.getByTestId('Cart').click();
  await tap(page, 'changePlanButton');
  await buyPlan(page, YEAR);
  await page.getByText('12 Months').filter({ visible: true }).first().waitFor();
  assert.equal(await page.getByText('3 Months').filter({ visible: true }).count(), 0);
  await waitForText(page, /Orvane cashback: INR/);

  await tap(page, 'proceedToCheckoutButton');
  await openReview(page);
  await tap(page, 'placeOrderButton');
  await selectPaymentOutcome(page, 'paid');
  await waitForThankYouScreen(page);
  await page.getByTestId('continueButton').click();
  await page.getByTestId('Account').click();
  await page.getByTestId('goToVIP').click();
  await page.getByText('Valid Until').waitFor();
});

journey(
  'a tap on a member price opens the plans, and a guest can buy the selected plan after signing in',
  async ({ page, open, readOtp, readCart }) => {
    await setUpReturningCustomer(page);
    await open(`/mobile/app/product/${SEA_BREAM}`);
    await tap(page, 'subscriptionPrice');
    await tap(page, `vipPlan-${YEAR}`);
    await tap(page, 'subscriptionPlanBuyButton');
    await signInWithOtp({ page, readOtp }, ASHA);
    await page.getByTestId('phoneNumber').waitFor({ state: 'detached' });
    assert.equal(await visible(page, `vipPlan-${YEAR}`).getAttribute('aria-checked'), 'true');
    await buyPlan(page, YEAR);
    assert.deepEqual(await readCart(), [[YEAR, 1]]);
    await page.getByText('Sea Bream - Whole, Cleaned').filter({ visible: true }).first().waitFor();
  },
);

journey('the membership ad opens the plans, and back navigation from the terms returns to them', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await open();
  await visible(page, 'addToCart').waitFor();
  await (await scrollTo(page, page.getByTestId('adPress'))).click();
  const plan = visible(page, 'vipPlan-9001');
  const planTop = (await plan.boundingBox())?.y ?? 0;
  await page.getByTestId('knowMoreButton').click();
  await page.waitForFunction(
    (top) => (document.querySelector('[data-testid=vipPlan-9001]')?.getBoundingClientRect().top ?? top) < top - 100,
    planTop,
  );
  await page.getByTestId('openTermsPopup').click();
  await plan.waitFor({ state: 'detached' });
  await page.goBack();
  await plan.waitFor();
});

journey(
  'a plan can be added during the order review in the UAE, also after a failed change has removed the previous plan',
  async ({ page, open, signIn, addFault }) => {
    await setUpReturningCustomer(page, { country: 'AE' });
    await signIn(OMAR);
    await checkOutSeaBream({ page, open });
    await openReview(page);
    await page.getByTestId('vipReviewButton').click();
    await buyPlan(page, YEAR);
    await page.getByTestId('planAdded').waitFor({ state: 'detached' });
    await addFault({ path: 'cart/add', kind: 'error' });
    await tap(page, 'changePlanButton');
    await buyPlan(page, QUARTER);
    await page.getByTestId('closeButton').click();
    await page.getByTestId('vipReviewButton').click();
    await buyPlan(page, YEAR);
    await page.getByTestId('changePlanButton').filter({ visible: true }).waitFor();
    await page.getByTestId('placeOrderButton').click();
    await page.getByText('Thank you for your purchase!').or(page.getByTestId('savedCardPayment').first()).waitFor();
  },
);

journey('a member whose plan expires soon can add an extension to the cart, change it and delete it', async ({ page, open, readOtp }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/profile');
  await page.getByTestId('signInButton').click();
  await signInWithOtp({ page, readOtp }, JOSEPH);
  await page.getByTestId('goToVIP').click();
  await page.getByTestId('viewCashback').click();
  await page.getByTestId('viewCashback').waitFor({ state: 'detached' });
  await page.getByRole('button', { name: /back/i }).filter({ visible: true }).first().click();
  await page.getByText('Extend Your Plan').waitFor();
  await buyPlan(page, YEAR);
  await page.getByTestId('Cart').click();
  await tap(page, 'changePlanButton');
  await buyPlan(page, QUARTER);
  await tap(page, 'deleteButton');
  await page.getByText('Yes', { exact: true }).click();
  await tap(page, 'extendButton');
  await visible(page, 'deleteButton').waitFor();
});
