import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { favoritesReadAtom, favoritesSync } from '@/features/catalogue/favourites';
import { store } from '@/core/cells';
import { to } from '@/core/result';
import { customerInfoWriteAtom } from '@/state/customer';
import { runMutation } from '@/state/query-client';

import { FavoritesScreen } from './favorites-screen';

test('favourites that could not be read are asked for again, not called none', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const { answer } = await openScreen(FavoritesScreen, 'Terms', {
    answers: { fetchFavoriteProducts: { status: 'error', message: 'Busy' } },
  });
  await act(async () => void (await to(runMutation({ ...favoritesSync, onError: () => undefined }))));
  expect(screen.queryByText('You do not have any favorite products')).toBeNull();
  answer({ fetchFavoriteProducts: { data: ['1201'] } });
  await act(async () => fireEvent.click(screen.getByTestId('retry')));
  expect(store.get(favoritesReadAtom)).toEqual(['1201']);
});
