import { setTimeout as wait } from 'node:timers/promises';
import type { Request, Route } from 'playwright-core';

const SLOW_REQUEST_MS = 20_000;

/** Whether a request is an API call, not a file of the app. */
export const isApiCall = (request: Request): boolean =>
  ['fetch', 'xhr'].includes(request.resourceType()) && !/\.\w+$|\/shop\//.test(new URL(request.url()).pathname);

/** Changes strings to numbers, numbers to strings and other single values to arrays, also inside objects and arrays. */
const changeType = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(changeType);
  if (value && typeof value === 'object') {
    return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, changeType(field)]));
  }
  return typeof value === 'string' ? 7 : typeof value === 'number' ? 'many' : [];
};
/** Changes arrays to strings, objects to arrays and single values to objects. */
const changeStructure = (value: unknown) => (Array.isArray(value) ? 'none' : value && typeof value === 'object' ? [] : { value });

/** Changes each field or list entry at the top level of a JSON response. */
const changeFields = (change: (value: unknown) => unknown) => (body: string) => {
  const data = JSON.parse(body) as unknown;
  if (Array.isArray(data)) return JSON.stringify(data.map(change));
  if (!data || typeof data !== 'object') return JSON.stringify(change(data));
  return JSON.stringify(Object.fromEntries(Object.entries(data).map(([key, value]) => [key, change(value)])));
};
const changeBody = (change: (body: string) => string) => async (route: Route) => {
  const response = await route.fetch();
  await route.fulfill({ response, body: change(await response.text()) });
};

/** The kinds of faults that `npm run faults` causes in an API call. */
export const FAULTS: Record<string, (route: Route) => Promise<void>> = {
  error: (route) => route.fulfill({ json: { status: 'error', message: 'Our servers are busy. Please try again later.' } }),
  'status-500': (route) => route.fulfill({ status: 500, body: '' }),
  'lost-request': (route) => route.abort('connectionreset'),
  'lost-response': async (route) => (await route.fetch(), route.abort('connectionreset')),
  slow: async (route) => (await wait(SLOW_REQUEST_MS), route.continue()),
  'truncated-json': changeBody((body) => body.slice(0, body.length / 2)),
  'html-page': (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html><title>Sign in to this network</title>' }),
  'empty-object': (route) => route.fulfill({ json: {} }),
  'null-fields': changeBody(changeFields(() => null)),
  'wrong-types': changeBody(changeFields(changeType)),
  'wrong-structure': changeBody(changeFields(changeStructure)),
};
