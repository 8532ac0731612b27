import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Locator, Page } from 'playwright-core';

import { returning } from '../../journeys/returning';
import { FAULTS, isCall } from './faults';
import { ROADS, seen, wayIn, type Road, type Step } from './roads';
import { writeOtherwise } from './writings';

/** How long the call keeps going wrong after its first use. */
const DISTURBANCE_MS = 8_000;
const NEXT_TRY_MS = 5_000;

export const HOLDS = 'holds';

/** The value of `call` in a walk without faults, in which all responses are rewritten. */
export const EVERY_CALL = 'every call';

export interface Walk {
  road: string;
  call: string;
  /** The name of the fault, or the formats of the responses. */
  fault: string;
}

const shows = (locator: Locator) => locator.isVisible().catch(() => false);

/** Returns the path of an API call, with IDs replaced by "*". */
const callOf = (url: string) => new URL(url).pathname.replace(/\/(\d+|[\w-]*\d{3,}[\w-]*)(?=\/|$)/g, '/*');

async function retype(field: Locator, words: string) {
  await field.fill('', { timeout: 2_000 });
  await wait(600);
  await field.pressSequentially(words, { delay: 20 });
}

async function take(page: Page, step: Step, deadline: number): Promise<boolean> {
  const tried = new Map<number, { since: number; times: number }>();
  // From lowest to highest priority: a retry is the last resort, a popup covers everything else.
  const ways: NonNullable<Step['tries']> = [
    [() => seen(page.getByTestId(/^retry(Button)?$/))],
    ...(step.tries ?? []),
    [() => seen(page.getByText(/^(close|ok)$/i))],
  ];
  while (Date.now() < deadline) {
    if (await shows(step.goal(page))) return true;
    for (const [at, [see, fill]] of [...ways.entries()].reverse()) {
      const way = see(page);
      const { since, times } = tried.get(at) ?? { since: 0, times: 0 };
      // Wait longer after each attempt. On a slow connection, starting again too early would never let a request finish.
      if (Date.now() - since < NEXT_TRY_MS * times || !(await shows(way))) continue;
      tried.set(at, { since: Date.now(), times: times + 1 });
      await (fill === undefined ? way.click({ timeout: 2_000 }) : retype(way, typeof fill === 'string' ? fill : await fill(page))).catch(
        () => undefined,
      );
      break;
    }
    await wait(250);
  }
  return false;
}

export interface Surroundings {
  browser: Browser;
  origin: string;
  /** How long a customer tries to reach the end of a road. A busy machine needs more time. */
  patienceMs: number;
  /** A folder for screenshots of roads that got stuck. */
  pictures?: string;
}

/** Prepares the session and the device for a road. */
async function prepare(page: Page, road: Road): Promise<void> {
  const { request } = page.context();
  // Create the session first: the flags and the customer belong to it.
  await request.get('/shop/log');
  if (road.flags) await request.post('/shop/flags', { data: road.flags });
  if (road.customer) await request.post('/shop/sign-in', { data: { mobile: road.customer } });
  for (const minutesAgo of road.ordersAgo ?? []) await request.post('/shop/orders', { data: { minutesAgo } });
  if (road.country) await returning(page, { country: road.country, place: road.place, hasPin: road.hasPin });
}

const open = (page: Page, path = '/') => page.goto(path, { waitUntil: 'commit' });

/**
 * Runs a road. Returns `HOLDS`, or where it got stuck. `onceThere` is called before the next
 * launch, which must find everything in place.
 */
export async function follow(page: Page, road: Road, patienceMs: number, onceThere = () => {}): Promise<string> {
  await prepare(page, road);
  await open(page, road.path);
  const deadline = Date.now() + patienceMs;
  for (const [at, step] of road.steps.entries()) if (!(await take(page, step, deadline))) return `stuck at step ${at + 1}`;
  // Wait for the response to the last tap, and for the data that is stored after it.
  await wait(1_500);
  onceThere();
  await open(page, road.path);
  const goal = road.kept ?? road.steps.at(-1)?.goal ?? wayIn;
  return (await take(page, { goal }, Date.now() + patienceMs / 2)) ? HOLDS : 'lost at the next launch';
}

/** Runs a road while one API call goes wrong. Adds the API calls that it sends to `calls`. */
export async function walkRoad(
  { browser, origin, patienceMs, pictures }: Surroundings,
  { road: name, call, fault }: Walk,
  calls?: Set<string>,
): Promise<string> {
  const road = ROADS[name];
  if (!road) throw new Error(`There is no road "${name}"`);
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    baseURL: origin,
    serviceWorkers: 'block',
    ...road.context,
  });
  try {
    const page = await context.newPage();
    const crashes: string[] = [];
    page.on('pageerror', (error) => crashes.push(error.message));
    let since = 0;
    let isSound = false;
    const endFault = () => {
      isSound = true;
    };
    await page.route(
      (url) => url.origin === origin,
      async (route) => {
        const request = route.request();
        if (isCall(request)) calls?.add(callOf(request.url()));
        if (!isCall(request) || callOf(request.url()) !== call) return route.continue();
        since ||= Date.now();
        if (isSound || Date.now() - since > DISTURBANCE_MS) return route.continue();
        return FAULTS[fault]?.(route).catch(() => undefined);
      },
    );

    if (call === EVERY_CALL) await writeOtherwise(page, fault);

    const result = await follow(page, road, patienceMs, endFault);
    if (result === HOLDS) return result;
    if (pictures) {
      mkdirSync(pictures, { recursive: true });
      await page.screenshot({ path: join(pictures, `${[name, call, fault].join(' ').replace(/\W+/g, '-')}.png`) });
    }
    const ended = `${result}${crashes.length ? `: ${crashes[0]}` : ''}`;
    if (isSound) return ended;
    endFault();
    await open(page);
    const isBack = await take(page, { goal: wayIn }, Date.now() + patienceMs / 3);
    return `${ended}, ${isBack ? 'until the next launch' : 'for good'}`;
  } finally {
    await context.close();
  }
}
