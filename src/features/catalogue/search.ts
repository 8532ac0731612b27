import { useInfiniteQuery } from '@tanstack/react-query';

import { Analytics } from '@/analytics/analytics';
import { Api } from '@/core/api';
import { AppStrings } from '@/core/app-strings';
import { Queries } from '@/core/constants';
import { useIsPriceInclusiveOfTax } from '@/state/app-init';
import { useIsKlvDailyStoreActive, useMainStoreId } from '@/state/delivery-time';
import { useActiveExpressStoreIds, useAppExpressConfig, useInAppExpressActive, useIsExpressMode } from '@/state/stores';

import { asProducts, filterVirtualProducts, getNextFrom, type CatalogResponse } from './catalogue-api';
import { useSearchApiURL, useSearchPageSize } from './catalogue-config';
import { useLocationInfoForCatalogAPI, type CatalogParams } from './catalogue-params';
import { ProductModel } from './product-model';

export const SEARCH_VALUE_MIN_LENGTH = 3;
const FALLBACK_PAGE_SIZE = 50;

export const errorConfig = { title: AppStrings.search.SEARCH, actionText: AppStrings.ordered.OK };

export async function searchApi(baseURL: string, params: CatalogParams): Promise<CatalogResponse> {
  const { products, received } = await Api.get({ baseURL, params, errorConfig, read: asProducts });
  return { products: filterVirtualProducts(products).map(ProductModel), received };
}

/** Returns the stores to search. In express mode, these are only the express stores, unless the configuration sets `disable_in_search`. */
export function useSearchedStores(): { storeId: string; expressStoreIds: string } {
  const storeId = String(useMainStoreId({ ignoreMainStore: true }));
  const activeIds = useActiveExpressStoreIds().join(',');
  const config = useAppExpressConfig();
  const isInAppExpress = useInAppExpressActive();
  const isExpressMode = useIsExpressMode();
  const onlyExpress = isInAppExpress && isExpressMode && Number(config?.disable_in_search) !== 1 ? config?.express_store_ids : undefined;
  return onlyExpress ? { storeId: '-1', expressStoreIds: [onlyExpress].flat().join(',') } : { storeId, expressStoreIds: activeIds };
}

export function useSearchInfiniteQuery({ searchValue }: { searchValue: string }) {
  const baseURL = useSearchApiURL();
  const size = useSearchPageSize() ?? FALLBACK_PAGE_SIZE;
  const { storeId, expressStoreIds } = useSearchedStores();
  const locationParams = useLocationInfoForCatalogAPI();
  const hasDailyStore = useIsKlvDailyStoreActive();
  const isTaxIncluded = useIsPriceInclusiveOfTax();

  return useInfiniteQuery({
    queryKey: [storeId, searchValue, Queries.SEARCH],
    queryFn: async ({ pageParam }) => {
      const page = await searchApi(baseURL, {
        from: pageParam,
        min_match: 100,
        q: searchValue,
        size,
        store_id: storeId,
        ...locationParams,
        ...(expressStoreIds && { express_store_id: expressStoreIds }),
        ...(hasDailyStore && { klvd: 1 }),
        ...(isTaxIncluded && { incl_tax: 1 }),
        dedup: true,
      });
      Analytics.trackSearch({ searchQuery: searchValue });
      return page;
    },
    initialPageParam: 0,
    getNextPageParam: getNextFrom(size),
    enabled: searchValue.length >= SEARCH_VALUE_MIN_LENGTH,
    staleTime: 0,
    gcTime: 0,
  });
}
