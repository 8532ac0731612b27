/** Measures how fast the browser app is, mostly with a slow CPU. The figures are only printed: no test depends on them. */
import { spawn } from 'node:child_process';
import { mkdirSync, symlinkSync, writeFileSync, existsSync, readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { join } from 'node:path';

import { ROOT, buildBrowserApp, findBrowser, installPackages, runTool } from './lib/project.mjs';

const RUNS = 11;
const CPU_SLOWDOWN = 4;
const LOCATION = JSON.stringify({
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
/**
 * Photo that replaces the banners while this script measures. The banners of the mock server are SVG drawings, which render
 * more slowly.
 */
const PHOTO = join(ROOT, 'local-shop/pictures/products/salmon-fillet.webp');
const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/**
 * Builds an app that renders a single word with the same framework, for comparison. An existing build is never updated: delete
 * `.cache/empty-app` after an update of the framework.
 */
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
  // While DevTools is connected, V8 parses some functions a second time to find source positions. Customers don't
  // have that cost, and this flag avoids it.
  args: ['--js-flags=--no-enable-lazy-source-positions'],
});

/** Replaces the banners with a photo. The pattern matches only banners, because interception delays a request. */
async function showPhotos(client) {
  const body = readFileSync(PHOTO).toString('base64');
  const responseHeaders = [{ name: 'content-type', value: 'image/webp' }];
  client.on('Fetch.requestPaused', ({ requestId }) =>
    client.send('Fetch.fulfillRequest', { requestId, responseCode: 200, responseHeaders, body }).catch(() => {}),
  );
  await client.send('Fetch.enable', { patterns: [{ urlPattern: '*/pictures/banners/*.svg' }] });
}

/** Opens a URL in a new browser context with a throttled CPU, and measures the milliseconds until the element with the test ID appears. */
async function launch(address, testId, prepare = async () => {}) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true });
  await context.addInitScript(
    ({ location, pin, selector }) => {
      localStorage.setItem('selected_address', pin);
      localStorage.setItem('app_info', location);
      localStorage.setItem('location_info', location);
      // Measures inside the page. A check from outside would wait for all pending tasks of the page.
      window.__shown = new Promise((resolve) => {
        new MutationObserver((_, observer) => {
          if (!document.querySelector(selector)) return;
          observer.disconnect();
          // Runs right after the frame that shows the element. With the default priority, other tasks
          // could run first, and the result would be too high.
          const report = () => resolve(Math.round(performance.now()));
          requestAnimationFrame(() => scheduler.postTask(report, { priority: 'user-blocking' }));
        }).observe(document, { subtree: true, childList: true });
      });
    },
    { location: LOCATION, pin: PIN, selector: `[data-testid="${testId}"]` },
  );
  await prepare(context);
  const page = await context.newPage();
  const client = await context.newCDPSession(page);
  await client.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
  await showPhotos(client);
  await page.goto(address, { waitUntil: 'commit' });
  return { page, context, client, milliseconds: await page.evaluate(() => window.__shown) };
}

const LATENCY_MS = 150;
/** URL parts of the API requests at launch, except analytics events. */
const API_PATHS = ['/remote-config', '/xmlconnect/', '/api/'];

/** Adds latency to the API requests, as if the server were far away. */
async function addLatency(context) {
  // The first request creates the session that gets the latency.
  await context.request.get(shop.address);
  for (const path of API_PATHS) {
    await context.request.post(`${shop.address}shop/faults`, { data: { path, kind: 'slow', ms: LATENCY_MS, times: 1000 } });
  }
}

/**
 * Returns the length of the longest chain of API requests before the first product, in which each
 * request started after the one before it had ended.
 */
const countSequentialRequests = ({ page, milliseconds }) =>
  page.evaluate(
    ({ parts, until }) => {
      const requests = performance
        .getEntriesByType('resource')
        .filter(({ name, responseEnd }) => responseEnd <= until && parts.some((part) => name.includes(part)))
        .sort((a, b) => a.startTime - b.startTime);
      const chainLengths = requests.map(() => 1);
      requests.forEach(({ startTime }, later) => {
        for (let before = 0; before < later; before += 1) {
          if (requests[before].responseEnd <= startTime) chainLengths[later] = Math.max(chainLengths[later], chainLengths[before] + 1);
        }
      });
      return Math.max(...chainLengths);
    },
    { parts: API_PATHS, until: milliseconds },
  );

