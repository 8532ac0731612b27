import type { Page } from 'playwright-core';

import { ASHA } from './customers';
import { journey } from './harness';
import { setUpReturningCustomer } from './returning-customer';
import { SEA_BREAM, addProduct } from './steps';

/**
 * URL keys of products by product ID. The main store has the first product. Only the express store and the mini factory have the
 * second. The third comes from KLV Daily, the fourth from Corlane Market.
 */
const URL_KEYS = { 1210: SEA_BREAM, 1608: 'chicken-sausages', 'klvd-501': 'klvd-farm-milk', 1801: 'clm-estate-coffee' };

const findCartItem = (page: Page, id: string) => page.getByTestId(`productCard-${id}`).filter({ has: page.getByTestId('removeButton') });

const waitForCount = (page: Page, count: number) => page.getByTestId('Cart').getByText(String(count), { exact: true }).waitFor();

for (const country of ['IN', 'AE'] as const) {
  journey(`a cart can hold products from all stores, and a large cart gets a free gift (country: ${country})`, async ({ page, open }) => {
    await setUpReturningCustomer(page, { country });
    for (const key of Object.values(URL_KEYS)) await addProduct({ page, open }, key);
    await page.getByTestId('goToCart').click();
    for (const id of Object.keys(URL_KEYS)) await findCartItem(page, id).waitFor();
    await waitForCount(page, 4);

    const offer = page.getByTestId('progressiveOffer').filter({ visible: true });
    await offer.getByText('more for a free spice pack').waitFor();
    await findCartItem(page, '1608').getByTestId('increment').click();
    await offer.getByText('comes with your order').waitFor();
    await page.getByTestId('cartRecommendations').getByTestId('addToCart').first().click();
    await waitForCount(page, 5);
  });
}

journey('checkout names a product that is not available, and the customer can remove it', async ({ page, open, signIn, control }) => {
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await addProduct({ page, open }, URL_KEYS['klvd-501']);
  await addProduct({ page, open }, URL_KEYS[1608]);
  await open('/mobile/app/cart');
  await findCartItem(page, '1608').waitFor();
  await control('/shop/sold-out', { products: '1608' });
  await page.getByTestId('proceedToCheckoutButton').click();
  await page.getByText('Not available at your location: Chicken Sausages').waitFor();
  await page.getByTestId('closeButton').click();

  await findCartItem(page, '1608').getByTestId('removeButton').click();
  await page.getByTestId('okButton').click();
  await findCartItem(page, '1608').waitFor({ state: 'detached' });
  await waitForCount(page, 1);
});

journey('checkout shows the minimum order value if the cart is below it', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await addProduct({ page, open }, URL_KEYS['klvd-501']);
  await page.getByTestId('goToCart').click();
  await page.getByTestId('proceedToCheckoutButton').click();
  await page.getByText('The minimum order is').waitFor();
});

journey('the cart stays as it was if a change fails without a connection', async ({ page, open, expectErrors }) => {
  expectErrors(/INTERNET_DISCONNECTED|ERR_FAILED|lost:/);
  await setUpReturningCustomer(page);
  await addProduct({ page, open }, URL_KEYS[1608]);
  await page.getByTestId('goToCart').click();
  const item = findCartItem(page, '1608');
  await page.getByTestId('cartRecommendations').waitFor();
  await item.getByText('250g').waitFor();
  await page.context().setOffline(true);
  await item.getByTestId('increment').click();
  await page.getByTestId('closeButton').click();
  await item.getByText('1', { exact: true }).waitFor();
  await page.context().setOffline(false);
  // A busy browser needs a moment until it is online again.
  await page.waitForFunction(() => fetch('/favicon.ico').catch(() => null));
  await item.getByTestId('increment').click();
  await item.getByText('2', { exact: true }).waitFor();
  await open('/mobile/app/cart');
  await item.getByText('2', { exact: true }).waitFor();
});

journey('a tap on the inner edge of the minus button removes one item and adds none', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await addProduct({ page, open }, URL_KEYS[1608]);
  await page.getByTestId('goToCart').click();
  const item = findCartItem(page, '1608');
  await item.getByTestId('increment').click();
  await item.getByText('2', { exact: true }).waitFor();
  const minus = item.getByTestId('decrement');
  const box = await minus.boundingBox();
  await minus.click({ position: { x: (box?.width ?? 0) - 4, y: 16 } });
  await item.getByText('1', { exact: true }).waitFor();
});
