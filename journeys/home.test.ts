import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';

import { journey } from './harness';
import { returning } from './returning';

const popups = [
  ['message', 'closeButton', true],
  ['promotion', 'imagePopup-closeButton', false],
  ['video', 'closeVideo', false],
  ['update', 'cancelButton', true],
  ['upgrade', 'orvaneUpgradePopup-closeButton', false],
] as const;
for (const [kind, way, comesBack] of popups) {
  journey(`the home screen shows the ${kind} popup ${comesBack ? 'at each launch' : 'once'}`, async ({ page, open, setFlags, signIn }) => {
    await returning(page);
    await setFlags({ shop_popup: kind });
    if (kind === 'upgrade') await signIn('9845012345');
    await open();
    await page.getByTestId(way).waitFor();
    // In split-screen mode, the image must not push its close button off the screen.
    if (kind === 'promotion' || kind === 'video') await page.setViewportSize({ width: 390, height: 200 });
    await page.getByTestId(way).click();
    await page.getByTestId(way).waitFor({ state: 'detached' });
    await open();
    await page.getByTestId('page-home').getByText('Best sellers').waitFor();
    if (comesBack) return page.getByTestId(way).waitFor();
    await page.waitForTimeout(500);
    assert.equal(await page.getByTestId(way).count(), 0);
  });
}

journey('a mandatory update cannot be dismissed, and its button opens the app store', async ({ page, open, setFlags }) => {
  await returning(page);
  await setFlags({ shop_popup: 'forced' });
  await open();
  await page.getByTestId('closeBackdrop').click({ position: { x: 10, y: 10 } });
  const store = page.waitForEvent('popup');
  await page.getByTestId('closeButton').click();
  assert.match((await store).url(), /invite/);
  assert.equal(await page.getByTestId('closeButton').count(), 1);
});

journey('the "Subscribe Now" banner on the home screen opens the membership plans', async ({ page, open, signIn }) => {
  await returning(page);
  await signIn('9876543210');
  await open();
  await (await findBanner(page, 'Subscribe Now')).click();
  await page.getByTestId('subscriptionPlanBuyButton').waitFor();
});

journey('home screen popups wait until a screen opened by a link is closed', async ({ page, open, setFlags }) => {
  await returning(page);
  await setFlags({ shop_popup: 'message' });
  await open('/mobile/app/groceries');
  await page.getByTestId('page-grocery').waitFor();
  await page.waitForTimeout(500);
  assert.equal(await page.getByTestId('closeButton').count(), 0);
  await page.getByTestId('goBack').click();
  await page.getByTestId('closeButton').click();
});

journey('KLV Daily opens even if its categories failed to load at launch', async ({ page, open, fault, expectErrors }) => {
  expectErrors(/500|Failed to load resource/);
  await returning(page);
  await fault({ path: 'klvd/v2/categories', kind: 'status', status: 500, times: 1 });
  await open('/mobile/app/groceries');
  await page.getByTestId('page-grocery').getByText('Staples').waitFor();
});

/** Scrolls the home screen until the banner is rendered. */
async function findBanner(page: Page, name: string) {
  const banner = page.getByTestId('page-home').getByRole('button', { name, exact: true });
  await page.getByTestId('page-home').waitFor();
  await page.mouse.move(200, 500);
  for (let turn = 0; turn < 60 && !(await banner.count()); turn += 1) {
    await page.mouse.wheel(0, 400);
    await page.waitForTimeout(200);
  }
  return banner.first();
}

journey('banners open product lists, products, web pages and other screens', async ({ page, open }) => {
  await returning(page);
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
  for (const [name, address] of targets) {
    await (await findBanner(page, name)).click();
    await page.waitForURL(address);
    await page.goBack();
    await page.waitForURL(/Home/);
  }
});

