import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { runMutation } from '@/state/query-client';

import { applyStoreCreditMutation, parsePrice, storeCreditsReadAtom, storeCreditsWriteAtom } from './store-credit';

const apply = (ignoreKelcoin?: boolean) => to(runMutation(applyStoreCreditMutation, { ignoreKelcoin }));
const credits = () => store.get(storeCreditsReadAtom);
const previous = { storecredit: { value: '5.00' }, kelcoin: null };

test.each([
  ['later one wins, even if it arrives first', { credits: '0', kelmerits: '50' }, '50.00'],
  ['earlier one wins if the later one fails', new Error('lost'), '0.00'],
])('with two store credit requests at once, the response to the %s', async (_, later, wallet) => {
  let respondToFirst: (response: object) => void = () => undefined;
  const first = new Promise((resolve) => (respondToFirst = resolve));
  mockServer({ '/applyStoreCredit': ({ query }: { query: Record<string, string> }) => (query.igkc ? first : later) });
  const calls = [apply(), apply(false)];
  await calls[1];
  respondToFirst({ credits: '0', kelmerits: '0' });
  await Promise.all(calls);
  expect(credits()?.kelcoin?.value).toBe(wallet);
});

test.each([
  ['keeps the known credits', previous, previous],
  ['results in no credits if none were loaded yet', null, { storecredit: null, kelcoin: null }],
])('a failed store credit request %s', async (_, known, expected) => {
  for (const response of [{ status: 'error', message: 'No' }, new Error('lost')]) {
    store.set(storeCreditsWriteAtom, known);
    mockServer({ '/applyStoreCredit': response });
    await apply();
    expect(credits()).toEqual(expected);
  }
});

test.each([
  ['12.5 off', '12.50'],
  [3, '3.00'],
  ['abc', '0'],
  [undefined, '0'],
])('parsePrice(%s) returns %s', (value, text) => expect(parsePrice(value)).toBe(text));
