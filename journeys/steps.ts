/** Steps that several tests share. */
import type { Locator, Page } from 'playwright-core';

import { tap, visible, waitForText } from './elements';
import type { TestApp } from './harness';

/** Opens the app for the first time and skips the sign-in screen. */
export async function openAsNewCustomer({ page, open }: Pick<TestApp, 'page' | 'open'>, path?: string): Promise<void> {
  await open(path);
  await page.getByTestId('skip').click();
}

/** Enters a phone number on the open sign-in screen, and the OTP that the mock server has sent. */
export async function signInWithOtp({ page, readOtp }: Pick<TestApp, 'page' | 'readOtp'>, mobile: string): Promise<void> {
  await page.getByTestId('phoneNumber').fill(mobile);
  await page.getByTestId('login').click();
  await page.getByTestId('otpInput0').waitFor();
  await page.getByTestId('otpInput0').fill(await readOtp());
  await page.getByTestId('login').last().click();
}

/** Changes the delivery location on the home screen to a saved address in Yelahanka. */
export async function deliverToYelahanka(page: Page): Promise<void> {
  await page.getByText('Indiranagar').first().click();
  await page.getByText('View More').click();
  await page.getByText('Parents').click();
}

/** Opens a product, adds it to the cart and stays on the product screen. */
export async function addProduct({ page, open }: Pick<TestApp, 'page' | 'open'>, urlKey: string): Promise<void> {
  await open(`/mobile/app/product/${urlKey}`);
  await page.getByTestId('incrementButton').click();
  await page.getByTestId('decrementButton').waitFor();
}

/** URL key of a product that the main store, the express store and the mini factory sell in steps of half a kilogram. */
export const SEA_BREAM = 'sea-bream-whole-cleaned';

/** Opens the product `SEA_BREAM`, adds the quantity to the cart, and starts the checkout. */
export async function checkOutSeaBream({ page, open }: Pick<TestApp, 'page' | 'open'>, kilograms = 0.5): Promise<void> {
  await open(`/mobile/app/product/${SEA_BREAM}`);
  for (let quantity = 0.5; quantity <= kilograms; quantity += 0.5) {
    await tap(page, 'incrementButton');
    await waitForText(page, `${quantity} kg`);
  }
  await tap(page, 'goToCart');
  await tap(page, 'proceedToCheckoutButton');
}

/** Opens the order review from the delivery options. */
export async function openReview(page: Page): Promise<void> {
  await tap(page, 'proceedToReviewButton');
  await visible(page, 'placeOrderButton').waitFor();
}

type PaymentOutcome = 'paid' | 'refused' | 'lost' | 'closed';
/** Returns the button for this outcome on the payment page of the mock server. */
export const paymentButton = (page: Page, outcome: PaymentOutcome): Locator =>
  page.frameLocator('iframe[title=Payment]').locator(`button[value=${outcome}]`);
export const selectPaymentOutcome = (page: Page, outcome: PaymentOutcome): Promise<void> => paymentButton(page, outcome).click();

export const waitForThankYouScreen = (page: Page): Promise<void> => waitForText(page, 'Thank you for your purchase!');
