import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { ASHA, JOSEPH } from './customers';
import { scrollTo, visible } from './elements';
import { journey } from './harness';
import { editResponses, holdRequests } from './requests';
import { setUpReturningCustomer } from './returning-customer';

const popups = [
  ['message', 'message', 'closeButton', true],
  ['one-time promotion', 'promotion', 'imagePopup-closeButton', false],
  ['one-time video', 'video', 'closeVideo', false],
  ['app update', 'update', 'cancelButton', true],
  ['membership upgrade', 'upgrade', 'orvaneUpgradePopup-closeButton', false],
] as const;
for (const [name, kind, closeButton, isRepeated] of popups) {
  journey(
    `the home screen shows the ${name} popup ${isRepeated ? 'at each launch' : 'only once'}`,
    async ({ page, open, setFlags, signIn }) => {
      await setUpReturningCustomer(page);
      await setFlags({ shop_popup: kind });
      if (kind === 'upgrade') await signIn(JOSEPH);
      await open();
      await page.getByTestId(closeButton).waitFor();
      // The close button must stay on the screen in split-screen mode.
      if (kind === 'promotion' || kind === 'video') await page.setViewportSize({ width: 390, height: 200 });
      await page.getByTestId(closeButton).click();
      await page.getByTestId(closeButton).waitFor({ state: 'detached' });
      await open();
      await page.getByTestId('page-home').getByText('Best sellers').waitFor();
      if (isRepeated) return page.getByTestId(closeButton).waitFor();
      await page.waitForTimeout(500);
      assert.equal(await page.getByTestId(closeButton).count(), 0);
    },
  );
}

journey('a mandatory update cannot be dismissed, and its button opens the app store', async ({ page, open, setFlags }) => {
  await setUpReturningCustomer(page);
  await setFlags({ shop_popup: 'forced' });
  await open();
  await page.getByTestId('closeBackdrop').click({ position: { x: 10, y: 10 } });
  const storePage = page.waitForEvent('popup');
  await page.getByTestId('closeButton').click();
  assert.match((await storePage).url(), /invite/);
  assert.equal(await page.getByTestId('closeButton').count(), 1);
});

journey('the "Subscribe Now" banner on the home screen opens the membership plans', async ({ page, open, signIn }) => {
  await setUpReturningCustomer(page);
  await signIn(ASHA);
  await open();
  await tapBanner(page, 'Subscribe Now');
  await page.getByTestId('subscriptionPlanBuyButton').waitFor();
});

journey('a message popup waits until the customer closes the screen that a link has opened', async ({ page, open, setFlags }) => {
  await setUpReturningCustomer(page);
  await setFlags({ shop_popup: 'message' });
  await open('/mobile/app/groceries');
  await page.getByTestId('page-grocery').waitFor();
  await page.waitForTimeout(500);
  assert.equal(await page.getByTestId('closeButton').count(), 0);
  await page.getByTestId('goBack').click();
  await page.getByTestId('closeButton').click();
});

journey('KLV Daily opens even if its categories failed to load at launch', async ({ page, open, addFault, expectErrors }) => {
  expectErrors(/500|Failed to load resource/);
  await setUpReturningCustomer(page);
  await addFault({ path: 'klvd/v2/categories', kind: 'status', status: 500, times: 1 });
  await open('/mobile/app/groceries');
  await page.getByTestId('page-grocery').getByText('Staples').waitFor();
});

async function tapBanner(page: Page, name: string): Promise<void> {
  const banner = await scrollTo(page, page.getByTestId('page-home').getByRole('button', { name, exact: true }));
  await banner.click();
}

journey('banners open product lists, products, web pages and other screens', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  const targets = [
    ['fresh-catch', /products\/4/],
    ['breakfast', /products\/Dairy\?subCategoryName=Milk/],
    ['predict', /Prediction/],
    ['free-delivery', /WebViewScreen/],
    ['clean-promise', /certificates/],
    ['fish-curry-recipe', /product\/prawns-medium-peeled/],
    ['prawns', /FeaturedProducts/],
    ['steaks', /productId=1521/],
    ['grill-night', /special\/grill_night/],
  ] as const;
  for (const [name, url] of targets) {
    await tapBanner(page, name);
    await page.waitForURL(url);
    await page.goBack();
    await page.waitForURL(/Home/);
  }
});