journey('a screen renders even if it was left and reopened while its code was loading', async ({ page, open }) => {
  await returning(page);
  let deliver = (): void => undefined;
  const isAwaited = new Promise<void>((resolve) => (deliver = resolve));
  await page.route('**/__common-*.js', (route) => isAwaited.then(() => route.continue()));
  await open();
  for (const press of ['first', 'second']) {
    await (await findBanner(page, 'fresh-catch')).click();
    await page.waitForURL(/products\/4/);
    // Let the screen's own script load. It must not run before the script that it shares with other screens.
    await page.waitForTimeout(500);
    if (press === 'first') await page.goBack();
  }
  deliver();
  await page.getByTestId('addToCart').filter({ visible: true }).first().waitFor();
});

journey('an image popup opens its link, and back navigation closes a video', async ({ page, open }) => {
  await returning(page);
  await open();
  await (await findBanner(page, 'film')).click();
  await page.getByTestId('popupVideo').waitFor();
  await page.goBack();
  await page.getByTestId('popupVideo').waitFor({ state: 'detached' });
  await (await findBanner(page, 'today')).click();
  await page.getByTestId('imagePopup').click();
  await page.waitForURL(/special\/curry_table/);
});

journey('a tap on a story opens its link, and untouched stories play to the end', async ({ page, open }) => {
  await returning(page);
  // A story stays open until its image has loaded.
  const followed = page.waitForURL(/special\/grill_night/, { waitUntil: 'commit' });
  await page.route(/story-/, (route) => followed.then(() => route.continue()));
  await open();
  await page.getByTestId('setStoriesOpen').click();
  await page.getByTestId('playNextStory').click();
  await page.getByTestId('story').click();
  await followed;
  await page.goBack();
  await (await findBanner(page, 'tip')).click();
  await page.getByTestId('story').locator('video').waitFor();
  await page.getByTestId('story').waitFor({ state: 'detached' });
});

journey('images that fail to load leave no broken images on the home screen', async ({ page, open, expectErrors }) => {
  expectErrors(/lost:|Failed to load resource/);
  await returning(page);
  await page.route('**/pictures/**', (route) => route.abort('connectionfailed'));
  const lost = page.waitForEvent('requestfailed', (request) => request.url().includes('/pictures/products/'));
  await open();
  await lost;
  await page.getByTestId('addToCart').first().waitFor();
  await page.waitForFunction(() => [...document.images].every((picture) => !picture.complete || picture.naturalWidth > 0));
});

journey('the space bar opens the focused tab', async ({ page, open }) => {
  await returning(page);
  await open();
  await page.getByTestId('Favorites').press('Space');
  await page.getByText('You do not have any favorite products').waitFor();
});

journey('the home header stays hidden after opening a category while the screen is still scrolling', async ({ page, open }) => {
  await returning(page);
  await open();
  await page.getByTestId('page-home').getByText('Best sellers').waitFor();
  const category = page.getByTestId('category-Chicken').first();
  const place = page.getByTestId('changeLocationScreen');
  const top = async () => (await place.boundingBox())?.y ?? 0;
  const atRest = await top();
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
  assert.ok((await top()) < atRest, 'the header lies over the page');
});

journey('a product grid on the home screen renders only the rows near the visible area', async ({ page, open }) => {
  await returning(page);
  await page.route('**/utils/init**', async (route) => {
    const answer = await (await route.fetch()).json();
    answer.widget_config.home = [{ unit: 'product', type: 'grid', title: 'All our fish', category: '4', col: 2 }];
    await route.fulfill({ json: answer });
  });
  await page.route('**/products?*cat_id=*', async (route) => {
    const [fish] = (await (await route.fetch()).json()).data;
    const data = Array.from({ length: 200 }, (_, place) => ({ ...fish, entity_id: `fish-${place}`, url_key: `fish-${place}` }));
    await route.fulfill({ json: { data } });
  });
  await open();
  await page.getByTestId('productCard-fish-0').waitFor();
  const isAtEnd = () => page.getByTestId('productCard-fish-199').isVisible();
  for (let step = 0; step < 100 && !(await isAtEnd()); step += 1) {
    await page.getByTestId('page-home').evaluate((list) => void (list.scrollTop += 600));
    await page.waitForTimeout(50);
  }
  assert.ok(await isAtEnd(), 'the last row never came');
  assert.ok((await page.getByTestId(/^productCard-/).count()) < 60, 'rows far from the screen are still drawn');
});
