/** Measures how fast the app feels on a slow phone. The figures are only printed: no test depends on them. */
import { spawn } from 'node:child_process';
import { mkdirSync, symlinkSync, writeFileSync, existsSync, readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { join } from 'node:path';

import { ROOT, buildBrowserApp, findBrowser, installPackages, runTool } from './lib/project.mjs';

const RUNS = 11;
const SLOW_DOWN = 4;
const PLACE = JSON.stringify({
  appid: 'k'.repeat(32),
  country: 'IN',
  city: 'Bengaluru',
  subcity: '',
  locality: 'Indiranagar',
  pincode: '560038',
  gcmid: '',
  express_store_id: '',
  geoLat: '',
  geoLng: '',
});
/** Map pin: the exact location of the customer. Without a pin, the home screen asks for one. */
const PIN = JSON.stringify({ id: 'current_location_123', latitude: '12.9784', longitude: '77.6408' });
/** Replaces the banners. Real ones are photos, while the local shop has SVG drawings, which take longer to render. */
const PHOTOGRAPH = join(ROOT, 'local-shop/pictures/products/salmon-fillet.webp');
const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** Builds an app with the same framework that renders a single word, for comparison. */
async function buildEmptyApp() {
  const folder = join(ROOT, '.cache', 'empty-app');
  if (existsSync(join(folder, 'dist', 'index.html'))) return join(folder, 'dist');
  mkdirSync(folder, { recursive: true });
  writeFileSync(
    join(folder, 'package.json'),
    '{"name":"empty","version":"1.0.0","main":"index.js","dependencies":{"expo":"*","react":"*","react-native":"*","react-native-web":"*"}}',
  );
  writeFileSync(join(folder, 'app.json'), '{"expo":{"name":"empty","slug":"empty","web":{"bundler":"metro","output":"single"}}}');
  writeFileSync(
    join(folder, 'index.js'),
    "import { registerRootComponent } from 'expo';\nimport { createElement } from 'react';\nimport { Text } from 'react-native';\nregisterRootComponent(() => createElement(Text, { testID: 'empty' }, 'Empty'));\n",
  );
  if (!existsSync(join(folder, 'node_modules'))) symlinkSync(join(ROOT, 'node_modules'), join(folder, 'node_modules'));
  const { code, output } = await runTool('expo', ['export', '--platform', 'web'], {
    cwd: folder,
    quiet: true,
    env: { CI: '1' },
  });
  if (code !== 0) throw new Error(output);
  return join(folder, 'dist');
}

function serve(folder) {
  const server = createServer((request, response) => {
    const file = join(folder, request.url === '/' ? 'index.html' : new URL(request.url, 'http://x').pathname);
    if (!existsSync(file)) return response.writeHead(404).end();
    const type = file.endsWith('.js') ? 'text/javascript' : file.endsWith('.html') ? 'text/html' : 'application/octet-stream';
    return response.writeHead(200, { 'content-type': type }).end(readFileSync(file));
  });
  return new Promise((resolve) => server.listen(0, () => resolve({ server, address: `http://localhost:${server.address().port}/` })));
}

function startShop() {
  const child = spawn(join(ROOT, 'node_modules/.bin/tsx'), ['local-shop/server.ts', '--port', '0'], { cwd: ROOT });
  return new Promise((resolve) => child.stdout.on('data', (text) => resolve({ child, address: String(text).trim() })));
}

await installPackages();
await buildBrowserApp();
const { chromium } = await import('playwright-core');
const empty = await serve(await buildEmptyApp());
const shop = await startShop();
const browser = await chromium.launch({
  executablePath: findBrowser(),
  // While DevTools is connected, V8 parses functions a second time to find source positions. Customers don't
  // have that cost, and this flag avoids it.
  args: ['--js-flags=--no-enable-lazy-source-positions'],
});

/** Replaces the banners with a photo. Only banners are intercepted, because interception delays a request. */
async function showPhotographs(client) {
  const body = readFileSync(PHOTOGRAPH).toString('base64');
  const responseHeaders = [{ name: 'content-type', value: 'image/webp' }];
  client.on('Fetch.requestPaused', ({ requestId }) =>
    client.send('Fetch.fulfillRequest', { requestId, responseCode: 200, responseHeaders, body }).catch(() => {}),
  );
  await client.send('Fetch.enable', { patterns: [{ urlPattern: '*/pictures/banners/*.svg' }] });
}

/** Opens a URL in a new browser context with a throttled CPU, and measures the milliseconds until the element appears. */
async function launch(address, testId, prepare = async () => {}) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
  await context.addInitScript(
    ({ place, pin, selector }) => {
      localStorage.setItem('selected_address', pin);
      localStorage.setItem('app_info', place);
      localStorage.setItem('location_info', place);
      // Measures inside the page. A check from outside would wait for all pending tasks of the page.
      window.__drawn = new Promise((resolve) => {
        new MutationObserver((_, observer) => {
          if (!document.querySelector(selector)) return;
          observer.disconnect();
          // Runs right after the frame that shows the element. A normal task would also wait for
          // images that have loaded in the meantime.
          const tell = () => resolve(Math.round(performance.now()));
          requestAnimationFrame(() => scheduler.postTask(tell, { priority: 'user-blocking' }));
        }).observe(document, { subtree: true, childList: true });
      });
    },
    { place: PLACE, pin: PIN, selector: `[data-testid="${testId}"]` },
  );
  await prepare(context);
  const page = await context.newPage();
  const client = await context.newCDPSession(page);
  await client.send('Emulation.setCPUThrottlingRate', { rate: SLOW_DOWN });
  await showPhotographs(client);
  await page.goto(address, { waitUntil: 'commit' });
  return { page, context, client, milliseconds: await page.evaluate(() => window.__drawn) };
}

