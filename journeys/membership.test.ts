import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { PHONE, journey, type Journey } from './harness';
import { returning } from './returning';
import { seen } from './visible';

const CUSTOMERS = { IN: '9876543210', AE: '501234567' };
const QUARTER = '9001';
const YEAR = '9002';
const FISH = '/mobile/app/product/sea-bream-whole-cleaned';

async function buyPlan(page: Page, plan: string): Promise<void> {
  await seen(page, `vipPlan-${plan}`).click();
  await seen(page, 'subscriptionPlanBuyButton').click();
  await page.getByTestId('subscriptionPlanBuyButton').waitFor({ state: 'detached' });
}

/** Signs in with the code that the local shop has sent. */
async function enterNumber({ page, shop }: Pick<Journey, 'page' | 'shop'>, mobile: string): Promise<void> {
  await page.getByTestId('phoneNumber').fill(mobile);
  await page.getByTestId('login').click();
  await page.getByTestId('otpInput0').waitFor();
  const { code } = (await shop('GET', '/shop/log')) as { code: { text: string } };
  await page.getByTestId('otpInput0').fill(code.text);
  await page.getByTestId('login').last().click();
}

async function pay(page: Page): Promise<void> {
  await page.getByTestId('placeOrderButton').click();
  await page.frameLocator('iframe[title=Payment]').locator('button[value=paid]').click();
  await page.getByText('Thank you for your purchase!').waitFor();
}

async function toReview(page: Page): Promise<void> {
  await seen(page, 'proceedToCheckoutButton').click();
  await page.getByTestId('proceedToReviewButton').click();
  await page.getByTestId('placeOrderButton').waitFor();
}

journey('a customer selects a membership plan, changes it in the cart, pays, and becomes a member', async ({ page, open, signIn }) => {
  await returning(page);
  await signIn(CUSTOMERS.IN);
  await open(FISH);
  await seen(page, 'incrementButton').click();
  await seen(page, 'goToCart').waitFor();
  await open('/mobile/app/vip');
  await seen(page, 'subscriptionPlanBuyButton').waitFor();
  assert.equal(new URL(page.url()).pathname, '/mobile/app/vip');
  await buyPlan(page, QUARTER);
  await page.getByTestId('planAdded').waitFor();
  await page.getByTestId('planAdded').waitFor({ state: 'detached' });

  await page.getByTestId('Cart').click();
  await seen(page, 'changePlanButton').click();
  await buyPlan(page, YEAR);
  await page.getByText('12 Months').filter({ visible: true }).first().waitFor();
  assert.equal(await page.getByText('3 Months').filter({ visible: true }).count(), 0);
  await page
    .getByText(/Orvane cashback: INR/)
    .filter({ visible: true })
    .first()
    .waitFor();

  await toReview(page);
  await pay(page);
  await page.getByTestId('continueButton').click();
  await page.getByTestId('Account').click();
  await page.getByTestId('goToVIP').click();
  await page.getByText('Valid Until').waitFor();
});

journey('a tap on a member price opens the plans, and a guest can buy the selected plan after signing in', async ({ page, open, shop }) => {
  await returning(page);
  await open(FISH);
  await seen(page, 'subscriptionPrice').click();
  await seen(page, `vipPlan-${YEAR}`).click();
  await seen(page, 'subscriptionPlanBuyButton').click();
  await enterNumber({ page, shop }, CUSTOMERS.IN);
  await page.getByTestId('phoneNumber').waitFor({ state: 'detached' });
  assert.equal(await seen(page, `vipPlan-${YEAR}`).getAttribute('aria-checked'), 'true');
  await buyPlan(page, YEAR);
  await page.getByText('Sea Bream - Whole, Cleaned').filter({ visible: true }).first().waitFor();
});

journey('the membership ad opens the plans, and back navigation from the terms returns to them', async ({ page, open, signIn }) => {
  await returning(page);
  await signIn(CUSTOMERS.IN);
  await open();
  await seen(page, 'addToCart').waitFor();
  const advert = page.getByTestId('adPress');
  for (let scrolls = 0; scrolls < 30 && !(await advert.count()); scrolls += 1) {
    await page.mouse.move(PHONE.width / 2, PHONE.height / 2);
    await page.mouse.wheel(0, 600);
    await page.waitForTimeout(200);
  }
  await advert.click();
  const choice = seen(page, 'vipPlan-9001');
  const before = (await choice.boundingBox())?.y ?? 0;
  await page.getByTestId('knowMoreButton').click();
  await page.waitForFunction(
    (top) => (document.querySelector('[data-testid=vipPlan-9001]')?.getBoundingClientRect().top ?? top) < top - 100,
    before,
  );
  await page.getByTestId('openTermsPopup').click();
  await choice.waitFor({ state: 'detached' });
  await page.goBack();
  await choice.waitFor();
});

journey(
  'a plan can be added and changed during the order review in the UAE, also after a failed change',
  async ({ page, open, signIn, fault }) => {
    await returning(page, { country: 'AE' });
    await signIn(CUSTOMERS.AE);
    await open(FISH);
    await seen(page, 'incrementButton').click();
    await seen(page, 'goToCart').click();
    await toReview(page);
    await page.getByTestId('vipReviewButton').click();
    await buyPlan(page, YEAR);
    await page.getByTestId('planAdded').waitFor({ state: 'detached' });
    await fault({ path: 'cart/add', kind: 'error' });
    await seen(page, 'changePlanButton').click();
    await buyPlan(page, QUARTER);
    await page.getByTestId('closeButton').click();
    await page.getByTestId('vipReviewButton').click();
    await buyPlan(page, YEAR);
    await page.getByTestId('changePlanButton').filter({ visible: true }).waitFor();
    await page.getByTestId('placeOrderButton').click();
    await page.getByText('Thank you for your purchase!').or(page.getByTestId('savedCardPayment').first()).waitFor();
  },
);

journey('a member whose plan expires soon signs in and extends the membership', async ({ page, open, shop }) => {
  await returning(page);
  await open('/mobile/app/profile');
  await page.getByTestId('signInButton').click();
  await enterNumber({ page, shop }, '9845012345');
  await page.getByTestId('goToVIP').click();
  await page.getByTestId('viewCashback').click();
  await page.getByTestId('viewCashback').waitFor({ state: 'detached' });
  await page.getByRole('button', { name: /back/i }).filter({ visible: true }).first().click();
  await page.getByText('Extend Your Plan').waitFor();
  await buyPlan(page, YEAR);
  await page.getByTestId('Cart').click();
  await seen(page, 'changePlanButton').click();
  await buyPlan(page, QUARTER);
  await seen(page, 'deleteButton').click();
  await page.getByText('Yes', { exact: true }).click();
  await seen(page, 'extendButton').click();
  await seen(page, 'deleteButton').waitFor();
});
