import { atom } from 'jotai';

import { fillCell, store } from './cells';
import { FormerShopperError } from './errors';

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

  it('gives way to that of a later question', async () => {
    const cell = atom('');
    const { waiting, ask } = lateShop();
    const fill = (answer: string) => store.set(cell, answer);
    const both = [fillCell(cell, ask, fill), fillCell(cell, ask, fill)];

    waiting[1]?.('second');
    await settled();
    waiting[0]?.('first');
    expect(await Promise.all(both)).toEqual(['second', 'second']);
    expect(store.get(cell)).toBe('second');
  });

  it.each<[what: string, error: Error, outcome: string | undefined]>([
    ['asks anew when the later question fails', new Error('lost'), 'present'],
    ['asks for nobody who has left', new FormerShopperError(), undefined],
  ])('%s', async (_what, error, outcome) => {
    const cell = atom('');
    const answers = [Promise.resolve('former'), Promise.reject(error), Promise.resolve('present')];
    const ask = () => answers.shift() as Promise<string>;
    const fill = (answer: string) => store.set(cell, answer);
    const [first] = await Promise.allSettled([fillCell(cell, ask, fill), fillCell(cell, ask, fill)]);
    expect(first).toMatchObject(outcome ? { value: outcome } : { reason: error });
    expect(store.get(cell)).toBe(outcome ?? '');
  });
});
