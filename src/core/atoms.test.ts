import { atom } from 'jotai';

import { initAppInfo, updateAppInfoItems } from './app-info';
import { fetchLatestInto, store } from './atoms';

/** Mocks a server whose responses arrive when the test decides. */
function lateShop() {
  const waiting: ((response: string) => void)[] = [];
  return { waiting, ask: () => new Promise<string>((resolve) => waiting.push(resolve)) };
}
const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('fetchLatestInto', () => {
  it('does not undo a change that was made after the request', async () => {
    const target = atom('old');
    const { waiting, ask } = lateShop();
    const filled = fetchLatestInto(target, ask, (response) => store.set(target, response));

    store.set(target, 'changed');
    waiting[0]?.('old');
    await settled();
    expect(store.get(target)).toBe('changed');

    waiting[1]?.('new');
    expect(await filled).toBe('new');
    expect(store.get(target)).toBe('new');
  });

  it('stores a response immediately, and replaces it with that of a later request', async () => {
    const target = atom('');
    const { waiting, ask } = lateShop();
    const fill = (response: string) => store.set(target, response);
    void fetchLatestInto(target, ask, fill);
    void fetchLatestInto(target, ask, fill);

    waiting[0]?.('first');
    await settled();
    expect(store.get(target)).toBe('first');
    waiting[1]?.('second');
    await settled();
    expect(store.get(target)).toBe('second');
  });

  it('discards a response if a later request has already finished, and fetches again for the earlier caller', async () => {
    const target = atom('');
    const { waiting, ask } = lateShop();
    const fill = (response: string) => store.set(target, response);
    const both = [fetchLatestInto(target, ask, fill), fetchLatestInto(target, ask, fill)];

    waiting[1]?.('second');
    await settled();
    waiting[0]?.('first');
    await settled();
    expect(store.get(target)).toBe('second');
    waiting[2]?.('first anew');
    expect(await Promise.all(both)).toEqual(['first anew', 'second']);
  });

  it('fetches again if the delivery location has changed', async () => {
    const target = atom('');
    const { waiting, ask } = lateShop();
    initAppInfo();
    const filling = fetchLatestInto(target, ask, (response) => store.set(target, response));
    updateAppInfoItems({ pincode: '560071' });
    waiting[0]?.('of Indiranagar');
    await settled();
    expect(store.get(target)).toBe('');
    waiting[1]?.('of Domlur');
    expect(await filling).toBe('of Domlur');
  });
});
