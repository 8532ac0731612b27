import { screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/cells';
import { categoryMapWriteAtom } from '@/state/categories';

import { SearchPanels } from './search-panels';

test('popular categories are those that this place has', async () => {
  store.set(categoryMapWriteAtom, {
    fish: { id: 'fish', label: 'Fish', active: 1 },
    meat: { id: 'meat', label: 'Meat', active: 1 },
    far: { id: 'far', label: 'Far', active: 1, localities: ['Elsewhere'] },
    off: { id: 'off', label: 'Off', active: 0 },
  });
  const popular = { categories: ['far', 'meat', 'off', 'gone', 'fish'], display: ['categories'] };
  await openScreen(() => <SearchPanels onPress={() => undefined} />, 'Terms', { answers: { '/search/popular': popular } });
  await waitFor(() => screen.getByText('Fish'));
  expect(screen.getAllByTestId(/^category-/).map(({ textContent }) => textContent)).toEqual(['Meat', 'Fish']);
});
