/**
 * Runs journeys: user flows through the built app in a real browser, each in its own session. An uncaught error, a logged
 * error or a failed request fails the journey, unless it expects that error. A screenshot and the log of a failed journey
 * are saved in `journeys/failures/`.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { after, before, test } from 'node:test';
import { fileURLToPath } from 'node:url';
import { chromium, type Browser, type BrowserContextOptions, type Page } from 'playwright-core';

import { findBrowser, startShop } from '../scripts/lib/project.mjs';

const FAILURES = fileURLToPath(new URL('./failures/', import.meta.url));
export const PHONE = { width: 390, height: 844 };
/** Time limit for each action of a test. It is long, because the machine may be busy. */
const PATIENCE_MS = 60_000;

export interface Fault {
  path: string;
  kind: 'error' | 'status' | 'slow' | 'lost-request' | 'lost-response' | 'invalid-response';
  times?: number;
  message?: string;
  status?: number;
  ms?: number;
}

export interface LoggedEvent {
  sink: string;
  name: string;
  payload?: unknown;
}

export interface Journey {
  page: Page;
  /** Opens a URL of the app, "/" by default. */
  open(path?: string): Promise<void>;
  /** Sends a request to the local shop, the mock server, in the session of this journey. */
  shop(method: 'GET' | 'POST', path: string, body?: unknown): Promise<unknown>;
  setFlags(flags: Record<string, unknown>): Promise<void>;
  signIn(mobile: string): Promise<void>;
  fault(fault: Fault): Promise<void>;
  /** Returns the latest analytics events. The web build logs them instead of sending them to the native SDKs. */
  events(): Promise<LoggedEvent[]>;
  /** Declares errors that this journey causes on purpose, so that these errors don't fail the journey. */
  expectErrors(pattern: RegExp): void;
}

let origin = '';
let stopShop: (() => void) | undefined;
let browser: Browser | undefined;

before(async () => {
  ({ origin, stop: stopShop } = await startShop());
  browser = await chromium.launch({
    executablePath: findBrowser(),
    args: ['--disable-background-networking', '--disable-quic', '--no-first-run'],
  });
});

after(async () => {
  await browser?.close();
  stopShop?.();
});

export function journey(name: string, walk: (journey: Journey) => Promise<void>, options: BrowserContextOptions = {}): void {
  test(name, async () => {
    if (!browser) throw new Error('The browser did not start');
    const context = await browser.newContext({ viewport: PHONE, hasTouch: true, baseURL: origin, ...options });
    context.setDefaultTimeout(PATIENCE_MS);
    const page = await context.newPage();

    const log: string[] = [];
    const errors: string[] = [];
    const expected: RegExp[] = [];
    const note = (error: string) => {
      log.push(error);
      errors.push(error);
    };
    page.on('console', (message) =>
      message.type() === 'error' ? note(`console: ${message.text()}`) : log.push(`${message.type()}: ${message.text()}`),
    );
    page.on('pageerror', (error) => note(`uncaught: ${error.stack ?? error.message}`));
    page.on('requestfailed', (request) => {
      // The browser itself cancels pending requests when it leaves a page.
      if (request.failure()?.errorText !== 'net::ERR_ABORTED') note(`lost: ${request.method()} ${request.url()}`);
    });
    page.on('response', (response) => {
      if (response.status() >= 400) note(`${response.status()}: ${response.request().method()} ${response.url()}`);
    });

    const shop: Journey['shop'] = async (method, path, body) => {
      const response = await context.request.fetch(path, { method, ...(body === undefined ? {} : { data: body }) });
      if (!response.ok()) throw new Error(`${method} ${path}: ${response.status()} ${await response.text()}`);
      return response.json();
    };

    try {
      await walk({
        page,
        shop,
        open: async (path = '/') => void (await page.goto(path, { waitUntil: 'commit' })),
        setFlags: async (flags) => void (await shop('POST', '/shop/flags', flags)),
        signIn: async (mobile) => void (await shop('POST', '/shop/sign-in', { mobile })),
        fault: async (fault) => void (await shop('POST', '/shop/faults', fault)),
        events: () => page.evaluate(() => (window as { __KELVARO_EVENTS__?: LoggedEvent[] }).__KELVARO_EVENTS__ ?? []),
        expectErrors: (pattern) => void expected.push(pattern),
      });
      const surprises = errors.filter((error) => !expected.some((pattern) => pattern.test(error)));
      if (surprises.length) throw new Error(`The app reported errors:\n${surprises.join('\n')}`);
    } catch (error) {
      mkdirSync(FAILURES, { recursive: true });
      const file = join(FAILURES, name.replace(/\W+/g, '-'));
      await page.screenshot({ path: `${file}.png` }).catch(() => undefined);
      writeFileSync(`${file}.log`, `${String(error)}\n\n${log.join('\n')}\n`);
      throw error;
    } finally {
      await context.close();
    }
  });
}
