import { queryOptions, useInfiniteQuery, useQuery, useQueryClient, type InfiniteData } from '@tanstack/react-query';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { AppStrings } from '@/core/app-strings';
import { Queries } from '@/core/constants';
import { logSentry } from '@/core/crash-log';
import { productCache } from '@/core/product-cache';
import type { ProductModel as Product } from '@/core/records/product';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { useCustomerId } from '@/state/customer';
import { useIsKlvDailyStoreActive } from '@/state/delivery-time';

import { _groupProducts, catalogApi, getNextFrom, type CatalogResponse } from './catalogue-api';
import { useCatalogApiURL, useCatalogCacheTime, useCatalogPageSize, useKlvDailyCatalogURL } from './catalogue-config';
import {
  _generateApiParamsFromOptions,
  useCatalogApiParams,
  type CatalogParams,
  type CatalogQueryConfig,
  type CatalogQueryIds,
} from './catalogue-params';

interface Page {
  from: number;
  size: number;
}

// TanStack Query's default `gcTime`. Lists that stay fresh for longer than this must also be cached for longer.
const DEFAULT_GC_SECONDS = 300;

/**
 * Returns the query key of a product list. The request parameters alone are not enough, because the list also depends on the
 * customer and on some options in `config`.
 */
function useCatalogQueryKey(params: CatalogParams, config: CatalogQueryConfig, pageSize?: number) {
  const { pinnedProductsIds, shouldShowVirtualProducts, isKlvDailyQuery } = config;
  return [Queries.CATALOG, params, pageSize, { pinnedProductsIds, shouldShowVirtualProducts, isKlvDailyQuery }, useCustomerId()] as const;
}

const isFilled = (list: readonly unknown[] | null | undefined): boolean => Boolean(list?.length);

export function useCatalogApi(ids: CatalogQueryIds, config: CatalogQueryConfig = {}) {
  const apiParams = useCatalogApiParams(ids, config);
  const catalogURL = useCatalogApiURL();
  const dailyURL = useKlvDailyCatalogURL();
  const isDailyUsable = useIsKlvDailyStoreActive() && Boolean(dailyURL);

  const request = (baseURL: string, requestedIds: CatalogQueryIds, page?: Page) =>
    catalogApi({
      baseURL,
      apiParams: {
        ...apiParams,
        ..._generateApiParamsFromOptions(requestedIds),
        ...(page && { size: page.size }),
        ...(page?.from && { from: page.from }),
      },
      shouldShowVirtualProducts: config.shouldShowVirtualProducts,
      ignoreGlobalErrorHandling: config.ignoreGlobalErrorHandling,
    });

  async function fetchList(requestedIds: CatalogQueryIds, page?: Page): Promise<CatalogResponse> {
    const { klvItems, klvDailyItems, klvdIndices } = _groupProducts(requestedIds);
    if (!isDailyUsable || !klvDailyItems.length) return request(catalogURL, requestedIds, page);
    if (!klvItems.length) return request(dailyURL, requestedIds, page);

    const selectIds = (items: Id[]): CatalogQueryIds => (requestedIds.productIds ? { productIds: items } : { urlKeys: items.map(String) });
    const main = await request(catalogURL, selectIds(klvItems), page);
    const [error, daily] = await to(request(dailyURL, selectIds(klvDailyItems), page));
    if (error) return main;
    const products = [...main.products];
    daily.products.forEach((product, position) => products.splice(klvdIndices[position] ?? products.length, 0, product));
    return {
      products,
      // Requests to the main store and the KLV Daily store use the same offset, so the longer response decides whether there
      // are more pages.
      received: Math.max(main.received, daily.received),
    };
  }

  const fetchPinned = (page?: Page) => fetchList({ productIds: config.pinnedProductsIds, categoryIds: ids.categoryIds, urlKeys: [] }, page);

  /** Removes pinned products from the list. The server may have replaced a pinned product with another one that has a different ID. */
  const withoutPinned = (products: readonly Product[], pinned: readonly Product[]) => {
    const pinnedIds = new Set([...(config.pinnedProductsIds ?? []), ...pinned.map(({ entity_id }) => entity_id)].map(String));
    return products.filter((product) => !pinnedIds.has(String(product.entity_id)));
  };

  return {
    apiParams,

    api: async (otherIds?: CatalogQueryIds): Promise<Product[]> => (await fetchList(otherIds ?? ids)).products,

    async apiWithPinnedProducts(): Promise<Product[]> {
      if (!isFilled(config.pinnedProductsIds)) return (await fetchList(ids)).products;
      const pinned = (await fetchPinned()).products;
      const { products } = await fetchList(ids);
      return pinned.length ? [...pinned, ...withoutPinned(products, pinned)] : products;
    },

    async pagedApi(page: Page, otherIds?: CatalogQueryIds): Promise<CatalogResponse> {
      const requestedIds = otherIds ?? ids;
      if (isFilled(config.pinnedProductsIds)) {
        const pinned = page.from === 0 ? (await fetchPinned(page)).products : [];
        const { products, received } = await fetchList(requestedIds, page);
        return { products: [...pinned, ...withoutPinned(products, pinned)], received };
      }
      if (!config.isKlvDailyQuery) return fetchList(requestedIds, page);
      if (!isDailyUsable) throw new Error(AppStrings.errors.SOMETHING_WENT_WRONG);
      return request(dailyURL, requestedIds, page);
    },
  };
}

