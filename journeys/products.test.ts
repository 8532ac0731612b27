import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';

import { journey } from './harness';
import { returning } from './returning';

const ASHA = '9876543210';
const seen = (locator: Locator) => locator.filter({ visible: true }).first();
const searchField = (page: Page) => seen(page.locator('input[data-testid=search]'));
/** A search result by its accessible name, such as "Squid - Rings". */
const found = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const topOf = async (card: Locator) => Math.round((await card.boundingBox())?.y ?? NaN);

/** Replaces the YouTube player, as journeys have no internet access. */
const playVideos = (page: Page) =>
  page.route('**/www.youtube.com/embed/**', (route) => route.fulfill({ contentType: 'text/html', body: '<p>Now playing</p>' }));

journey('a product list keeps its filter and scroll position when the customer returns from a product', async ({ page, open }) => {
  await returning(page);
  await open();
  await seen(page.getByText('Fish & Seafood')).click();
  await seen(page.getByRole('button', { name: 'Sea fish' })).click();
  await seen(page.getByText('Red Mullet - Whole')).waitFor();
  const card = seen(page.getByTestId('productCard-1220'));
  const start = await topOf(card);
  await page.mouse.move(195, 600);
  await page.mouse.wheel(0, 500);
  await page.waitForFunction(([list, top]) => list && list.getBoundingClientRect().y < top, [
    await card.elementHandle(),
    start - 200,
  ] as const);
  // Playwright may scroll before it clicks. Let it do so before measuring the position.
  await card.getByText('Red Mullet - Whole').click({ trial: true });
  await page.waitForTimeout(500);
  const place = await topOf(card);
  await card.getByText('Red Mullet - Whole').click();
  await seen(page.getByTestId('goBack')).click();
  await card.waitFor();
  // The browser restores the scroll position once the list is laid out.
  await page.waitForTimeout(500);
  assert.equal(await topOf(card), place);
  await seen(page.getByRole('button', { name: 'Sea fish' })).waitFor();
  assert.equal(await page.getByText('Prawns - Medium, Peeled').filter({ visible: true }).count(), 0);
  // The button at the end of the express products leads to the top of the full list.
  await seen(page.getByRole('button', { name: 'Express Delivery' })).click();
  await seen(page.getByTestId('productCard-1201')).waitFor();
  await page.mouse.move(195, 600);
  await page.mouse.wheel(0, 9_000);
  await seen(page.getByTestId('noProductAvailableButton')).click();
  await page.waitForTimeout(1_000);
  assert.ok((await topOf(seen(page.getByTestId('productCard-1201')))) > 0);
  // Another category starts with the filter "All".
  await seen(page.getByRole('button', { name: 'Express Delivery' })).click();
  await seen(page.getByTestId('categoryDropdown')).click();
  await seen(page.getByTestId('dropDownItem-Marinated')).click();
  await seen(page.getByTestId('categoryFilter-All').and(page.locator('[aria-selected=true]'))).waitFor();
});

journey('alternatives to sold-out express products can be bought from any store', async ({ page, open }) => {
  await returning(page);
  let storesOfAll: string | null = null;
  await page.route('**/products?**', (route) => {
    const query = new URL(route.request().url()).searchParams;
    storesOfAll ??= query.get('store_id');
    return query.has('cat_id') && query.get('store_id') !== storesOfAll ? route.fulfill({ json: { data: [] } }) : route.fallback();
  });
  await open('/mobile/app/products/4');
  await seen(page.getByTestId('productCard-1201')).waitFor();
  await seen(page.getByRole('button', { name: 'Express Delivery' })).click();
  await seen(page.getByText('Out of stock right now')).waitFor();
  await seen(page.getByText('Red Mullet - Whole')).click();
  await seen(page.getByTestId('productFooter')).waitFor();
});

journey('a search result can be bought on the product screen, whichever delivery type is selected', async ({ page, open }) => {
  await returning(page, { place: { city: 'Mumbai', locality: 'Bandra West', pincode: '400050' } });
  // Return no cuts from the main store, as if only the express store had them.
  await page.route('**/products?**', (route) => {
    const query = new URL(route.request().url()).searchParams;
    return query.get('prods') && query.get('store_id') === '2' ? route.fulfill({ json: { data: [] } }) : route.fallback();
  });
  await open('/mobile/app/search');
  await searchField(page).fill('sausages');
  await seen(found(page, 'Chicken Sausages')).click();
  await seen(page.getByTestId('productFooter')).waitFor();
  await seen(page.getByTestId('goBack')).click();
  await searchField(page).fill('seer');
  await seen(page.getByRole('button', { name: 'Select' })).click();
  await seen(page.getByTestId('tab-Customize')).waitFor();
});

