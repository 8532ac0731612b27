import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Locator, Page } from 'playwright-core';

import { returning } from '../../journeys/returning';
import { FAULTS, isCall } from './faults';
import { USER_FLOWS, seen, startingPoint, type UserFlow, type Step } from './user-flows';
import { rewriteResponses } from './response-formats';

/** Milliseconds for which an API call keeps failing after it was first sent. */
const DISTURBANCE_MS = 8_000;
const NEXT_TRY_MS = 5_000;

export const COMPLETED = 'holds';

/** The value of `call` in a run without faults, in which all responses are rewritten. */
export const EVERY_CALL = 'every call';

export interface FaultRun {
  flow: string;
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

async function completeStep(page: Page, step: Step, deadline: number): Promise<boolean> {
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

export interface RunOptions {
  browser: Browser;
  origin: string;
  /** How long a customer tries to reach the end of a user flow. A busy machine needs more time. */
  patienceMs: number;
  /** A folder for screenshots of user flows that got stuck. */
  pictures?: string;
}

/** Prepares the session and the device for a user flow. */
async function prepare(page: Page, flow: UserFlow): Promise<void> {
  const { request } = page.context();
  // Create the session first: the flags and the customer belong to it.
  await request.get('/shop/log');
  if (flow.flags) await request.post('/shop/flags', { data: flow.flags });
  if (flow.customer) await request.post('/shop/sign-in', { data: { mobile: flow.customer } });
  for (const minutesAgo of flow.ordersAgo ?? []) await request.post('/shop/orders', { data: { minutesAgo } });
  if (flow.country) await returning(page, { country: flow.country, place: flow.place, hasPin: flow.hasPin });
}

const open = (page: Page, path = '/') => page.goto(path, { waitUntil: 'commit' });

/**
 * Runs a user flow. Returns `COMPLETED`, or where it got stuck. `onGoalReached` is called before the next
 * launch, which must find everything in place.
 */
export async function runUserFlow(page: Page, flow: UserFlow, patienceMs: number, onGoalReached = () => {}): Promise<string> {
  await prepare(page, flow);
  await open(page, flow.path);
  const deadline = Date.now() + patienceMs;
  for (const [at, step] of flow.steps.entries()) if (!(await completeStep(page, step, deadline))) return `stuck at step ${at + 1}`;
  // Wait for the response to the last tap, and for the data that is stored after it.
  await wait(1_500);
  onGoalReached();
  await open(page, flow.path);
  const goal = flow.kept ?? flow.steps.at(-1)?.goal ?? startingPoint;
  return (await completeStep(page, { goal }, Date.now() + patienceMs / 2)) ? COMPLETED : 'lost at the next launch';
}

/** Runs a user flow while one API call goes wrong. Adds the API calls that it sends to `calls`. */
export async function runWithFault(
  { browser, origin, patienceMs, pictures }: RunOptions,
  { flow: name, call, fault }: FaultRun,
  calls?: Set<string>,
): Promise<string> {
  const flow = USER_FLOWS[name];
  if (!flow) throw new Error(`There is no user flow "${name}"`);
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    baseURL: origin,
    serviceWorkers: 'block',
    ...flow.context,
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

    if (call === EVERY_CALL) await rewriteResponses(page, fault);

    const result = await runUserFlow(page, flow, patienceMs, endFault);
    if (result === COMPLETED) return result;
    if (pictures) {
      mkdirSync(pictures, { recursive: true });
      await page.screenshot({ path: join(pictures, `${[name, call, fault].join(' ').replace(/\W+/g, '-')}.png`) });
    }
    const ended = `${result}${crashes.length ? `: ${crashes[0]}` : ''}`;
    if (isSound) return ended;
    endFault();
    await open(page);
    const isBack = await completeStep(page, { goal: startingPoint }, Date.now() + patienceMs / 3);
    return `${ended}, ${isBack ? 'until the next launch' : 'for good'}`;
  } finally {
    await context.close();
  }
}