const LATENCY_MS = 150;
/** URL parts of API requests, as opposed to scripts and images. */
const CALLS = ['/remote-config', '/xmlconnect/', '/api/'];

/** Adds latency to each API request, as if the server were far away. */
async function withDistance(context) {
  // The first request creates the session that gets the latency.
  await context.request.get(shop.address);
  for (const path of CALLS) {
    await context.request.post(`${shop.address}shop/faults`, { data: { path, kind: 'slow', ms: LATENCY_MS, times: 1000 } });
  }
}

/**
 * Returns the length of the longest chain of API requests before the first product, in which each
 * request had to wait for the one before it.
 */
const countCallsInRow = ({ page, milliseconds }) =>
  page.evaluate(
    ({ parts, until }) => {
      const calls = performance
        .getEntriesByType('resource')
        .filter(({ name, responseEnd }) => responseEnd <= until && parts.some((part) => name.includes(part)))
        .sort((a, b) => a.startTime - b.startTime);
      const rows = calls.map(() => 1);
      calls.forEach(({ startTime }, later) => {
        for (let before = 0; before < later; before += 1) {
          if (calls[before].responseEnd <= startTime) rows[later] = Math.max(rows[later], rows[before] + 1);
        }
      });
      return Math.max(...rows);
    },
    { parts: CALLS, until: milliseconds },
  );

/** Taps an element and returns the milliseconds until another one appears. */
const press = (page, pressed, shown) =>
  page.evaluate(
    ([from, to]) =>
      new Promise((resolve) => {
        const began = performance.now();
        new MutationObserver((_, observer) => {
          if (!document.querySelector(to)) return;
          observer.disconnect();
          resolve(Math.round(performance.now() - began));
        }).observe(document, { subtree: true, childList: true });
        document.querySelector(from).click();
      }),
    [pressed, shown],
  );

const CARD = '[data-testid^="productCard-"]';
const PRODUCT_PAGE = '[data-testid="favorites"]';

async function leaveProduct(page) {
  await page.goBack();
  await page.waitForSelector(PRODUCT_PAGE, { state: 'detached' });
  await page.waitForTimeout(1000);
}

/** Opens a product for the second time, when its data and the code of its screen are cached. */
async function openProductAgain(page) {
  await press(page, CARD, PRODUCT_PAGE);
  await page.waitForTimeout(2500);
  await leaveProduct(page);
  return press(page, CARD, PRODUCT_PAGE);
}

/** Runs without CPU throttling, because it measures delays that don't depend on the device. */
async function openTab({ page, client }) {
  await leaveProduct(page);
  await client.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return press(page, '[data-testid="Account"]', '[data-testid="Referral"]');
}

