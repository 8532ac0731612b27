import type { Page } from 'playwright-core';

import { journey, type Journey } from './harness';
import { returning } from './returning';

const CUSTOMERS = { IN: '9876543210', AE: '501234567' };
/** What each store alone has: the express store, the one that cuts, the main store, the daily store. */
const [QUICK, CUT, MAIN, DAILY] = ['chicken-sausages', 'goat-mince', 'clm-estate-coffee', 'klvd-farm-milk'];
/** In every store. */
const ANYWHERE = 'sea-bream-whole-cleaned';

/** From an empty cart to the choice of the delivery. */
async function toDelivery({ page, open, signIn }: Journey, goods: string[], country: 'IN' | 'AE' = 'IN'): Promise<void> {
  await returning(page, { country });
  await signIn(CUSTOMERS[country]);
  await fill({ page, open }, goods);
}
async function fill({ page, open }: Pick<Journey, 'page' | 'open'>, goods: string[]): Promise<void> {
  for (const key of goods) {
    await open(`/mobile/app/product/${key}`);
    await page.getByTestId('incrementButton').click();
    await page.getByTestId('decrementButton').waitFor();
  }
  await page.getByTestId('goToCart').click();
  await page.getByTestId('proceedToCheckoutButton').filter({ visible: true }).click();
  await page.getByTestId('proceedToReviewButton').waitFor();
}
const goOn = (page: Page) => page.getByTestId('proceedToReviewButton').click();
const isAtReview = (page: Page) => page.getByTestId('placeOrderButton').waitFor();
const shows = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).first().waitFor();

for (const country of ['IN', 'AE'] as const) {
  journey(`goods of one store, and then of four, in ${country}`, async (given) => {
    const { page } = given;
    await toDelivery(given, [ANYWHERE], country);
    await page.locator('[data-testid^="deliverySlot-"]').click();
    await page.getByRole('button', { name: '30 minutes - Express Delivery' }).click();
    await shows(page, 'Today : 30 minutes - Express Delivery');
    await goOn(page);
    await isAtReview(page);

    await fill(given, [QUICK, CUT, MAIN, DAILY]);
    await shows(page, 'Items will arrive in 4 shipments');
    await goOn(page);
    await isAtReview(page);
    for (const name of ['Sea Bream', 'Chicken Sausages', 'Goat Mince', 'Estate Coffee', 'Farm Milk']) await shows(page, name);
  });
}
