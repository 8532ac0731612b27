import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { favoritesReadAtom, favoritesSyncMutation } from '@/features/catalogue/favourites';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { customerInfoWriteAtom } from '@/state/customer';
import { runMutation } from '@/state/query-client';

import { FavoritesScreen } from './favorites-screen';

test('the favourites screen does not say that there are no favourites while they are loading or after loading has failed', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  let respond: (response: object) => void = () => undefined;
  const { respondWith } = await openScreen(FavoritesScreen, 'Terms', {
    responses: { fetchFavoriteProducts: new Promise((resolve) => (respond = resolve)) },
  });
  const sync = to(runMutation({ ...favoritesSyncMutation, onError: () => undefined }));
  await act(async () => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(screen.queryByText('You do not have any favorite products')).toBeNull();
  respond({ status: 'error', message: 'Busy' });
  await act(async () => void (await sync));
  expect(screen.queryByText('You do not have any favorite products')).toBeNull();
  respondWith({ fetchFavoriteProducts: { data: ['1201'] } });
  fireEvent.click(await screen.findByTestId('retry'));
  await waitFor(() => expect(store.get(favoritesReadAtom)).toEqual(['1201']));
});
