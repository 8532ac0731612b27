/*
 * Checks which answers `fillCell` keeps and which it asks for again. The tests hold back the
 * answers of a pretend shop and release them one by one, so they decide whether a change of the
 * cell, a later question or a move comes first. `settled` lets the code after each answer run
 * before the cell is read.
 */
import { atom } from 'jotai';

import { initAppInfo, updateAppInfoItems } from './app-info';
import { fillCell, store } from './cells';

/** A shop whose answers come when the test says so. */
function lateShop() {
  const waiting: ((answer: string) => void)[] = [];
  return { waiting, ask: () => new Promise<string>((resolve) => waiting.push(resolve)) };
}
const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('an answer that fills a cell', () => {
  it('takes back nothing that has changed since it was asked for', async () => {
    const cell = atom('old');
    const { waiting, ask } = lateShop();
    const filled = fillCell(cell, ask, (answer) => store.set(cell, answer));

    store.set(cell, 'changed');
    waiting[0]?.('old');
    await settled();
    expect(store.get(cell)).toBe('changed');

    waiting[1]?.('new');
    expect(await filled).toBe('new');
    expect(store.get(cell)).toBe('new');
  });

  it('shows at once, and gives way to that of a later question', async () => {
    const cell = atom('');
    const { waiting, ask } = lateShop();
    const fill = (answer: string) => store.set(cell, answer);
    void fillCell(cell, ask, fill);
    void fillCell(cell, ask, fill);

    // Both questions were asked while the cell was empty. When the second answer comes, the cell
    // holds 'first', which is what the latest answer left there, so this doesn't count as a change
    // by other code.
    waiting[0]?.('first');
    await settled();
    expect(store.get(cell)).toBe('first');
    waiting[1]?.('second');
    await settled();
    expect(store.get(cell)).toBe('second');
  });

  it('never replaces that of a later question, nor is handed to whoever asked something else', async () => {
    const cell = atom('');
    const { waiting, ask } = lateShop();
    const fill = (answer: string) => store.set(cell, answer);
    const both = [fillCell(cell, ask, fill), fillCell(cell, ask, fill)];

    // The later question is answered first and recorded as the latest. The answer to the earlier
    // one is then overtaken, and asking again adds a third entry, `waiting[2]`.
    waiting[1]?.('second');
    await settled();
    waiting[0]?.('first');
    await settled();
    expect(store.get(cell)).toBe('second');
    waiting[2]?.('first anew');
    expect(await Promise.all(both)).toEqual(['first anew', 'second']);
  });

  it('is asked for again when the shopper has moved', async () => {
    const cell = atom('');
    const { waiting, ask } = lateShop();
    initAppInfo();
    const filling = fillCell(cell, ask, (answer) => store.set(cell, answer));
    // The pincode is part of the text that `getPlace` returns, so changing it is enough to make
    // the pending answer outdated.
    updateAppInfoItems({ pincode: '560071' });
    waiting[0]?.('of Indiranagar');
    await settled();
    expect(store.get(cell)).toBe('');
    waiting[1]?.('of Domlur');
    expect(await filling).toBe('of Domlur');
  });
});
