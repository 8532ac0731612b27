import assert from 'node:assert/strict';
import { isDeepStrictEqual } from 'node:util';
import type { Route } from 'playwright-core';

import { ASHA } from './customers';
import { journey } from './harness';
import { holdRequests } from './requests';
import { setUpReturningCustomer } from './returning-customer';

const HOME_TITLE = 'Best sellers';

journey('a launch without a connection can be retried', async ({ page, open, addFault, expectErrors }) => {
  expectErrors(/lost:|Failed to load resource/);
  await setUpReturningCustomer(page);
  for (const path of ['remote-config', 'utils/onboardingConfigV2']) await addFault({ path, kind: 'lost-request' });
  await page.route('**/utils/init**', (route) => route.abort('connectionfailed'));
  await open();
  await page.getByText('Unable to connect to network').waitFor();
  await page.unroute('**/utils/init**');
  await page.getByText('Close', { exact: true }).click();
  await page.getByTestId('retry').click();
  await page.getByText(HOME_TITLE).waitFor();
});

journey('a slow launch shows a skeleton, then offers a retry, and continues when the response arrives', async ({ page, open }) => {
  await setUpReturningCustomer(page);
  await page.clock.install();
  const release = await holdRequests(page, '**/utils/init**');
  await open();
  await page.getByTestId('homeLoading').waitFor();
  assert.equal(await page.getByTestId('homeError').count(), 0);
  // After a long wait, the app offers a retry, but still accepts the response to the first request.
  await page.clock.fastForward(15_000);
  await page.getByTestId('homeError').waitFor();
  release();
  await page.getByText(HOME_TITLE).waitFor();
});

journey(
  'analytics identify the customer at launch, and log the launch before the first screen',
  async ({ page, open, readEvents, signIn }) => {
    await setUpReturningCustomer(page);
    await signIn(ASHA);
    await open();
    await page.getByText(HOME_TITLE).waitFor();
    // Session recording starts after the first render.
    await page.waitForFunction(() => JSON.stringify((window as { __KELVARO_EVENTS__?: unknown }).__KELVARO_EVENTS__).includes('"resume"'));
    const events = (await readEvents()).map(({ sink, name, payload }) => [sink, name, payload]);
    for (const expected of [
      ['recording', 'resume', undefined],
      ['recording', 'user', '88123'],
      ['engagement', 'setUserId', '88123'],
      ['analytics', 'view_home_page', undefined],
      ['analytics', 'screen_view', { screen_name: 'Home' }],
    ]) {
      assert.ok(
        events.some((event) => isDeepStrictEqual(event, expected)),
        `${expected.join(' ')} is missing among ${JSON.stringify(events)}`,
      );
    }
    const names = events.map(([, name]) => name);
    // "zw2s7x" is the Adjust token of the app-open event.
    for (const name of ['app_ready', 'zw2s7x']) {
      assert.ok(names.includes(name) && names.indexOf(name) < names.indexOf('screen_view'), `a screen was logged before ${name}`);
    }
    const view = (await readEvents()).find(({ name }) => name === 'ViewHomePage')?.payload as
      | { callbackParameters?: Record<string, string> }
      | undefined;
    assert.deepEqual([view?.callbackParameters?.user_id, view?.callbackParameters?.city], ['88123', 'Bengaluru']);
  },
);

journey(
  'the home screen works even if the first init response and the first product response are invalid',
  async ({ page, open, addFault }) => {
    await setUpReturningCustomer(page);
    await addFault({ path: 'utils/init', kind: 'invalid-response' });
    await addFault({ path: 'catalog/v2/products', kind: 'invalid-response' });
    await open();
    await page.getByText('Deal of the day').waitFor();
    await page.getByTestId('addToCart').first().click();
    await page.getByTestId('increment').first().waitFor();
  },
);

journey('a link opens its screen at launch and while the app is running', async ({ page, open, readEvents }) => {
  await setUpReturningCustomer(page);
  await open('/mobile/app/favorites');
  await page.getByRole('heading', { name: 'Favorites' }).waitFor();
  await page.getByTestId('Home').click();
  await page.getByText(HOME_TITLE).waitFor();
  assert.deepEqual((await readEvents()).find(({ name }) => name === 'screen_view')?.payload, { screen_name: 'Favorites' });
  await page.evaluate(() => {
    history.pushState(null, '', '/mobile/app/gallery');
    dispatchEvent(new PopStateEvent('popstate'));
  });
  await page.getByText('Product card, compact').waitFor();
});

journey('a screen whose code fails to load can be retried', async ({ page, open, expectErrors }) => {
  expectErrors(/favorites-screen|ERR_FAILED/);
  await setUpReturningCustomer(page);
  await open();
  await page.getByText(HOME_TITLE).waitFor();
  await page.route('**/favorites-screen-*.js', (route) => route.abort());
  await page.getByTestId('Favorites').click();
  await page.getByTestId('homeError').waitFor();
  await page.unroute('**/favorites-screen-*.js');
  await page.getByTestId('retry').click();
  await page.getByText('You do not have any favorite products').waitFor();
});

journey(
  'a wide window shows the app in a frame, and keeps the screen after a reload',
  async ({ page, open }) => {
    await setUpReturningCustomer(page);
    await open();
    const app = page.frameLocator('iframe');
    await app.getByText('Cart', { exact: true }).last().click();
    await page.waitForURL(/cart$/);
    await page.reload();
    await app.getByText('There are no items in your cart.').waitFor();
  },
  { viewport: { width: 1280, height: 800 } },
);

journey('a browser tab that is older than the latest build can open screens after a retry', async ({ page, open, expectErrors }) => {
  expectErrors(/uncaught: $|unknown module/);
  await setUpReturningCustomer(page);
  // After a release, many servers no longer have the old scripts, and respond to requests for them with the HTML of the new page.
  let isOldTab = true;
  const newPage = '<script src="/_expo/static/js/web/index-3-new.js"></script>';
  const sendScript = (route: Route) => (isOldTab ? route.fulfill({ contentType: 'text/html', body: newPage }) : route.continue());
  await page.route('**/account-screen-*.js', sendScript);
  await open();
  await page.getByText(HOME_TITLE).waitFor();
  await page.route('/', (route) => (route.request().isNavigationRequest() ? route.continue() : sendScript(route)));
  await page.getByTestId('Account').click();
  await page.getByTestId('retry').waitFor();
  const reload = page.waitForRequest((request) => request.isNavigationRequest()).then(() => (isOldTab = false));
  await page.getByTestId('retry').click();
  await reload;
  await page.getByTestId('signInButton').waitFor();
});

journey('a browser tab does not reload if a script fails to load twice on a bad connection', async ({ page, open, expectErrors }) => {
  expectErrors(/account-screen|Failed to load resource/);
  await setUpReturningCustomer(page);
  let [scriptRequests, pageLoads] = [0, 0];
  await page.route('**/account-screen-*.js', (route) => ((scriptRequests += 1) > 2 ? route.continue() : route.abort()));
  page.on('request', (request) => (pageLoads += Number(request.isNavigationRequest())));
  await open();
  await page.getByText(HOME_TITLE).waitFor();
  await page.getByTestId('Account').click();
  await page.getByTestId('retry').waitFor();
  // After the second failure, the app checks whether the server has a newer build.
  const buildCheck = page.waitForResponse((response) => new URL(response.url()).pathname === '/');
  await page.getByTestId('retry').click();
  await buildCheck;
  await page.getByTestId('retry').click();
  await page.getByTestId('signInButton').waitFor();
  assert.equal(pageLoads, 1);
});
