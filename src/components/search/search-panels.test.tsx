import { screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { ProductModel } from '@/features/catalogue/product-model';
import { categoryMapWriteAtom } from '@/state/categories';

import { SearchListItem } from './search-list-item';
import { SearchPanels } from './search-panels';

test('the search screen lists only popular categories that are available at the delivery location', async () => {
  store.set(categoryMapWriteAtom, {
    fish: { id: 'fish', label: 'Fish', active: 1 },
    meat: { id: 'meat', label: 'Meat', active: 1 },
    far: { id: 'far', label: 'Far', active: 1, localities: ['Elsewhere'] },
    off: { id: 'off', label: 'Off', active: 0 },
  });
  const popular = { categories: ['far', 'meat', 'off', 'gone', 'fish'], display: ['categories'] };
  await openScreen(() => <SearchPanels onPress={() => undefined} />, 'Terms', { responses: { '/search/popular': popular } });
  await waitFor(() => screen.getByText('Fish'));
  expect(screen.getAllByTestId(/^category-/).map(({ textContent }) => textContent)).toEqual(['Meat', 'Fish']);
});

test('the search screen lists popular searches even if the ID of a popular category is empty', async () => {
  const popular = { queries: ['prawns'], categories: [''], display: ['queries', 'categories'] };
  await openScreen(() => <SearchPanels onPress={() => undefined} />, 'Terms', { responses: { '/search/popular': popular } });
  await screen.findByTestId('popularSearchprawns');
  expect(screen.queryAllByTestId(/^category-/)).toEqual([]);
});

test.each([
  ['Seer Fish - Steaks', '', ['Seer Fish', 'Steaks']],
  ['Seer Fish - Steaks', 'Neymeen', ['Seer Fish', 'Neymeen']],
  ['Lobster', '', ['Lobster']],
])('the search result for %s with the alias "%s" shows the lines %j', async (name, name_alias, lines) => {
  const product = ProductModel({ entity_id: '7', name, short_name: name.split(' - ')[0], name_alias, in_stock: 1 } as never);
  const found = { product, updateRecentSearch: () => undefined, onProductPress: () => undefined, analyticsSearchKey: '' };
  await openScreen(() => <SearchListItem {...found} />, 'Terms');
  expect(Array.from(screen.getByLabelText(name).children, ({ textContent }) => textContent)).toEqual(lines);
});
