import assert from 'node:assert/strict';

import type { Page } from 'playwright-core';

import { journey } from './harness';
import { returning } from './returning';
import { press, pressOnNewList, seen } from './visible';

const path = (page: Page) => new URL(page.url()).pathname;

/** Jumps in the browser history, as the list behind a long press on the back button does. */
async function leap(page: Page, by: number): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const { currentIndex, entries } = await browser.send('Page.getNavigationHistory');
  await browser.send('Page.navigateToHistoryEntry', { entryId: entries[currentIndex + by]?.id ?? 0 });
}

for (const [button, landmark] of [
  ['searchBox', 'search'],
  ['Cart', 'cart'],
  ['category-Fish & Seafood', 'goToSearch'],
] as const) {
  journey(`back navigation leads to the home screen after a reload of the screen that "${button}" opens`, async ({ page, open }) => {
    await returning(page);
    await open();
    await press(page, button);
    await page.waitForURL(/search|cart|products/);
    await page.reload();
    if (landmark !== 'cart') await seen(page, landmark).waitFor();
    else await page.getByText('There are no items in your cart.').waitFor();
    await page.goBack();
    await seen(page, 'searchBox').waitFor();
    assert.equal(path(page), '/mobile/app/Home');
  });
}

journey('a jump in the browser history does not go too far after a sheet was closed', async ({ page, open }) => {
  await returning(page);
  await open();
  await press(page, 'category-Fish & Seafood');
  await pressOnNewList(page, 'addWithVariants');
  await seen(page, 'bottomSheetCloseButton').waitFor();
  await page.waitForTimeout(500);
  await press(page, 'bottomSheetCloseButton');
  await page.getByTestId('bottomSheetCloseButton').waitFor({ state: 'hidden' });
  await leap(page, -2);
  await seen(page, 'searchBox').waitFor();
  assert.equal(path(page), '/mobile/app/Home');
});

journey('screen and URL still match after switching the country and going back', async ({ page, open }) => {
  await returning(page);
  await open();
  await press(page, 'Account');
  await press(page, 'switchCountry');
  await press(page, 'selectCountry-AE');
  await seen(page, 'search-address').waitFor();
  await page.waitForTimeout(500);
  await page.goBack();
  await page.waitForTimeout(500);
  await seen(page, 'search-address').waitFor();
  assert.equal(path(page), '/mobile/app/SelectAddressScreen');
});
