import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';

import { ASHA } from './customers';
import { firstVisible, tap, visible, waitUntil } from './elements';
import { journey } from './harness';
import { editResponses } from './requests';
import { setUpReturningCustomer } from './returning-customer';

const search = (page: Page, text: string) => firstVisible(page.locator('input[data-testid=search]')).fill(text);
/** Returns a search result by its accessible name, such as "Squid - Rings". */
const findResult = (page: Page, name: string) => firstVisible(page.getByRole('button', { name, exact: true }));
const getTop = async (card: Locator) => Math.round((await card.boundingBox())?.y ?? NaN);

/** Replaces the YouTube player, as end-to-end tests have no internet access. */
const mockVideoPlayer = (page: Page) =>
  page.route('**/www.youtube.com/embed/**', (route) => route.fulfill({ contentType: 'text/html', body: '<p>Now playing</p>' }));

journey('a product list keeps its filter and scroll position when the customer returns from a product', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  await firstVisible(page.getByText('Fish & Seafood')).click();
  await firstVisible(page.getByRole('button', { name: 'Sea fish' })).click();
  await firstVisible(page.getByText('Red Mullet - Whole')).waitFor();
  const card = visible(page, 'productCard-1220');
  const initialTop = await getTop(card);
  await page.mouse.move(195, 600);
  await page.mouse.wheel(0, 500);
  await page.waitForFunction(([list, top]) => list && list.getBoundingClientRect().y < top, [
    await card.elementHandle(),
    initialTop - 200,
  ] as const);
  // Playwright may scroll before it clicks. Let it do so before measuring the position.
  await card.getByText('Red Mullet - Whole').click({ trial: true });
  await page.waitForTimeout(500);
  const scrolledTop = await getTop(card);
  await card.getByText('Red Mullet - Whole').click();
  await tap(page, 'goBack');
  await card.waitFor();
  // The browser restores the scroll position once the list is laid out.
  await waitUntil(page, async () => (await getTop(card)) === scrolledTop, 'the list has lost its scroll position');
  await firstVisible(page.getByRole('button', { name: 'Sea fish' })).waitFor();
  assert.equal(await page.getByText('Prawns - Medium, Peeled').filter({ visible: true }).count(), 0);
});

journey(
  'a product list filtered by express delivery ends with a button to the full list, which opens at its top',
  async ({ page, open }) => {
    await setUpReturningCustomer(page);
    await open('/mobile/app/products/4');
    await firstVisible(page.getByRole('button', { name: 'Express Delivery' })).click();
    await visible(page, 'productCard-1201').waitFor();
    await page.mouse.move(195, 600);
    await page.mouse.wheel(0, 9_000);
    await tap(page, 'noProductAvailableButton');
    await waitUntil(page, async () => (await getTop(visible(page, 'productCard-1201'))) > 0, 'the list starts below its top');
  },
);

journey('a switch to another category resets the filter of the product list', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/products/4');
  await firstVisible(page.getByRole('button', { name: 'Express Delivery' })).click();
  await tap(page, 'categoryDropdown');
  await tap(page, 'dropDownItem-Marinated');
  await firstVisible(page.getByTestId('categoryFilter-All').and(page.locator('[aria-selected=true]'))).waitFor();
});

journey('products from other stores can be bought if the express store has sold out', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  // The first request is for the products of all stores. Return no products to requests for only some of the stores, as if
  // the express store had sold out.
  let allStores: string | null = null;
  await page.route('**/products?**', (route) => {
    const query = new URL(route.request().url()).searchParams;
    allStores ??= query.get('store_id');
    return query.has('cat_id') && query.get('store_id') !== allStores ? route.fulfill({ json: { data: [] } }) : route.fallback();
  });
  await open('/mobile/app/products/4');
  await visible(page, 'productCard-1201').waitFor();
  await firstVisible(page.getByRole('button', { name: 'Express Delivery' })).click();
  await firstVisible(page.getByText('Out of stock right now')).waitFor();
  await firstVisible(page.getByText('Red Mullet - Whole')).click();
  await visible(page, 'productFooter').waitFor();
});

journey('a search result that only the express store sells can be bought on the product screen', async ({ page, open }) => {
  await setUpReturningCustomer(page, { location: { city: 'Mumbai', locality: 'Bandra West', pincode: '400050' } });
  // Return no cuts from the main store, as if only the express store had them.
  await page.route('**/products?**', (route) => {
    const query = new URL(route.request().url()).searchParams;
    return query.get('prods') && query.get('store_id') === '2' ? route.fulfill({ json: { data: [] } }) : route.fallback();
  });
  await open('/mobile/app/search');
  await search(page, 'sausages');
  await findResult(page, 'Chicken Sausages').click();
  await visible(page, 'productFooter').waitFor();
  await tap(page, 'goBack');
  await search(page, 'seer');
  await firstVisible(page.getByRole('button', { name: 'Select' })).click();
  await visible(page, 'tab-Customize').waitFor();
});

