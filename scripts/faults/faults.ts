import { setTimeout as wait } from 'node:timers/promises';
import type { Request, Route } from 'playwright-core';

const LATE_MS = 20_000;

/** Whether a request is an API call, not a file of the app. */
export const isCall = (request: Request): boolean =>
  ['fetch', 'xhr'].includes(request.resourceType()) && !/\.\w+$|\/shop\//.test(new URL(request.url()).pathname);

const otherType = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(otherType);
  if (value && typeof value === 'object') {
    return Object.fromEntries(Object.entries(value).map(([key, each]) => [key, otherType(each)]));
  }
  return typeof value === 'string' ? 7 : typeof value === 'number' ? 'many' : [];
};
const otherShape = (value: unknown) => (Array.isArray(value) ? 'none' : value && typeof value === 'object' ? [] : { value });

const eachField = (change: (value: unknown) => unknown) => (answer: string) => {
  const data = JSON.parse(answer) as unknown;
  if (Array.isArray(data)) return JSON.stringify(data.map(change));
  if (!data || typeof data !== 'object') return JSON.stringify(change(data));
  return JSON.stringify(Object.fromEntries(Object.entries(data).map(([key, value]) => [key, change(value)])));
};
const answered = (change: (answer: string) => string) => async (route: Route) => {
  const response = await route.fetch();
  await route.fulfill({ response, body: change(await response.text()) });
};

/** The kinds of faults that `npm run faults` causes in an API call. */
export const FAULTS: Record<string, (route: Route) => Promise<void>> = {
  error: (route) => route.fulfill({ json: { status: 'error', message: 'Our servers are busy. Please try again later.' } }),
  '500': (route) => route.fulfill({ status: 500, body: '' }),
  lost: (route) => route.abort('connectionreset'),
  'answer lost': async (route) => (await route.fetch(), route.abort('connectionreset')),
  late: async (route) => (await wait(LATE_MS), route.continue()),
  cut: answered((answer) => answer.slice(0, answer.length / 2)),
  page: (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html><title>Sign in to this network</title>' }),
  empty: (route) => route.fulfill({ json: {} }),
  nulls: answered(eachField(() => null)),
  types: answered(eachField(otherType)),
  shapes: answered(eachField(otherShape)),
};
