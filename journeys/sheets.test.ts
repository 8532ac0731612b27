import assert from 'node:assert/strict';

import { JOSEPH } from './customers';
import { tap, tapInNewList, visible, waitUntilStill } from './elements';
import { journey } from './harness';
import { setUpReturningCustomer } from './returning-customer';

journey('the sheet with cuts of fish can be closed by its button, the backdrop, Escape and back navigation', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  const closeButton = page.getByTestId('bottomSheetCloseButton');
  const openButton = visible(page, 'addWithVariants');
  const path = () => new URL(page.url()).pathname;
  await openButton.scrollIntoViewIfNeeded();
  const home = path();

  const closings: [name: string, close: () => Promise<unknown>][] = [
    ['its button', () => closeButton.click()],
    ['the backdrop', () => page.mouse.click(195, 40)],
    ['Escape', () => page.keyboard.press('Escape')],
    ['back navigation', () => page.goBack()],
    ['back navigation again', () => page.goBack()],
  ];
  for (const [name, close] of closings) {
    await openButton.click();
    // Close the sheet only after its opening animation, as a customer would.
    await waitUntilStill(closeButton);
    await close();
    await closeButton.waitFor({ state: 'hidden' });
    await page.waitForTimeout(700);
    assert.equal(await closeButton.isVisible(), false, `the sheet opens again after ${name}`);
    assert.equal(path(), home, `${name} also leaves the screen`);
  }
});

journey(
  'the sheet with the cuts of a product still opens and closes after a guest has opened the sign-in from it',
  async ({ page, open }) => {
    await setUpReturningCustomer(page);
    await open('/mobile/app/products/4');
    const closeButton = page.getByTestId('bottomSheetCloseButton');
    await tapInNewList(page, 'addWithVariants');
    await page.getByTestId('productCard-1202').getByTestId('subscriptionPrice').click();
    await tap(page, 'subscriptionPlanBuyButton');
    await page.getByTestId('phoneNumber').waitFor();
    await page.getByTestId('subscriptionPlanBuyButton').waitFor({ state: 'detached' });
    await page.goBack();
    await waitUntilStill(visible(page, 'subscriptionPlanBuyButton'));
    await page.keyboard.press('Escape');
    await closeButton.waitFor({ state: 'hidden' });
    for (const close of [() => closeButton.click(), () => page.mouse.click(195, 40)]) {
      await tap(page, 'addWithVariants');
      await waitUntilStill(page.getByTestId('productCard-1202'));
      await close();
      await closeButton.waitFor({ state: 'hidden' });
    }
  },
);

journey('the sheet with the cuts of a product reopens, even if another screen has opened right after the tap', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  const closeButton = page.getByTestId('bottomSheetCloseButton');
  // The first opening loads the code of the sheets. Only later ones are quick enough.
  await tap(page, 'addWithVariants');
  await waitUntilStill(closeButton);
  await closeButton.click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await visible(page, 'addWithVariants').evaluate((button: HTMLElement) => {
    button.click();
    setTimeout(() => document.querySelector<HTMLElement>('[data-testid=searchBox]')?.click());
  });
  await page.getByTestId('search').first().waitFor();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.goBack();
  await closeButton.waitFor();
});

journey('back navigation closes an open sheet before it leaves the screen', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/product/seer-fish');
  const closeButton = page.getByTestId('bottomSheetCloseButton');
  await page.getByText('Steaks', { exact: true }).first().click();
  await waitUntilStill(closeButton);
  await page.goBack();
  await closeButton.waitFor({ state: 'hidden' });
  assert.match(page.url(), /seer-fish/);
  await page.getByTestId('goBack').first().click();
  await page.getByTestId('page-home').waitFor();
});

journey('a cut of fish can be added to the cart on a product list opened by a link', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/products/4');
  await tapInNewList(page, 'addWithVariants');
  const cut = page.getByTestId('productCard-1202');
  await cut.getByTestId('addToCart').click();
  await cut.getByTestId('increment').waitFor();
});

journey('a double tap does not trigger the button that appears after the first tap', async ({ page, open, readCart }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/products/4');
  await waitUntilStill(visible(page, 'productCard-1210'));
  const addResponse = page.waitForResponse(/cart\/add/);
  // The minus button appears where the left half of the "Add" button was.
  await page
    .getByTestId('productCard-1210')
    .getByTestId('addToCart')
    .click({ position: { x: 20, y: 15 }, clickCount: 2, delay: 150 });
  await addResponse;
  await page.waitForTimeout(500);
  assert.deepEqual(await readCart(), [['1210', 0.5]]);
  // The plus button appears where the right half of "Add" was. A third quick tap counts, because the customer wants more.
  const card = page.getByTestId('productCard-1216');
  await card.getByTestId('addToCart').hover({ position: { x: 80, y: 15 } });
  for (const clickCount of [1, 2, 3]) {
    await page.mouse.down({ clickCount });
    await page.mouse.up({ clickCount });
    await card.getByTestId('increment').waitFor();
    // Until the loader has disappeared, it blocks taps.
    await waitUntilStill(card.getByTestId('increment'));
  }
  // Each tap adds half a kilogram. Only the first and the third tap count, so the card shows 1 kilogram.
  await card.getByText('1', { exact: true }).waitFor();

  await open('/mobile/app/profile');
  await page.getByTestId('switchCountry').click();
  await page.getByTestId('selectCountry-OM').dblclick();
  await page.getByTestId('search-address').waitFor();
});

journey('back navigation returns to the last open tab after a sheet was closed', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page);
  await signIn(JOSEPH);
  await open('/mobile/app/profile');
  await tap(page, 'goToVIP');
  await waitUntilStill(page.getByTestId('bottomSheetCloseButton'));
  await page.keyboard.press('Escape');
  await page.getByTestId('bottomSheetCloseButton').waitFor({ state: 'hidden' });
  await page.getByRole('tab', { name: 'Favorites' }).click();
  await page.waitForURL(/favorites$/);
  await page.getByRole('tab', { name: 'Home' }).click();
  await page.getByTestId('searchBox').click();
  await page.getByTestId('search').first().waitFor();
  await page.goBack();
  await page.getByTestId('searchBox').waitFor();
  assert.equal(new URL(page.url()).pathname, '/mobile/app/Home');
});