journey('a product can be found by name, by popular search and by recent search', async ({ page, open }) => {
  await returning(page);
  await open('/mobile/app/search');
  await seen(page.getByTestId(/^popularSearch/)).click();
  await seen(page.getByTestId(/^productCard-/)).waitFor();
  await searchField(page).fill('tiger');
  await seen(found(page, 'Tiger Prawns - Large')).click();
  await seen(page.getByTestId('WhatsappShare')).waitFor();
  await open('/mobile/app/search');
  await seen(page.getByText('tiger', { exact: true })).click();
  await seen(found(page, 'Tiger Prawns - Large')).waitFor();
  await searchField(page).fill('seer');
  await seen(page.getByText('Select', { exact: true })).click();
  await seen(page.getByTestId('tab-Customize')).waitFor();
  await seen(page.getByTestId('goBack')).click();
  await searchField(page).fill('');
  await seen(page.getByText('seer', { exact: true })).waitFor();
});

journey('the search uses the old search API while the new catalogue is disabled', async ({ page, open }) => {
  await returning(page);
  await page.route('**/utils/init**', async (route) => {
    const answer = await (await route.fetch()).json();
    Object.assign(answer.catalog_service_config, { disable_catalog_v2: 1, url: answer.catalog_service_config.catalog_v2_url });
    await route.fulfill({ json: answer });
  });
  await open();
  const asked = page.waitForRequest('**/api/search/*/products?**');
  await seen(page.getByTestId('searchBox')).click();
  await searchField(page).fill('squid');
  await asked;
  await seen(found(page, 'Squid - Rings')).waitFor();
  await seen(found(page, 'Squid - Whole')).waitFor();
});

journey('a cut can be added to the cart on a product screen opened by a link', async ({ page, open, shop }) => {
  await returning(page);
  await open('/mobile/app/product/seer-fish');
  await seen(page.getByTestId('productCard-1202').getByTestId('addToCart')).click();
  await seen(page.getByTestId('goToCart')).waitFor();
  await page.waitForTimeout(500);
  const { cart } = (await shop('GET', '/shop/log')) as { cart: { productId: string }[] };
  assert.deepEqual(
    cart.map(({ productId }) => productId),
    ['1202'],
  );
});

journey(
  'a back-in-stock notification can be requested in the search, and on the product screen after a failed attempt',
  async ({ page, open, signIn, fault }) => {
    await returning(page);
    await signIn(ASHA);
    await open('/mobile/app/search');
    await searchField(page).fill('squid whole');
    const notify = seen(page.getByTestId('productCard-1357').getByTestId('productNotifyMeButton'));
    await notify.click();
    await page.getByText("We'll notify you once the product is available").waitFor();
    await notify.and(page.locator('[aria-disabled=true]')).waitFor();

    await seen(found(page, 'Squid - Whole')).click();
    await fault({ path: 'outofstocksubscription', kind: 'error', message: 'Try again later' });
    await seen(page.getByTestId('notifyMeButton')).click();
    await page.getByText('Try again later').waitFor();
    await seen(page.getByTestId('notifyMeButton')).click();
    await seen(page.getByTestId('goBackButton')).waitFor();
  },
);

journey('a recipe opens from its product, and its ingredients can be added to the cart', async ({ page, open, expectErrors }) => {
  // If the player's frame fails to load, it has no localStorage, and the init script of `returning` fails in that frame.
  expectErrors(/localStorage/);
  await playVideos(page);
  await returning(page);
  await open('/mobile/app/product/prawns-medium-peeled');
  await seen(page.getByTestId('showVideo')).click();
  await page.frameLocator('iframe[src*="youtube"]').getByText('Now playing').waitFor();
  await page.keyboard.press('Escape');
  await page.getByTestId('closeButton').waitFor({ state: 'detached' });

  await seen(page.getByTestId('tab-Recipe')).click();
  await seen(page.getByTestId('recipeTermsButton')).click();
  await page.getByText('Recipes are published under your first name', { exact: false }).waitFor();
  await seen(page.getByTestId('closeButton')).click();
  await seen(page.getByText('Goan prawn curry')).click();
  await seen(page.getByText('Roast the spices until they smell of more than themselves.')).waitFor();
  await seen(page.getByTestId('productCard-1620').getByTestId('addToCart')).click();
  await seen(page.getByTestId('goToCart')).waitFor();
  await seen(page.getByTestId('closeButton')).click();
  await seen(page.getByTestId('tab-Recipe')).waitFor();
});

journey('a link to a recipe opens it on the screen of its product', async ({ page, open }) => {
  await returning(page);
  await open('/mobile/app/product/prawns-medium-peeled?recipeId=33&city=Bengaluru');
  await seen(page.getByText('Turn the heat up, add the prawns, turn them once.')).waitFor();
});

journey('the cooking videos and the promotion of KLV Daily open', async ({ page, open, signIn, expectErrors }) => {
  expectErrors(/localStorage/);
  await playVideos(page);
  await returning(page);
  await signIn(ASHA);
  await open('/mobile/app/products/marinated');
  await seen(page.getByTestId(/^productCard-/)).waitFor();
  await page
    .getByTestId('bannerPress')
    .filter({ has: page.locator('img[src*="cooking-instructions"]') })
    .click();
  await seen(page.getByText('How to cook Prawns')).waitFor();
  await seen(page.getByText('Read More')).click();
  await seen(page.getByText('Read Less')).waitFor();

  await open('/mobile/app/klvdaily');
  await seen(page.getByTestId('openDailyStore')).waitFor();
});