journey('a screen renders even if it was left and reopened while its code was loading', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  const releaseScript = await holdRequests(page, '**/__common-*.js');
  await open();
  for (const visit of ['first', 'second']) {
    await tapBanner(page, 'fresh-catch');
    await page.waitForURL(/products\/4/);
    // Let the screen's own script load. It must not run before the script that it shares with other screens.
    await page.waitForTimeout(500);
    if (visit === 'first') await page.goBack();
  }
  releaseScript();
  await visible(page, 'addToCart').waitFor();
});

journey('an image popup opens its link, and back navigation closes a video', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  await tapBanner(page, 'video');
  await page.getByTestId('popupVideo').waitFor();
  await page.goBack();
  await page.getByTestId('popupVideo').waitFor({ state: 'detached' });
  await tapBanner(page, 'today');
  await page.getByTestId('imagePopup').click();
  await page.waitForURL(/special\/curry_table/);
});

journey('a tap on a story opens its link, and untouched stories play to the end', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  // The next story opens a few seconds after an image has loaded. Hold back the images until the tap has opened the link.
  const linkOpened = page.waitForURL(/special\/grill_night/, { waitUntil: 'commit' });
  await page.route(/story-/, (route) => linkOpened.then(() => route.continue()));
  await open();
  await page.getByTestId('setStoriesOpen').click();
  await page.getByTestId('playNextStory').click();
  await page.getByTestId('story').click();
  await linkOpened;
  await page.goBack();
  await tapBanner(page, 'tip');
  await page.getByTestId('story').locator('video').waitFor();
  await page.getByTestId('story').waitFor({ state: 'detached' });
});

journey('the home screen shows no broken images if images fail to load', async ({ page, open, expectErrors }) => {
  expectErrors(/lost:|Failed to load resource/);
  await setUpReturningCustomer(page);
  await page.route('**/pictures/**', (route) => route.abort('connectionfailed'));
  const failedRequest = page.waitForEvent('requestfailed', (request) => request.url().includes('/pictures/products/'));
  await open();
  await failedRequest;
  await page.getByTestId('addToCart').first().waitFor();
  await page.waitForFunction(() => [...document.images].every((image) => !image.complete || image.naturalWidth > 0));
});

journey('the space bar opens the focused tab', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  await page.getByTestId('Favorites').press('Space');
  await page.getByText('You do not have any favorite products').waitFor();
});

journey('the home header stays collapsed if the customer opens a category during scrolling and returns', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await open();
  await page.getByTestId('page-home').getByText('Best sellers').waitFor();
  const category = page.getByTestId('category-Chicken').first();
  const header = page.getByTestId('changeLocationScreen');
  const getTop = async () => (await header.boundingBox())?.y ?? 0;
  const initialTop = await getTop();
  await category.evaluate((element: HTMLElement) => {
    let list: HTMLElement | null = element;
    while (list && !list.scrollTop) {
      list.scrollTop = 280;
      if (!list.scrollTop) list = list.parentElement;
    }
    setTimeout(() => element.click(), 30);
  });
  await page.waitForURL(/products/);
  await page.waitForTimeout(500);
  await page.goBack();
  await page.waitForURL(/Home/);
  await page.waitForTimeout(500);
  assert.ok((await getTop()) < initialTop, 'the header covers the screen');
});

journey('a product grid on the home screen renders only the rows near the visible area', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  const grid = { unit: 'product', type: 'grid', title: 'All our fish', category: '4', col: 2 };
  await editResponses(page, '**/utils/init**', ({ widget_config: widgets = {} }) => (widgets.home = [grid]));
  await page.route('**/products?*cat_id=*', async (route) => {
    const [fish] = (await (await route.fetch()).json()).data;
    const data = Array.from({ length: 200 }, (_, index) => ({ ...fish, entity_id: `fish-${index}`, url_key: `fish-${index}` }));
    await route.fulfill({ json: { data } });
  });
  await open();
  await page.getByTestId('productCard-fish-0').waitFor();
  const isLastVisible = () => page.getByTestId('productCard-fish-199').isVisible();
  for (let step = 0; step < 100 && !(await isLastVisible()); step += 1) {
    await page.getByTestId('page-home').evaluate((list) => void (list.scrollTop += 600));
    await page.waitForTimeout(50);
  }
  assert.ok(await isLastVisible(), 'the last row never appeared');
  assert.ok((await page.getByTestId(/^productCard-/).count()) < 60, 'rows far from the visible area are still rendered');
});
