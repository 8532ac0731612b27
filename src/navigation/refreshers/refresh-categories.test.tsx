import { act, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import type { MockRequest } from '#test/mock-server';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { categoryMapReadAtom, categoryMapWriteAtom } from '@/state/categories';
import { globalErrorReadAtom } from '@/state/global-error';
import { expressWriteAtom } from '@/state/stores';

import { RefreshCategories } from './refresh-categories';

const configure = () =>
  act(() => {
    const category_map = {
      4: { id: '4', label: 'Fish', active: 1, categories: [41] },
      9: { id: '9', label: 'Pickles', active: 1, categories: [91] },
    };
    store.set(categoryMapWriteAtom, category_map);
    store.set(appDataWriteAtom, { data: { country: 'IN', city: 'Bengaluru', store_id: '1', category_map }, merge: false });
  });
const setExpressStore = (id: string | null) => act(() => store.set(expressWriteAtom, { store: id ? { store_id: id, active: 1 } : null }));
const getCategories = () => Object.values(store.get(categoryMapReadAtom) ?? {}).flatMap(({ active, label }) => (active ? [label] : []));
const expectCategories = (...labels: string[]) => waitFor(() => expect(getCategories()).toEqual(labels));

test.each(['21', 'blr-21'])(
  'a category is hidden while the current stores have no products in it (express store ID: %s)',
  async (expressStore) => {
    configure();
    // Only the express store has pickles.
    const hasProducts = ({ query }: MockRequest) => ({ data: { 4: true, 9: query.store_id === `1,${expressStore}` } });
    await openScreen(RefreshCategories, 'Terms', { responses: { hasProducts } });
    setExpressStore(expressStore);
    await expectCategories('Fish', 'Pickles');
    setExpressStore(null);
    await expectCategories('Fish');
    setExpressStore(expressStore);
    await expectCategories('Fish', 'Pickles');
    setExpressStore(null);
    configure();
    await expectCategories('Fish');
  },
);

test('a failed request for categories shows no error', async () => {
  configure();
  const { requestsTo } = await openScreen(RefreshCategories, 'Terms', { responses: { hasProducts: new Error('No connection') } });
  await waitFor(() => expect(requestsTo('hasProducts')).toHaveLength(1));
  await act(async () => undefined);
  expect(store.get(globalErrorReadAtom)).toBeNull();
});
