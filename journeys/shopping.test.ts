import assert from 'node:assert/strict';

import { ASHA } from './customers';
import { tap, visible } from './elements';
import { journey } from './harness';
import { setUpReturningCustomer } from './returning-customer';
import { SEA_BREAM } from './steps';

journey('products can be added, changed and removed, and the cart survives a restart', async ({ page, open, readCart }) => {
  await setUpReturningCustomer(page);
  await open();
  const card = page.getByTestId('productCard-1340').first();
  const add = card.getByRole('button', { name: 'Add Prawns - Medium, Peeled' });
  await add.click();
  const remove = card.getByRole('button', { name: 'Remove one Prawns - Medium, Peeled' });
  await remove.waitFor();
  for (const button of [add, remove]) assert.ok(((await button.boundingBox())?.width ?? 0) >= 44, 'the button is too narrow for a thumb');
  await add.click();
  await card.getByText('2', { exact: true }).waitFor();

  await page.getByTestId('addWithVariants').first().click();
  await page.getByTestId('productCard-1202').getByTestId('addToCart').click();
  await page.getByTestId('productCard-1202').getByTestId('increment').waitFor();
  assert.deepEqual(await readCart(), [
    ['1340', 2],
    ['1202', 0.5],
  ]);

  await open();
  await card.getByText('2', { exact: true }).waitFor();
  await card.getByTestId('decrement').click();
  await card.getByText('1', { exact: true }).waitFor();
  await card.getByTestId('decrement').click();
  await card.getByTestId('addToCart').waitFor();
  assert.deepEqual(await readCart(), [['1202', 0.5]]);
});

journey('a product card shows "Add" again if the server rejects the product', async ({ page, open, addFault }) => {
  await setUpReturningCustomer(page);
  await open();
  const card = page.getByTestId('productCard-1340').first();
  await card.getByTestId('addToCart').waitFor();
  await addFault({ path: 'cart/add', kind: 'error', message: 'This product is out of stock' });
  await card.getByTestId('addToCart').click();
  await page.getByText('This product is out of stock').waitFor();
  await page.getByText('Close', { exact: true }).click();
  await card.getByTestId('addToCart').waitFor();
});

journey(
  'a product is added only once if the response was lost and the customer taps "Add" again immediately',
  async ({ page, open, readCart, expectErrors }) => {
    expectErrors(/cart\/add|ERR_FAILED/);
    await setUpReturningCustomer(page);
    await open();
    const card = page.getByTestId('productCard-1340').first();
    await card.getByTestId('addToCart').waitFor();
    let hasLostResponse = false;
    await page.route(
      '**/cart/add',
      async (route) => {
        await route.fetch();
        hasLostResponse = true;
        await route.abort();
      },
      { times: 1 },
    );
    // Hold back the cart request that follows the lost response until the second tap. Don't hold back the cart request of the
    // launch, because the app waits for its response before it adds the first product.
    let releaseCart = (): void => undefined;
    const secondTap = new Promise<void>((resolve) => (releaseCart = resolve));
    await page.route('**/xmlconnect/cart', async (route) => {
      if (hasLostResponse) await secondTap;
      await route.continue();
    });
    await card.getByTestId('addToCart').click();
    await page.getByText('Close', { exact: true }).click();
    await card.getByTestId('addToCart').click();
    releaseCart();
    await card.getByTestId('increment').waitFor();
    assert.deepEqual(await readCart(), [['1340', 1]]);
  },
);

journey('favourites of a customer are listed, also after a restart', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await open();
  await page.getByTestId('Favorites').click();
  await page.getByTestId('productCard-1410').last().waitFor();
  await open('/mobile/app/favorites');
  await page.getByText('Chicken Breast - Boneless').waitFor();
});

journey('a launch can be retried after server errors', async ({ page, open, addFault, expectErrors }) => {
  expectErrors(/utils\/init|Failed to load resource/);
  await setUpReturningCustomer(page);
  await addFault({ path: 'utils/init', kind: 'status', status: 500, times: 4 });
  await open();
  await page.getByTestId('retry').click();
  await page.getByTestId('page-home').getByText('Best sellers').waitFor();
});

journey('the gallery of the design system opens', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/gallery');
  await page.getByText('Screen header').waitFor();
});

journey('back navigation from a cart that was opened from a product leads to the home screen', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  await page.getByTestId('addToCart').first().waitFor();
  await page.getByTestId('category-Fish & Seafood').first().click();
  await page.getByText('Sea Bream - Whole, Cleaned').filter({ visible: true }).first().click();
  await tap(page, 'incrementButton');
  await tap(page, 'goToCart');
  await page.getByTestId('proceedToCheckoutButton').waitFor();
  await page.goBack();
  await visible(page, 'searchBox').waitFor();

  const linked = await page.context().newPage();
  await linked.goto(`/mobile/app/product/${SEA_BREAM}`);
  await linked.getByTestId('goToCart').click();
  await linked.getByTestId('proceedToCheckoutButton').waitFor();
  await linked.goBack();
  await linked.getByTestId('searchBox').waitFor();
});
