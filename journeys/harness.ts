/**
 * Runs end-to-end tests: user flows through the built app in a real browser, each in its own session. An uncaught error, a logged
 * error or a failed request fails the test, unless it expects that error. The log of a failed test and a screenshot of each
 * window are saved in `journeys/failures/`.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { after, before, test } from 'node:test';
import { fileURLToPath } from 'node:url';
import { chromium, type Browser, type BrowserContextOptions, type Page } from 'playwright-core';

import type { ledgerOf } from '../local-shop/ledger';
import type { Fault, Session } from '../local-shop/session';
import { findBrowser, startShop } from '../scripts/lib/project.mjs';

const FAILURES_FOLDER = fileURLToPath(new URL('./failures/', import.meta.url));
export const PHONE = { width: 390, height: 844 };
/** Time limit for each action of a test. It is long, because the machine may be busy. */
const ACTION_TIMEOUT_MS = 60_000;

export interface LoggedEvent {
  sink: string;
  name: string;
  payload?: unknown;
}

/** The app in the browser, with functions that control the mock server. */
export interface TestApp {
  page: Page;
  /** Opens a URL of the app, "/" by default. */
  open(path?: string): Promise<void>;
  /** Signs a customer in on the mock server, without the sign-in screens. */
  signIn(mobile: string): Promise<void>;
  /** Sets Remote Config flags. */
  setFlags(flags: Record<string, unknown>): Promise<void>;
  /** Makes the next `times` requests (by default one) whose URL path contains `path` fail, or delays them. */
  addFault(fault: Omit<Fault, 'times'> & { times?: number }): Promise<void>;
  /** Sends a request of the mock server's control page, for example to change a setting or to create an order. */
  control(path: `/shop/${string}`, settings?: object): Promise<void>;
  /** Returns the OTP that the mock server has sent for the current sign-in. */
  readOtp(): Promise<string>;
  /** Returns the product IDs and quantities of the cart on the mock server. */
  readCart(): Promise<[productId: string, quantity: number][]>;
  /** Returns the orders and payments on the mock server. */
  readLedger(): Promise<ReturnType<typeof ledgerOf>>;
  /** Returns the events for the native SDKs since the last page load. The web build logs them instead of sending them. */
  readEvents(): Promise<LoggedEvent[]>;
  /** Declares errors that this test causes on purpose, so that these errors don't fail the test. */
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

export function journey(name: string, run: (app: TestApp) => Promise<void>, options: BrowserContextOptions = {}): void {
  test(name, async () => {
    if (!browser) throw new Error('The browser did not start');
    const context = await browser.newContext({ viewport: PHONE, hasTouch: true, baseURL: origin, ...options });
    context.setDefaultTimeout(ACTION_TIMEOUT_MS);

    const log: string[] = [];
    const errors: string[] = [];
    const expectedErrors: RegExp[] = [];
    const windows: Page[] = [];
    context.on('page', (window) => {
      const number = windows.push(window);
      const addToLog = (line: string) => log.push(`window ${number}: ${line}`);
      const addError = (error: string) => {
        addToLog(error);
        errors.push(error);
      };
      window.on('console', (message) =>
        message.type() === 'error' ? addError(`console: ${message.text()}`) : addToLog(`${message.type()}: ${message.text()}`),
      );
      window.on('pageerror', (error) => addError(`uncaught: ${error.stack ?? error.message}`));
      window.on('requestfailed', (request) => {
        // The browser itself cancels pending requests when it leaves a page.
        if (request.failure()?.errorText !== 'net::ERR_ABORTED') addError(`lost: ${request.method()} ${request.url()}`);
      });
      window.on('response', (response) => {
        if (response.status() >= 400) addError(`${response.status()}: ${response.request().method()} ${response.url()}`);
      });
    });
    const page = await context.newPage();

    const callServer = async (method: 'GET' | 'POST', path: string, data?: object): Promise<unknown> => {
      const response = await context.request.fetch(path, { method, data });
      if (!response.ok()) throw new Error(`${method} ${path}: ${response.status()} ${await response.text()}`);
      return response.json();
    };
    const control: TestApp['control'] = async (path, settings = {}) => void (await callServer('POST', path, settings));
    const readSession = async () => (await callServer('GET', '/shop/log')) as Pick<Session, 'cart'> & { code: { text: string } };

    try {
      await run({
        page,
        open: async (path = '/') => void (await page.goto(path, { waitUntil: 'commit' })),
        signIn: (mobile) => control('/shop/sign-in', { mobile }),
        setFlags: (flags) => control('/shop/flags', flags),
        addFault: (fault) => control('/shop/faults', fault),
        control,
        readOtp: async () => (await readSession()).code.text,
        readCart: async () => (await readSession()).cart.map(({ productId, qty }) => [productId, qty]),
        readLedger: async () => (await callServer('GET', '/shop/ledger')) as ReturnType<typeof ledgerOf>,
        readEvents: () => page.evaluate(() => (window as { __KELVARO_EVENTS__?: LoggedEvent[] }).__KELVARO_EVENTS__ ?? []),
        expectErrors: (pattern) => void expectedErrors.push(pattern),
      });
      const unexpectedErrors = errors.filter((error) => !expectedErrors.some((pattern) => pattern.test(error)));
      if (unexpectedErrors.length) throw new Error(`The app reported errors:\n${unexpectedErrors.join('\n')}`);
    } catch (error) {
      mkdirSync(FAILURES_FOLDER, { recursive: true });
      const file = join(FAILURES_FOLDER, name.replace(/\W+/g, '-'));
      await Promise.all(windows.map((window, index) => window.screenshot({ path: `${file}-${index + 1}.png` }).catch(() => undefined)));
      writeFileSync(`${file}.log`, `${String(error)}\n\n${log.join('\n')}\n`);
      throw error;
    } finally {
      await context.close();
    }
  });
}
