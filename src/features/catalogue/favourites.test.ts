import { act, renderHook } from '@testing-library/react';

import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { updateFavoritesInStorage } from '@/core/storage';
import { customerInfoWriteAtom } from '@/state/customer';
import { runMutation } from '@/state/query-client';

import { favoritesReadAtom, favoritesSyncMutation, favoritesWriteAtom, saveFavoritesOwner, useFavorites } from './favourites';

const settled = () => act(async () => void (await new Promise((resolve) => setTimeout(resolve, 20))));
const savedTo = ({ requestsTo }: ReturnType<typeof mockServer>) => requestsTo('/saveFavoriteProducts').map(({ form }) => form.product_ids);

beforeEach(async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  mockServer({ '/fetchFavoriteProducts': { data: [] } });
  await runMutation(favoritesSyncMutation);
  store.set(favoritesWriteAtom, ['1', '2']);
});
afterEach(() => jest.restoreAllMocks());

it.each([
  ['merges the lists of the device and the server, even if their IDs have different types', [2, null, 9], ['1', '2', 9]],
  ['ignores entries without a product ID', [null, ''], ['1', '2']],
])('the favourites sync %s', async (_, data, joined) => {
  const server = mockServer({ '/fetchFavoriteProducts': { data } });
  await runMutation(favoritesSyncMutation);
  expect(store.get(favoritesReadAtom)).toEqual(joined);
  expect(savedTo(server)).toEqual([JSON.stringify(joined)]);
});

it('removing a favourite keeps those that another browser window has added in the meantime', async () => {
  const server = mockServer({});
  updateFavoritesInStorage(['3', '1', '2']);
  const { result } = renderHook(useFavorites);
  act(() => result.current.removeFavorite('2'));
  await settled();
  expect([result.current.favorites, savedTo(server)]).toEqual([['3', '1'], ['["3","1"]']]);
});

it("all favourites are sent to the server, even if the device can't store them", async () => {
  jest.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('No room');
  });
  const server = mockServer({});
  store.set(favoritesWriteAtom, ['1', '2', '4']);
  const { result } = renderHook(useFavorites);
  act(() => result.current.addFavorite('5'));
  await settled();
  expect(savedTo(server)).toEqual(['["5","1","2","4"]']);
});

it('quick changes of the favourites are sent to the server one after the other', async () => {
  let response = (): void => undefined;
  const first = new Promise<object>((resolve) => (response = () => resolve({})));
  const server = mockServer({ '/saveFavoriteProducts': first });
  const { result } = renderHook(useFavorites);
  act(() => result.current.addFavorite('5'));
  act(() => result.current.removeFavorite('5'));
  await settled();
  expect(savedTo(server)).toEqual(['["5","1","2"]']);
  response();
  await settled();
  expect(savedTo(server)).toEqual(['["5","1","2"]', '["1","2"]']);
});

it('before the first sync, changing a favourite keeps the other favourites on the server', async () => {
  saveFavoritesOwner('7');
  let known = ['1', '2', '9'];
  mockServer({
    '/fetchFavoriteProducts': () => ({ data: known }),
    '/saveFavoriteProducts': ({ form }: { form: Record<string, string> }) => {
      known = JSON.parse(form.product_ids ?? '') as string[];
      return {};
    },
  });
  const { result } = renderHook(useFavorites);
  act(() => result.current.addFavorite('5'));
  act(() => result.current.removeFavorite('1'));
  await settled();
  expect([result.current.favorites, known]).toEqual([
    ['5', '2'],
    ['5', '2', '9'],
  ]);
});
