import { useQuery } from '@tanstack/react-query';
import { useEffect, useMemo } from 'react';

import { store } from '@/core/atoms';
import { Queries } from '@/core/constants';
import { useInterval } from '@/design-system/use-interval';
import { useHasProductsApiURL } from '@/features/catalogue/catalogue-config';
import { useCatalogApiParams } from '@/features/catalogue/catalogue-params';
import {
  checkIsEmptyCategories,
  generatePayloadForIsEmptyCategory,
  markNonEmptyCategories,
} from '@/features/catalogue/non-empty-categories';
import { useAppData, useCity } from '@/state/app-init';
import { useGetCanRefreshLocationAtom } from '@/state/can-refresh';
import { categoryMapWriteAtom } from '@/state/categories';

export const REFRESH_CATEGORIES_TIME = 5 * 60_000;

/** Returns the store IDs in ascending order, so that the same stores have the same query key. */
function useStoreIdText(): string {
  const storeId = String(useCatalogApiParams({}).store_id || 0);
  return storeId
    .split(',')
    .sort((one, other) => Number(one) - Number(other))
    .join(',');
}

export function useGetNonEmptyCategoriesQuery() {
  const baseURL = useHasProductsApiURL();
  const storeId = useStoreIdText();
  const map = useAppData('category_map');
  const isDisabled = Boolean(useAppData('disable_refresh_categories'));
  const city = useCity();
  const payload = useMemo(() => generatePayloadForIsEmptyCategory(map), [map]);

  const query = useQuery({
    queryKey: [Queries.HAS_PRODUCTS, baseURL, storeId, payload],
    queryFn: () => checkIsEmptyCategories({ baseURL, storeId, payload }),
    enabled: Boolean(city) && !isDisabled,
    staleTime: REFRESH_CATEGORIES_TIME,
    gcTime: REFRESH_CATEGORIES_TIME,
    retry: false,
    meta: { isQuiet: true },
  });
  const { data: response } = query;
  // Use an effect, because `queryFn` doesn't run for a cached response, for example after a return to an earlier location.
  useEffect(() => {
    if (response) store.set(categoryMapWriteAtom, markNonEmptyCategories(map, response));
  }, [map, response]);
  return query;
}

/** Hides categories while the current stores have no products in them. */
export function RefreshCategories() {
  const { refetch } = useGetNonEmptyCategoriesQuery();
  const isDisabled = Boolean(useAppData('disable_refresh_categories'));
  const canRefresh = useGetCanRefreshLocationAtom();
  useInterval(() => void refetch(), isDisabled || !canRefresh ? null : REFRESH_CATEGORIES_TIME);
  return null;
}