function useCatalogQueryOptions(ids: CatalogQueryIds, config: CatalogQueryConfig) {
  const { apiParams, apiWithPinnedProducts } = useCatalogApi(ids, config);
  return queryOptions({
    queryKey: useCatalogQueryKey(apiParams, config),
    queryFn: async () => {
      const products = await apiWithPinnedProducts();
      if (config.shouldCacheProducts && products[0]) productCache.cacheItem(products[0]);
      return products;
    },
    enabled: config.isQueryEnabled ?? true,
    ...(config.cacheTime !== undefined && { staleTime: config.cacheTime, gcTime: config.cacheTime }),
    meta: {
      onError(error) {
        FirebaseAnalytics.trackEvent('invalid_product_url', { product: apiParams.url_keys || apiParams.prods });
        logSentry({
          message: 'CATALOG SERVICE :: Server Error',
          level: 'info',
          extra: { error, queryParams: apiParams },
        });
      },
    },
  });
}

/** Fetches a list of products without paging. */
export function useCatalogQuery(ids: CatalogQueryIds, config: CatalogQueryConfig = {}) {
  return useQuery(useCatalogQueryOptions(ids, config));
}

/** Prefetches a list that will render soon. */
export function usePrefetchCatalog(ids: CatalogQueryIds, config: CatalogQueryConfig): void {
  const options = useCatalogQueryOptions(ids, config);
  const client = useQueryClient();
  if (config.isQueryEnabled && !client.getQueryState(options.queryKey)) void client.prefetchQuery(options);
}

const toLists = ({ pages, pageParams }: InfiniteData<CatalogResponse, number>) => ({
  pageParams,
  pages: pages.map((page) => page.products),
});

/** Fetches a long list of products page by page. */
export function useCatalogInfiniteQuery(ids: CatalogQueryIds, config: CatalogQueryConfig = {}) {
  const { apiParams, pagedApi } = useCatalogApi(ids, config);
  const size = useCatalogPageSize();
  const cacheSeconds = useCatalogCacheTime();
  const hasFilter =
    isFilled(ids.urlKeys) ||
    isFilled(ids.productIds) ||
    isFilled(ids.categoryIds) ||
    isFilled(config.pinnedProductsIds) ||
    Boolean(config.isExpressOnlyQuery) ||
    Object.keys(config.priceRange ?? {}).length > 0;

  return useInfiniteQuery({
    queryKey: useCatalogQueryKey(apiParams, config, size),
    queryFn: ({ pageParam }) => pagedApi({ from: pageParam, size }),
    initialPageParam: 0,
    getNextPageParam: getNextFrom(size),
    select: toLists,
    enabled: Boolean(config.isQueryEnabled) && hasFilter,
    staleTime: config.cacheTime ?? cacheSeconds * 1000,
    ...(config.cacheTime === undefined && cacheSeconds > DEFAULT_GC_SECONDS && { gcTime: cacheSeconds * 1000 }),
  });
}
