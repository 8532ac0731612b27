import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Locator, Page } from 'playwright-core';

import { returning } from '../../journeys/returning';
import { FAULTS, isCall } from './faults';
import { ROADS, seen, wayIn, type Road, type Step } from './roads';
import { writeOtherwise } from './writings';

/** How long the call misbehaves, from when it is first asked. */
const DISTURBANCE_MS = 8_000;
const NEXT_TRY_MS = 5_000;

export const HOLDS = 'holds';

/** Stands for the calls of a walk that no fault disturbs: all answers are written otherwise. */
export const EVERY_CALL = 'every call';

export interface Walk {
  road: string;
  call: string;
  /** Or how answers are written. */
  fault: string;
}

const shows = (locator: Locator) => locator.isVisible().catch(() => false);

/** Server calls by their own names. */
const callOf = (url: string) => new URL(url).pathname.replace(/\/(\d+|[\w-]*\d{3,}[\w-]*)(?=\/|$)/g, '/*');

async function retype(field: Locator, words: string) {
  await field.fill('', { timeout: 2_000 });
  await wait(600);
  await field.pressSequentially(words, { delay: 20 });
}

async function take(page: Page, step: Step, deadline: number): Promise<boolean> {
  const tried = new Map<number, { since: number; times: number }>();
  // A popup lies over everything else, a retry is for when nothing else can be done.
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
      // Where all takes long, whoever begins anew again and again never gets an answer.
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
  /** How long a shopper tries to get to the end of a road; a busy machine needs more. */
  patienceMs: number;
  /** A folder for pictures of where a road ended. */
  pictures?: string;
}

/** Makes the phone that of who walks the road. */
async function prepare(page: Page, road: Road): Promise<void> {
  const { request } = page.context();
  // The session must be there before its flags and its customer.
  await request.get('/shop/log');
  if (road.flags) await request.post('/shop/flags', { data: road.flags });
  if (road.customer) await request.post('/shop/sign-in', { data: { mobile: road.customer } });
  for (const minutesAgo of road.ordersAgo ?? []) await request.post('/shop/orders', { data: { minutesAgo } });
  if (road.country) await returning(page, { country: road.country, place: road.place, hasPin: road.hasPin });
}

const open = (page: Page, path = '/') => page.goto(path, { waitUntil: 'commit' });

/** Says `HOLDS`, or how it ended. `onceThere` is called before the next launch, which must find everything in place. */
export async function follow(page: Page, road: Road, patienceMs: number, onceThere = () => {}): Promise<string> {
  await prepare(page, road);
  await open(page, road.path);
  const deadline = Date.now() + patienceMs;
  for (const [at, step] of road.steps.entries()) if (!(await take(page, step, deadline))) return `stuck at step ${at + 1}`;
  // The answer of the last press, and what is written down after it.
  await wait(1_500);
  onceThere();
  await open(page, road.path);
  const goal = road.kept ?? road.steps.at(-1)?.goal ?? wayIn;
  return (await take(page, { goal }, Date.now() + patienceMs / 2)) ? HOLDS : 'lost at the next launch';
}

/** Walks a road while one call misbehaves. `calls` gathers what was asked. */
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
