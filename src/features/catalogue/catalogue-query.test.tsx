import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';

import { Api } from '@/core/api';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';
import { klvDailyWriteAtom } from '@/state/delivery-time';
import { queryClient } from '@/state/query-client';
import { factoryStandardSlotInfoWriteAtom } from '@/state/store-slots';
import { miniFactoryWriteAtom } from '@/state/stores';

import type { CatalogQueryConfig, CatalogQueryIds } from './catalogue-params';
import { useCatalogInfiniteQuery, useCatalogQuery } from './catalogue-query';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn() } }));

const soldOut = new Set<string>();
const invalid = new Set<string>();
const replacements: Record<string, string> = { old: 'd' };
const wrapper = ({ children }: { children: ReactNode }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>;
const product = (entity_id: string) => ({ entity_id, type_id: 'simple', name: entity_id, url_key: entity_id, availabilities: ['1'] });

beforeEach(() => {
  queryClient.clear();
  soldOut.clear();
  invalid.clear();
  store.set(appDataWriteAtom, {
    data: {
      country: 'IN',
      store_id: '1',
      catalog_service_config: { catalog_v2_url: 'https://shop.example/api/<service_name>/v2', catalog_page_size_v2: 3 },
    },
    merge: false,
  });
  store.set(klvDailyWriteAtom, { active: 1 });
  // If products are requested by ID, the mocked server returns them in reverse order. Every category has the same seven products.
  jest.mocked(Api.get).mockImplementation(async ({ params, read }) => {
    const { prods, from = 0, size = 50 } = params as { prods?: string; from?: number; size?: number };
    const ids = prods ? prods.split(',').toReversed() : ['a', 'b', 'c', 'd', 'e', 'f', 'g'].slice(from, from + size);
    const data = ids
      .filter((id) => !soldOut.has(id))
      .map((id) => ({
        ...product(replacements[id] ?? id),
        original_entity_id: replacements[id] && id,
        ...(invalid.has(id) && { name: {} }),
      }));
    return read?.({ data }) as never;
  });
});

const list = async (ids: CatalogQueryIds, config: CatalogQueryConfig = {}) => {
  const { result } = renderHook(() => useCatalogQuery(ids, config), { wrapper });
  await waitFor(() => expect(result.current.data).toBeDefined());
  return result.current.data?.map(({ entity_id }) => entity_id);
};

it('a list with products of the main store and the KLV Daily store has the requested order if none is sold out', async () => {
  const productIds = ['1', 'klvd-2', '3', 'klvd-4', '5'];
  expect(await list({ productIds })).toEqual(productIds);
  // A sold-out product can change the order of the others, but these two don't.
  soldOut.add('1').add('klvd-2');
  queryClient.clear();
  expect(await list({ productIds })).toEqual(['3', 'klvd-4', '5']);
});

it('a category with pinned products is cached separately from the same category without them', async () => {
  expect(await list({ categoryIds: ['4'] })).toEqual(['a', 'b', 'c', 'd', 'e', 'f', 'g']);
  expect(await list({ categoryIds: ['4'] }, { pinnedProductsIds: ['d'] })).toEqual(['d', 'a', 'b', 'c', 'e', 'f', 'g']);
  expect(await list({ categoryIds: ['4'] }, { pinnedProductsIds: ['old'] })).toEqual(['d', 'a', 'b', 'c', 'e', 'f', 'g']);
});

it('when a customer gets a new token, product lists stay cached and the next request sends the new token', async () => {
  const signIn = (id: string, utoken: string) => act(() => store.set(customerInfoWriteAtom, { logged_in: 1, id, utoken }));
  signIn('7', 'old');
  const { result } = renderHook(() => useCatalogQuery({ categoryIds: ['4'] }), { wrapper });
  await waitFor(() => expect(result.current.data).toHaveLength(7));
  signIn('7', 'new');
  expect(result.current.data).toHaveLength(7);
  await act(() => result.current.refetch());
  expect(Api.get).toHaveBeenLastCalledWith(expect.objectContaining({ params: expect.objectContaining({ utok: 'new' }) }));
  signIn('8', 'other');
  expect(result.current.data).toBeUndefined();
});

it('paging continues until the server has no more products, even if pinned products are left out of a page', async () => {
  const { result } = renderHook(() => useCatalogInfiniteQuery({ categoryIds: ['4'] }, { isQueryEnabled: true, pinnedProductsIds: ['e'] }), {
    wrapper,
  });
  await waitFor(() => expect(result.current.data).toBeDefined());
  while (result.current.hasNextPage) await act(() => result.current.fetchNextPage());
  expect(result.current.data?.pages.flat().map(({ entity_id }) => entity_id)).toEqual(['e', 'a', 'b', 'c', 'd', 'f', 'g']);
});

it('paging continues after a page that contains an invalid product', async () => {
  invalid.add('b');
  const { result } = renderHook(() => useCatalogInfiniteQuery({ categoryIds: ['4'] }, { isQueryEnabled: true }), { wrapper });
  await waitFor(() => expect(result.current.data).toBeDefined());
  while (result.current.hasNextPage) await act(() => result.current.fetchNextPage());
  expect(result.current.data?.pages.flat().map(({ entity_id }) => entity_id)).toEqual(['a', 'c', 'd', 'e', 'f', 'g']);
});

it('products are requested from the mini factory that replaces the main store, with prices that include tax if configured', async () => {
  store.set(appDataWriteAtom, { data: { include_tax_v2: 1 }, merge: true });
  store.set(miniFactoryWriteAtom, { store: { store_id: '34' } });
  store.set(factoryStandardSlotInfoWriteAtom, { isMiniFactoryAsFactory: true });
  await list({ categoryIds: ['4'] });
  const params = expect.objectContaining({ store_id: '34', incl_tax: 1 });
  expect(Api.get).toHaveBeenLastCalledWith(expect.objectContaining({ params }));
});
