import { renderHook } from '@testing-library/react';

import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { appExpressConfigWriteAtom, expressWriteAtom, isExpressModeWriteAtom } from '@/state/stores';

import { useCatalogApiParams } from './catalogue-params';
import { useSearchedStores } from './search';

it.each([
  ['only the express stores in express mode', true, '22', '-1'],
  ['the main store outside express mode', false, '2', '2'],
])('product lists and the search use %s', (_, isExpressMode, listed, searched) => {
  store.set(appDataWriteAtom, { data: { country: 'IN', store_id: '2' }, merge: false });
  store.set(appExpressConfigWriteAtom, { active: 1, express_store_ids: ['22'], scheduled_store_id: ['2'] });
  store.set(expressWriteAtom, { store: { store_id: '22', active: 1, date: '2026-12-22' } });
  store.set(isExpressModeWriteAtom, isExpressMode);
  expect(renderHook(() => useCatalogApiParams({})).result.current.store_id).toBe(listed);
  expect(renderHook(useSearchedStores).result.current).toEqual({ storeId: searched, expressStoreIds: '22' });
});
