import { act } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import type { Asked } from '#test/serve';
import { store } from '@/core/cells';
import { appDataWriteAtom } from '@/state/app-init';
import { categoryMapReadAtom, categoryMapWriteAtom } from '@/state/categories';
import { expressWriteAtom } from '@/state/stores';

import { RefreshCategories } from './refresh-categories';

const settle = () => new Promise((resolve) => setTimeout(resolve, 50));
const configure = () =>
  act(async () => {
    const category_map = {
      4: { id: '4', label: 'Fish', active: 1, categories: [41] },
      9: { id: '9', label: 'Pickles', active: 1, categories: [91] },
    };
    store.set(categoryMapWriteAtom, category_map);
    store.set(appDataWriteAtom, { data: { country: 'IN', city: 'Bengaluru', store_id: '1', category_map }, merge: false });
    await settle();
  });
const deliverFrom = (id: string | null) =>
  act(async () => {
    store.set(expressWriteAtom, { store: id ? { store_id: id, active: 1 } : null });
    await settle();
  });
const shown = () => Object.values(store.get(categoryMapReadAtom) ?? {}).flatMap(({ active, label }) => (active ? [label] : []));

test('categories are those of the present stores, also of known ones and after a new configuration', async () => {
  await configure();
  // Only the quick store has pickles.
  const hasProducts = ({ query }: Asked) => ({ data: { 4: true, 9: query.store_id === '1,21' } });
  await openScreen(RefreshCategories, 'Terms', { answers: { hasProducts } });
  await deliverFrom('21');
  expect(shown()).toEqual(['Fish', 'Pickles']);
  await deliverFrom(null);
  expect(shown()).toEqual(['Fish']);
  await deliverFrom('21');
  expect(shown()).toEqual(['Fish', 'Pickles']);
  await deliverFrom(null);
  await configure();
  expect(shown()).toEqual(['Fish']);
});
