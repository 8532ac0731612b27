import { useInfiniteQuery } from '@tanstack/react-query';

import { Analytics } from '@/analytics/analytics';
import { Experiment } from '@/analytics/feature-flags';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { removeDuplicatesBy } from '@/core/lists';
import type { ProductModel as Product } from '@/core/records/product';
import { asId, asListOf, asNumber, asRecord } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { useIsKlvDailyStoreActive } from '@/state/delivery-time';
import { useAppExpressConfig, useIsExpressMode } from '@/state/stores';

import { useLocationInfoForCatalogAPI, type CatalogParams } from './catalogue-params';
import { useCatalogApi } from './catalogue-query';
import { SEARCH_VALUE_MIN_LENGTH, errorConfig, useSearchedStores } from './search';

const PAGE_SIZE = 50;

interface FoundPage {
  products: Product[];
  from: number;
  /** Number of products that the search index found for this page. The catalogue may no longer have some of them. */
  currentPageSize: number;
  totalSize: number;
}

const asHits = asRecord({ total: asRecord({ value: asNumber }), hits: asListOf(asRecord({ _id: asId }, ['_id'])) });
const asIndexResponse = asRecord({ result: asRecord({ hits: asHits }) });

/** Returns the IDs of the products on a page, and the total number of results. The search index has no other product data. */
export async function oldSearchApi({
  storeId,
  params,
}: {
  storeId: Id;
  params: CatalogParams;
}): Promise<{ total: number; productIds: Id[] }> {
  const baseURL = Experiment.typeSense.isNewVariant()
    ? apiEndpoints.getProductSearchUrlV2(storeId)
    : apiEndpoints.getProductSearchUrl(storeId);
  const { result } = await Api.get({ baseURL, params, errorConfig, read: asIndexResponse });
  const productIds = (result?.hits?.hits ?? []).flatMap(({ _id }) => (_id === undefined ? [] : [_id]));
  return { total: result?.hits?.total?.value ?? 0, productIds };
}

/** Returns each product once. Sold-out products come last, so they are left out until the last page has loaded (`isComplete`). */
export function listFoundProducts(pages: readonly Pick<FoundPage, 'products'>[] = [], isComplete: boolean): Product[] {
  const found = removeDuplicatesBy(
    pages.flatMap(({ products }) => products),
    'entity_id',
  );
  const inStock = found.filter((product) => product.in_stock);
  return isComplete ? [...inStock, ...found.filter((product) => !product.in_stock)] : inStock;
}

export const getNextOffset = ({ currentPageSize, totalSize, from }: Omit<FoundPage, 'products'>): number | undefined =>
  currentPageSize > 0 && currentPageSize < totalSize ? from + PAGE_SIZE : undefined;

export function useOldSearchInfiniteQuery({ searchValue }: { searchValue: string }) {
  const { storeId, expressStoreIds } = useSearchedStores();
  const locationParams = useLocationInfoForCatalogAPI();
  const hasDailyStore = useIsKlvDailyStoreActive();
  const config = useAppExpressConfig();
  const ignoreExpressMode = Number(config?.disable_in_search) === 1;
  // A search in express mode leaves out sold-out products.
  const isExpressSearch = useIsExpressMode() && config !== null && !ignoreExpressMode;
  const { api } = useCatalogApi({}, { showOutOfStockItems: isExpressSearch ? 0 : 1, ignoreExpressMode });

  return useInfiniteQuery({
    queryKey: [storeId, searchValue, Queries.SEARCH, 'old'],
    queryFn: async ({ pageParam: from }): Promise<FoundPage> => {
      const params = {
        from,
        min_match: 100,
        q: searchValue,
        size: PAGE_SIZE,
        ...locationParams,
        ...(expressStoreIds && { express_store_id: expressStoreIds }),
        ...(hasDailyStore && { klvd: 1 }),
      };
      const { total, productIds } = await oldSearchApi({ storeId, params });
      const products = productIds.length ? await api({ productIds }) : [];
      Analytics.trackSearch({ searchQuery: searchValue });
      return { products, from, currentPageSize: productIds.length, totalSize: total };
    },
    initialPageParam: 0,
    getNextPageParam: getNextOffset,
    enabled: searchValue.length >= SEARCH_VALUE_MIN_LENGTH,
    staleTime: 0,
    gcTime: 0,
  });
}
