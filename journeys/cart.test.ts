import type { Page } from 'playwright-core';

import { journey } from './harness';
import { returning } from './returning';

const CUSTOMER = '9876543210';
/**
 * URL keys of products by product ID. The first is available in the main store, the second only in the express store and the
 * mini factory, the third in KLV Daily, and the fourth in Corlane Market.
 */
const GOODS = { 1210: 'sea-bream-whole-cleaned', 1608: 'chicken-sausages', 'klvd-501': 'klvd-farm-milk', 1801: 'clm-estate-coffee' };

async function addFromItsPage(page: Page, open: (path: string) => Promise<void>, key: string): Promise<void> {
  await open(`/mobile/app/product/${key}`);
  await page.getByTestId('incrementButton').click();
  await page.getByTestId('decrementButton').waitFor();
}
const lineOf = (page: Page, id: string) => page.getByTestId(`productCard-${id}`).filter({ has: page.getByTestId('removeButton') });

const countOnTab = (page: Page, count: number) => page.getByTestId('Cart').getByText(String(count), { exact: true }).waitFor();

for (const country of ['IN', 'AE'] as const) {
  journey(`a cart can hold products from all stores, and earns a free gift (country: ${country})`, async ({ page, open }) => {
    await returning(page, { country });
    for (const key of Object.values(GOODS)) await addFromItsPage(page, open, key);
    await page.getByTestId('goToCart').click();
    for (const id of Object.keys(GOODS)) await lineOf(page, id).waitFor();
    await countOnTab(page, 4);

    const offer = page.getByTestId('progressiveOffer').filter({ visible: true });
    await offer.getByText('more for a free spice pack').waitFor();
    await lineOf(page, '1608').getByTestId('increment').click();
    await offer.getByText('comes with your order').waitFor();
    await page.getByTestId('cartRecommendations').getByTestId('addToCart').first().click();
    await countOnTab(page, 5);
  });
}

journey('checkout names a product that is not available, and the customer can remove it', async ({ page, open, shop, signIn }) => {
  await returning(page);
  await signIn(CUSTOMER);
  await addFromItsPage(page, open, GOODS['klvd-501']);
  await addFromItsPage(page, open, GOODS[1608]);
  await open('/mobile/app/cart');
  await lineOf(page, '1608').waitFor();
  await shop('POST', '/shop/sold-out', { products: '1608' });
  await page.getByTestId('proceedToCheckoutButton').click();
  await page.getByText('Not available at your location: Chicken Sausages').waitFor();
  await page.getByTestId('closeButton').click();

  await lineOf(page, '1608').getByTestId('removeButton').click();
  await page.getByTestId('okButton').click();
  await lineOf(page, '1608').waitFor({ state: 'detached' });
  await countOnTab(page, 1);
});

journey('checkout shows the minimum order value if the cart is below it', async ({ page, open, signIn }) => {
  await returning(page);
  await signIn(CUSTOMER);
  await addFromItsPage(page, open, GOODS['klvd-501']);
  await page.getByTestId('goToCart').click();
  await page.getByTestId('proceedToCheckoutButton').click();
  await page.getByText('The minimum order is').waitFor();
});

journey('the cart stays as it was if a change fails without a connection', async ({ page, open, expectErrors }) => {
  expectErrors(/INTERNET_DISCONNECTED|ERR_FAILED|lost:/);
  await returning(page);
  await addFromItsPage(page, open, GOODS[1608]);
  await page.getByTestId('goToCart').click();
  const line = lineOf(page, '1608');
  await page.getByTestId('cartRecommendations').waitFor();
  await line.getByText('250g').waitFor();
  await page.context().setOffline(true);
  await line.getByTestId('increment').click();
  await page.getByTestId('closeButton').click();
  await line.getByText('1', { exact: true }).waitFor();
  await page.context().setOffline(false);
  // A busy browser needs a moment until it is online again.
  await page.waitForFunction(() => fetch('/favicon.ico').catch(() => null));
  await line.getByTestId('increment').click();
  await line.getByText('2', { exact: true }).waitFor();
  await open('/mobile/app/cart');
  await line.getByText('2', { exact: true }).waitFor();
});

journey('a tap on the inner edge of the minus button removes one item and adds none', async ({ page, open }) => {
  await returning(page);
  await addFromItsPage(page, open, GOODS[1608]);
  await page.getByTestId('goToCart').click();
  const line = lineOf(page, '1608');
  await line.getByTestId('increment').click();
  await line.getByText('2', { exact: true }).waitFor();
  const minus = line.getByTestId('decrement');
  const box = await minus.boundingBox();
  await minus.click({ position: { x: (box?.width ?? 0) - 4, y: 16 } });
  await line.getByText('1', { exact: true }).waitFor();
});
