/*
 * Checks when `fetchLatestInto` stores a response and when it discards it and fetches again. Each
 * test starts one or two requests against a mocked server, then sends the responses by index, in
 * an order of its own. Between two responses it waits for `settled`, so that it can read the value
 * in `store` before the next one arrives.
 */
import { atom } from 'jotai';

import { initAppInfo, updateAppInfoItems } from './app-info';
import { fetchLatestInto, store } from './atoms';

/** Mocks a server. For each request, `responses` gets a function with which the test sends the response. */
function mockServer() {
  // Request number n puts its function at index n - 1, and a repeated fetch adds one at the end.
  // `responses[1]` is therefore the second request, whoever made it.
  const responses: ((response: string) => void)[] = [];
  return { responses, fetch: () => new Promise<string>((resolve) => responses.push(resolve)) };
}
/**
 * A timer only fires after the pending promise callbacks have run, so the code behind `await
 * fetch()` has finished by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('fetchLatestInto', () => {
  it('fetches again if other code has changed the value since the request', async () => {
    const target = atom('old');
    const { responses, fetch } = mockServer();
    const result = fetchLatestInto(target, fetch, (response) => store.set(target, response));

    store.set(target, 'changed');
    responses[0]?.('old');
    await settled();
    expect(store.get(target)).toBe('changed');

    responses[1]?.('new');
    expect(await result).toBe('new');
    expect(store.get(target)).toBe('new');
  });

  it('stores each response at once if the responses arrive in the order of the requests', async () => {
    const target = atom('');
    const { responses, fetch } = mockServer();
    const write = (response: string) => store.set(target, response);
    void fetchLatestInto(target, fetch, write);
    void fetchLatestInto(target, fetch, write);

    responses[0]?.('first');
    await settled();
    expect(store.get(target)).toBe('first');
    responses[1]?.('second');
    await settled();
    expect(store.get(target)).toBe('second');
  });

  it('discards the response to the first request if it arrives after the response to the second, and fetches again', async () => {
    const target = atom('');
    const { responses, fetch } = mockServer();
    const write = (response: string) => store.set(target, response);
    const both = [fetchLatestInto(target, fetch, write), fetchLatestInto(target, fetch, write)];

    responses[1]?.('second');
    await settled();
    responses[0]?.('first');
    await settled();
    expect(store.get(target)).toBe('second');
    responses[2]?.('first again');
    expect(await Promise.all(both)).toEqual(['first again', 'second']);
  });

  it('fetches again if the delivery location has changed', async () => {
    const target = atom('');
    const { responses, fetch } = mockServer();
    // `updateAppInfoItems` changes nothing unless data is already stored, so without this call the
    // location would stay the same and no second fetch would happen.
    initAppInfo();
    const result = fetchLatestInto(target, fetch, (response) => store.set(target, response));
    updateAppInfoItems({ pincode: '560071' });
    responses[0]?.('of Indiranagar');
    await settled();
    expect(store.get(target)).toBe('');
    responses[1]?.('of Domlur');
    expect(await result).toBe('of Domlur');
  });
});
