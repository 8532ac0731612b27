import assert from 'node:assert/strict';

import type { Page } from 'playwright-core';

import { tap, tapInNewList, visible } from './elements';
import { journey } from './harness';
import { setUpReturningCustomer } from './returning-customer';

const pathOf = (page: Page) => new URL(page.url()).pathname;

/** Jumps over several entries of the browser history. Customers can do this with a long press on the browser's back button. */
async function jumpInHistory(page: Page, steps: number): Promise<void> {
  const devTools = await page.context().newCDPSession(page);
  const { currentIndex, entries } = await devTools.send('Page.getNavigationHistory');
  await devTools.send('Page.navigateToHistoryEntry', { entryId: entries[currentIndex + steps]?.id ?? 0 });
}

for (const [screen, button, landmark] of [
  ['search', 'searchBox', 'search'],
  ['cart', 'Cart', 'cart'],
  ['product list', 'category-Fish & Seafood', 'goToSearch'],
] as const) {
  journey(`back navigation leads to the home screen after a page reload (screen: ${screen})`, async ({ page, open }) => {
    await setUpReturningCustomer(page);
    await open();
    await tap(page, button);
    await page.waitForURL(/search|cart|products/);
    await page.reload();
    if (landmark !== 'cart') await visible(page, landmark).waitFor();
    else await page.getByText('There are no items in your cart.').waitFor();
    await page.goBack();
    await visible(page, 'searchBox').waitFor();
    assert.equal(pathOf(page), '/mobile/app/Home');
  });
}

journey('a jump in the browser history leads to the right screen after a sheet was closed', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  await tap(page, 'category-Fish & Seafood');
  await tapInNewList(page, 'addWithVariants');
  await tap(page, 'bottomSheetCloseButton');
  await page.getByTestId('bottomSheetCloseButton').waitFor({ state: 'hidden' });
  await jumpInHistory(page, -2);
  await visible(page, 'searchBox').waitFor();
  assert.equal(pathOf(page), '/mobile/app/Home');
});

journey('the URL still matches the screen after switching the country and going back', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  await tap(page, 'Account');
  await tap(page, 'switchCountry');
  await tap(page, 'selectCountry-AE');
  await visible(page, 'search-address').waitFor();
  await page.waitForURL('/mobile/app/SelectAddressScreen');
  await page.goBack();
  // The browser changes the URL when it goes back. The app needs a moment to restore it.
  await page.waitForTimeout(500);
  await visible(page, 'search-address').waitFor();
  await page.waitForURL('/mobile/app/SelectAddressScreen');
});
