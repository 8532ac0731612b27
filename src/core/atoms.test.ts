import { atom } from 'jotai';

import { initAppInfo, updateAppInfoItems } from './app-info';
import { fetchLatestInto, store } from './atoms';

/** A shop whose answers come when the test says so. */
function lateShop() {
  const waiting: ((answer: string) => void)[] = [];
  return { waiting, ask: () => new Promise<string>((resolve) => waiting.push(resolve)) };
}
const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('an answer that fills an atom', () => {
  it('takes back nothing that has changed since it was asked for', async () => {
    const target = atom('old');
    const { waiting, ask } = lateShop();
    const filled = fetchLatestInto(target, ask, (answer) => store.set(target, answer));

    store.set(target, 'changed');
    waiting[0]?.('old');
    await settled();
    expect(store.get(target)).toBe('changed');

    waiting[1]?.('new');
    expect(await filled).toBe('new');
    expect(store.get(target)).toBe('new');
  });

  it('shows at once, and gives way to that of a later question', async () => {
    const target = atom('');
    const { waiting, ask } = lateShop();
    const fill = (answer: string) => store.set(target, answer);
    void fetchLatestInto(target, ask, fill);
    void fetchLatestInto(target, ask, fill);

    waiting[0]?.('first');
    await settled();
    expect(store.get(target)).toBe('first');
    waiting[1]?.('second');
    await settled();
    expect(store.get(target)).toBe('second');
  });

  it('never replaces that of a later question, nor is handed to whoever asked something else', async () => {
    const target = atom('');
    const { waiting, ask } = lateShop();
    const fill = (answer: string) => store.set(target, answer);
    const both = [fetchLatestInto(target, ask, fill), fetchLatestInto(target, ask, fill)];

    waiting[1]?.('second');
    await settled();
    waiting[0]?.('first');
    await settled();
    expect(store.get(target)).toBe('second');
    waiting[2]?.('first anew');
    expect(await Promise.all(both)).toEqual(['first anew', 'second']);
  });

  it('is asked for again when the shopper has moved', async () => {
    const target = atom('');
    const { waiting, ask } = lateShop();
    initAppInfo();
    const filling = fetchLatestInto(target, ask, (answer) => store.set(target, answer));
    updateAppInfoItems({ pincode: '560071' });
    waiting[0]?.('of Indiranagar');
    await settled();
    expect(store.get(target)).toBe('');
    waiting[1]?.('of Domlur');
    expect(await filling).toBe('of Domlur');
  });
});
