import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import type { Browser, Locator, Page } from 'playwright-core';

import { firstVisible } from '../../journeys/elements';
import { setUpReturningCustomer } from '../../journeys/returning-customer';
import { FAULTS, isApiCall } from './faults';
import { rewriteResponses } from './response-formats';
import { USER_FLOWS, startingPoint, type UserFlow, type Step } from './user-flows';

/** Milliseconds for which an API call keeps failing after it was first sent. */
const FAULT_MS = 8_000;
/** Wait this long before the second attempt of an action, twice as long before the third, and so on. */
const RETRY_DELAY_MS = 5_000;

export const COMPLETED = 'completed';

/** The value of `call` in a run that changes the format of the responses instead of causing a fault. */
export const EVERY_CALL = 'every call';

export interface FaultRun {
  flow: string;
  call: string;
  /** The name of the fault, or the response formats with "+" between them. */
  fault: string;
}

const isVisible = (locator: Locator) => locator.isVisible().catch(() => false);

/** Returns the path of an API call, with IDs replaced by "*". */
const getCallName = (url: string) => new URL(url).pathname.replace(/\/(\d+|[\w-]*\d{3,}[\w-]*)(?=\/|$)/g, '/*');

/** Empties the field, waits until the app has reacted, and types the text key by key. */
async function retype(field: Locator, text: string) {
  await field.fill('', { timeout: 2_000 });
  await wait(600);
  await field.pressSequentially(text, { delay: 20 });
}

/** Tries the actions of a step until its goal is visible. Returns false if that takes too long. */
async function completeStep(page: Page, step: Step, deadline: number): Promise<boolean> {
  const attempts = new Map<number, { lastAt: number; count: number }>();
  // From lowest to highest priority: a retry is the last resort, a popup covers everything else.
  const actions: NonNullable<Step['actions']> = [
    [() => firstVisible(page.getByTestId(/^retry(Button)?$/))],
    ...(step.actions ?? []),
    [() => firstVisible(page.getByText(/^(close|ok)$/i))],
  ];
  while (Date.now() < deadline) {
    if (await isVisible(step.goal(page))) return true;
    for (const [index, [find, fill]] of [...actions.entries()].reverse()) {
      const element = find(page);
      const { lastAt, count } = attempts.get(index) ?? { lastAt: 0, count: 0 };
      // Wait longer after each attempt. On a slow connection, starting again too early would never let a request finish.
      if (Date.now() - lastAt < RETRY_DELAY_MS * count || !(await isVisible(element))) continue;
      attempts.set(index, { lastAt: Date.now(), count: count + 1 });
      const act = async () =>
        fill === undefined ? element.click({ timeout: 2_000 }) : retype(element, typeof fill === 'string' ? fill : await fill(page));
      // The element may have disappeared in the meantime.
      await act().catch(() => undefined);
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
  timeoutMs: number;
  /** A folder for screenshots of user flows that were not completed. */
  screenshots?: string;
}

/** Prepares the session and the device for a user flow. */
async function prepare(page: Page, flow: UserFlow): Promise<void> {
  const { request } = page.context();
  // Create the session first: the flags and the customer belong to it.
  await request.get('/shop/log');
  if (flow.flags) await request.post('/shop/flags', { data: flow.flags });
  if (flow.customer) await request.post('/shop/sign-in', { data: { mobile: flow.customer } });
  for (const minutesAgo of flow.ordersAgo ?? []) await request.post('/shop/orders', { data: { minutesAgo } });
  if (flow.country) await setUpReturningCustomer(page, { country: flow.country, location: flow.location, hasPin: flow.hasPin });
}

const open = (page: Page, path = '/') => page.goto(path, { waitUntil: 'commit' });

/**
 * Runs a user flow, then restarts the app and checks that it still works. Returns `COMPLETED`, or where the flow got
 * stuck. Calls `onGoalReached` before the restart.
 */
export async function runUserFlow(page: Page, flow: UserFlow, timeoutMs: number, onGoalReached = () => {}): Promise<string> {
  await prepare(page, flow);
  await open(page, flow.path);
  const deadline = Date.now() + timeoutMs;
  for (const [index, step] of flow.steps.entries()) {
    if (!(await completeStep(page, step, deadline))) return `stuck at step ${index + 1}`;
  }
  // Wait for the response to the last tap, and for the data that is stored after it.
  await wait(1_500);
  onGoalReached();
  await open(page, flow.path);
  const goal = flow.goalAfterRestart ?? flow.steps.at(-1)?.goal ?? startingPoint;
  return (await completeStep(page, { goal }, Date.now() + timeoutMs / 2)) ? COMPLETED : 'goal not visible after a restart';
}

/** Runs a user flow while one API call goes wrong, or with other response formats. In the first case, adds all API calls to `calls`. */
export async function runWithFault(
  { browser, origin, timeoutMs, screenshots }: RunOptions,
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
    const exceptions: string[] = [];
    page.on('pageerror', (error) => exceptions.push(error.message));
    let firstFaultAt = 0;
    let hasFaultEnded = false;
    const endFault = () => {
      hasFaultEnded = true;
    };
    await page.route(
      (url) => url.origin === origin,
      async (route) => {
        const request = route.request();
        if (isApiCall(request)) calls?.add(getCallName(request.url()));
        if (!isApiCall(request) || getCallName(request.url()) !== call) return route.continue();
        firstFaultAt ||= Date.now();
        if (hasFaultEnded || Date.now() - firstFaultAt > FAULT_MS) return route.continue();
        return FAULTS[fault]?.(route).catch(() => undefined);
      },
    );

    if (call === EVERY_CALL) await rewriteResponses(page, fault.split('+'));

    const result = await runUserFlow(page, flow, timeoutMs, endFault);
    if (result === COMPLETED) return result;
    if (screenshots) {
      mkdirSync(screenshots, { recursive: true });
      await page.screenshot({ path: join(screenshots, `${[name, call, fault].join(' ').replace(/\W+/g, '-')}.png`) });
    }
    const details = `${result}${exceptions.length ? `: ${exceptions[0]}` : ''}`;
    if (hasFaultEnded) return details;
    endFault();
    await open(page);
    const hasRecovered = await completeStep(page, { goal: startingPoint }, Date.now() + timeoutMs / 3);
    return `${details}, ${hasRecovered ? 'recovers at the next launch' : 'does not recover at the next launch'}`;
  } finally {
    await context.close();
  }
}
