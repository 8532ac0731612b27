import { renderHook } from '@testing-library/react';

import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { appExpressConfigWriteAtom, expressWriteAtom, isExpressModeWriteAtom } from '@/state/stores';

import { useCatalogApiParams } from './catalogue-params';
import { useSearchedStores } from './search';

it.each([
  ['in express mode, product lists and the search use only the express stores by default', true, '22', '-1'],
  [
    'with express mode available but off, product lists use only the main store, and the search also uses the express stores',
    false,
    '2',
    '2',
  ],
])('%s', (_, isExpressMode, listed, searched) => {
  store.set(appDataWriteAtom, { data: { country: 'IN', store_id: '2' }, merge: false });
  store.set(appExpressConfigWriteAtom, { active: 1, express_store_ids: ['22'], scheduled_store_id: ['2'] });
  store.set(expressWriteAtom, { store: { store_id: '22', active: 1, date: '2026-12-22' } });
  store.set(isExpressModeWriteAtom, isExpressMode);
  expect(renderHook(() => useCatalogApiParams({})).result.current.store_id).toBe(listed);
  expect(renderHook(useSearchedStores).result.current).toEqual({ storeId: searched, expressStoreIds: '22' });
});