/** Taps an element and returns the milliseconds until another one appears. */
const tap = (page, tapped, shown) =>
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
    [tapped, shown],
  );

const CARD = '[data-testid^="productCard-"]';
const PRODUCT_SCREEN = '[data-testid="favorites"]';

async function leaveProduct(page) {
  await page.goBack();
  await page.waitForSelector(PRODUCT_SCREEN, { state: 'detached' });
  await page.waitForTimeout(1000);
}

/** Opens a product twice. Returns the milliseconds of the second time, when its data and the code of its screen are cached. */
async function openProductAgain(page) {
  await tap(page, CARD, PRODUCT_SCREEN);
  await page.waitForTimeout(2500);
  await leaveProduct(page);
  return tap(page, CARD, PRODUCT_SCREEN);
}

/**
 * Leaves the product screen, then measures how long a tab takes to open. Turns off CPU throttling, to show the delay that remains
 * on a fast device.
 */
async function openTab({ page, client }) {
  await leaveProduct(page);
  await client.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return tap(page, '[data-testid="Account"]', '[data-testid="Referral"]');
}

const LIST = Array.from({ length: 500 }, (_, index) => `bench-${index}`);

/** Fills the favourites with 500 products. The mock server has fewer, so its products are repeated. */
async function addLongList(context) {
  await context.addInitScript((ids) => localStorage.setItem('favorites', JSON.stringify(ids)), LIST);
  await context.route(`**/products?*prods=${LIST[0]}*`, async (route) => {
    const everything = route
      .request()
      .url()
      .replace(/prods=[^&]*&/, 'size=200&');
    const { data } = await (await route.fetch({ url: everything })).json();
    const json = { data: LIST.map((id, index) => ({ ...data[index % data.length], entity_id: id, child_products: [] })) };
    await route.fulfill({ json });
  });
}

/**
 * Scrolls to the end of the list, back to the start and to the end again. Returns the longest task in milliseconds and the growth
 * of the memory in megabytes, both measured after the first pass.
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

const FAR = `first product on the home screen, with ${LATENCY_MS} ms of latency on each API request`;
const TAB = 'tap on a tab until its screen appears, for the first time and without CPU throttling';
const figures = {
  'empty screen': [],
  'first product on the home screen': [],
  [FAR]: [],
  'tap on "Add" until the quantity appears': [],
  'tap on a product card until its screen appears, for the second time': [],
  [TAB]: [],
};
let sequentialRequests = 0;
for (let run = 0; run < RUNS; run += 1) {
  const blank = await launch(empty.address, 'empty');
  figures['empty screen'].push(blank.milliseconds);
  await blank.context.close();
  const app = await launch(shop.address, 'addToCart');
  figures['first product on the home screen'].push(app.milliseconds);
  // After this delay, the app has finished prefetching.
  await app.page.waitForTimeout(4000);
  figures['tap on "Add" until the quantity appears'].push(
    await tap(app.page, '[data-testid="addToCart"]', `${CARD} [data-testid="increment"]`),
  );
  await app.page.waitForTimeout(1000);
  figures['tap on a product card until its screen appears, for the second time'].push(await openProductAgain(app.page));
  figures[TAB].push(await openTab(app));
  await app.context.close();
  const far = await launch(shop.address, 'addToCart', addLatency);
  figures[FAR].push(far.milliseconds);
  sequentialRequests = await countSequentialRequests(far);
  await far.context.close();
}
const list = await launch(`${shop.address}mobile/app/favorites`, `productCard-${LIST[0]}`, addLongList);
const { longest, growth } = await scroll(list);
await list.context.close();

console.log(`Medians of ${RUNS} runs, with the CPU slowed down ${CPU_SLOWDOWN} times:`);
for (const [name, values] of Object.entries(figures)) console.log(`${String(median(values)).padStart(6)} ms  ${name}`);
console.log(`${String(sequentialRequests).padStart(6)}     sequential API requests before the first product`);
console.log(`${String(longest).padStart(6)} ms  longest task while scrolling ${LIST.length} products (0: none over 50 ms)`);
console.log(`${String(growth).padStart(6)} MB  growth of the memory after scrolling back and forth`);

await browser.close();
shop.child.kill();
empty.server.close();