const LIST = Array.from({ length: 500 }, (_, place) => `bench-${place}`);

/** Fills the favourites with more products than the local shop has, so they are repeated. */
async function withLongList(context) {
  await context.addInitScript((ids) => localStorage.setItem('favorites', JSON.stringify(ids)), LIST);
  await context.route(`**/products?*prods=${LIST[0]}*`, async (route) => {
    const everything = route
      .request()
      .url()
      .replace(/prods=[^&]*&/, 'size=200&');
    const { data } = await (await route.fetch({ url: everything })).json();
    const json = { data: LIST.map((id, place) => ({ ...data[place % data.length], entity_id: id, child_products: [] })) };
    await route.fulfill({ json });
  });
}

/**
 * Scrolls through the list three times. Returns the milliseconds of the longest task after the first time, and the megabytes
 * by which the memory has grown since then.
 */
async function scroll({ page, context }) {
  const client = await context.newCDPSession(page);
  const memory = async () => {
    await client.send('HeapProfiler.collectGarbage');
    return (await client.send('Runtime.getHeapUsage')).usedSize / 1e6;
  };
  const pass = (speed) =>
    page.evaluate(async (step) => {
      let list = document.querySelector('[data-testid^="productCard-"]');
      while (list.scrollHeight <= list.clientHeight || getComputedStyle(list).overflowY === 'visible') list = list.parentElement;
      let longest = 0;
      const observer = new PerformanceObserver((tasks) => {
        for (const { duration } of tasks.getEntries()) longest = Math.max(longest, Math.round(duration));
      });
      observer.observe({ entryTypes: ['longtask'] });
      for (let at = -1; at !== list.scrollTop; await new Promise(requestAnimationFrame)) {
        at = list.scrollTop;
        list.scrollTop += step;
      }
      observer.disconnect();
      return longest;
    }, speed);
  await page.waitForTimeout(1500);
  await pass(100);
  const before = await memory();
  const longest = Math.max(await pass(-100), await pass(100));
  return { longest, growth: Math.round(((await memory()) - before) * 10) / 10 };
}

const FAR = `first product with ${LATENCY_MS} ms on every call`;
const TAB = 'press on a tab to its page, opened first, processor not slowed';
const figures = {
  'empty screen': [],
  'first product on the home page': [],
  [FAR]: [],
  'press on "Add" to the quantity': [],
  'press on a card to its page, opened before': [],
  [TAB]: [],
};
let callsInRow = 0;
for (let run = 0; run < RUNS; run += 1) {
  const blank = await launch(empty.address, 'empty');
  figures['empty screen'].push(blank.milliseconds);
  await blank.context.close();
  const app = await launch(shop.address, 'addToCart');
  figures['first product on the home page'].push(app.milliseconds);
  // After this delay, the app has finished prefetching.
  await app.page.waitForTimeout(4000);
  figures['press on "Add" to the quantity'].push(await press(app.page, '[data-testid="addToCart"]', `${CARD} [data-testid="increment"]`));
  await app.page.waitForTimeout(1000);
  figures['press on a card to its page, opened before'].push(await openProductAgain(app.page));
  figures[TAB].push(await openTab(app));
  await app.context.close();
  const far = await launch(shop.address, 'addToCart', withDistance);
  figures[FAR].push(far.milliseconds);
  callsInRow = await countCallsInRow(far);
  await far.context.close();
}
const list = await launch(`${shop.address}mobile/app/favorites`, `productCard-${LIST[0]}`, withLongList);
const { longest, growth } = await scroll(list);
await list.context.close();

console.log(`Medians of ${RUNS} runs, processor slowed ${SLOW_DOWN} times:`);
for (const [name, values] of Object.entries(figures)) console.log(`${String(median(values)).padStart(6)} ms  ${name}`);
console.log(`${String(callsInRow).padStart(6)}     calls in a row until then`);
console.log(`${String(longest).padStart(6)} ms  longest task while scrolling ${LIST.length} products (0: none over 50 ms)`);
console.log(`${String(growth).padStart(6)} MB  more memory after scrolling back and forth`);

await browser.close();
shop.child.kill();
empty.server.close();