journey('a product can be found by name, by popular search and by recent search', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/search');
  await tap(page, /^popularSearch/);
  await visible(page, /^productCard-/).waitFor();
  await search(page, 'tiger');
  await findResult(page, 'Tiger Prawns - Large').click();
  await visible(page, 'WhatsappShare').waitFor();
  await open('/mobile/app/search');
  await firstVisible(page.getByText('tiger', { exact: true })).click();
  await findResult(page, 'Tiger Prawns - Large').waitFor();
  await search(page, 'seer');
  await firstVisible(page.getByText('Select', { exact: true })).click();
  await visible(page, 'tab-Customize').waitFor();
  await tap(page, 'goBack');
  await search(page, '');
  await firstVisible(page.getByText('seer', { exact: true })).waitFor();
});

journey('the search finds products while the new catalogue is disabled', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await editResponses(page, '**/utils/init**', ({ catalog_service_config: config = {} }) =>
    Object.assign(config, { disable_catalog_v2: 1, url: config.catalog_v2_url }),
  );
  await open();
  const searchRequest = page.waitForRequest('**/api/search/*/products?**');
  await tap(page, 'searchBox');
  await search(page, 'squid');
  await searchRequest;
  await findResult(page, 'Squid - Rings').waitFor();
  await findResult(page, 'Squid - Whole').waitFor();
});

journey('a cut of fish can be added to the cart on a product screen opened by a link', async ({ page, open, readCart }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/product/seer-fish');
  await firstVisible(page.getByTestId('productCard-1202').getByTestId('addToCart')).click();
  await visible(page, 'goToCart').waitFor();
  assert.deepEqual(await readCart(), [['1202', 0.5]]);
});

journey(
  'a back-in-stock notification can be requested in the search, and on the product screen after a failed attempt',
  async ({ page, open, signIn, addFault }) => {
    await setUpReturningCustomer(page);
    await signIn(ASHA);
    await open('/mobile/app/search');
    await search(page, 'squid whole');
    const notify = firstVisible(page.getByTestId('productCard-1357').getByTestId('productNotifyMeButton'));
    await notify.click();
    await page.getByText("We'll notify you once the product is available").waitFor();
    await notify.and(page.locator('[aria-disabled=true]')).waitFor();

    await findResult(page, 'Squid - Whole').click();
    await addFault({ path: 'outofstocksubscription', kind: 'error', message: 'Try again later' });
    await tap(page, 'notifyMeButton');
    await page.getByText('Try again later').waitFor();
    await tap(page, 'notifyMeButton');
    await visible(page, 'goBackButton').waitFor();
  },
);

journey('a recipe opens from its product, and its ingredients can be added to the cart', async ({ page, open, expectErrors }) => {
  // `setUpReturningCustomer` also runs in the frame of the video player. If this frame fails to load, it has no localStorage.
  expectErrors(/localStorage/);
  await mockVideoPlayer(page);
  await setUpReturningCustomer(page);
  await open('/mobile/app/product/prawns-medium-peeled');
  await tap(page, 'showVideo');
  await page.frameLocator('iframe[src*="youtube"]').getByText('Now playing').waitFor();
  await page.keyboard.press('Escape');
  await page.getByTestId('closeButton').waitFor({ state: 'detached' });

  await tap(page, 'tab-Recipe');
  await tap(page, 'recipeTermsButton');
  await page.getByText('Recipes are published under your first name', { exact: false }).waitFor();
  await tap(page, 'closeButton');
  await firstVisible(page.getByText('Goan prawn curry')).click();
  await firstVisible(page.getByText('Roast the spices until they are fragrant.')).waitFor();
  await firstVisible(page.getByTestId('productCard-1620').getByTestId('addToCart')).click();
  await visible(page, 'goToCart').waitFor();
  await tap(page, 'closeButton');
  await visible(page, 'tab-Recipe').waitFor();
});

journey('a link to a recipe opens it on the screen of its product', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/product/prawns-medium-peeled?recipeId=33&city=Bengaluru');
  await firstVisible(page.getByText('Add the prawns and fry them for 2 minutes on each side.')).waitFor();
});

journey('the cooking videos and the promotion of KLV Daily can be opened', async ({ page, open, signIn, expectErrors }) => {
  expectErrors(/localStorage/);
  await mockVideoPlayer(page);
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await open('/mobile/app/products/marinated');
  await visible(page, /^productCard-/).waitFor();
  await page
    .getByTestId('bannerPress')
    .filter({ has: page.locator('img[src*="cooking-instructions"]') })
    .click();
  await firstVisible(page.getByText('How to cook Prawns')).waitFor();
  await firstVisible(page.getByText('Read More')).click();
  await firstVisible(page.getByText('Read Less')).waitFor();

  await open('/mobile/app/klvdaily');
  await visible(page, 'openDailyStore').waitFor();
});
