import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { DEAL_OF_THE_DAY } from '@/core/app-data-model';
import { Queries } from '@/core/constants';
import type { CategoryRecord } from '@/core/records/app-init';
import { asIds, asListOf, asRecord, asText, orEmptyList } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { useCategories, useKLVCategoryMap } from '@/state/categories';
import { useMainStoreId } from '@/state/delivery-time';

export interface PopularSearch {
  queries: string[];
  /** "all" as the first entry means all active categories and the deal of the day. */
  categories: Id[];
  /** The names of the sections on the search screen ("queries", "categories"), in their order. */
  display: string[];
}

/** Rejects a response with an invalid list. Otherwise, it would count as successful and stay in the cache until the next launch. */
const asPopularSearch = asRecord<PopularSearch>(
  { queries: orEmptyList(asListOf(asText)), categories: asIds, display: orEmptyList(asListOf(asText)) },
  ['queries', 'categories', 'display'],
);
const filled = (texts: string[]) => texts.filter(Boolean);

export const popularSearchApi = ({ storeId }: { storeId: Id }) =>
  Api.get({ baseURL: apiEndpoints.getBaseUrl(), endpoint: '/search/popular', params: { store_id: storeId }, read: asPopularSearch });

/** Fetches popular search terms and categories, once per store. */
export function usePopularSearchQuery() {
  const storeId = useMainStoreId();
  return useQuery({
    queryKey: [Queries.POPULAR_SEARCH, storeId],
    queryFn: async () => {
      const { queries, categories, display } = await popularSearchApi({ storeId });
      const sections = filled(display);
      return {
        queries: filled(queries),
        categories,
        display: sections.length ? sections : ['queries'],
      };
    },
    staleTime: Infinity,
    gcTime: Infinity,
  });
}
export const usePopularSearch = usePopularSearchQuery;

const MAX_TERMS = 4;
/** Returns the search terms that the search box on the home screen suggests, in quotation marks. */
export function usePopularSearchPlaceHolder(): string[] {
  const { data } = usePopularSearchQuery();
  return useMemo(() => (data?.queries ?? []).slice(0, MAX_TERMS).map((term) => `"${term}"`), [data]);
}

export function usePopularCategories(): CategoryRecord[] {
  const { data } = usePopularSearchQuery();
  const map = useKLVCategoryMap();
  const all = useCategories();
  const ids = data?.categories ?? [];
  if (ids[0] === 'all') return all.filter(({ id, active }) => id === DEAL_OF_THE_DAY || active);
  return ids.flatMap((id) => {
    const category = map[String(id)];
    return category?.active && all.some((known) => known.id === category.id) ? [category] : [];
  });
}
