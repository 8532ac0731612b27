import { useEffect, useMemo } from 'react';

import { CORLANE_MARKET, EXPRESS_SUB_CATEGORY, getIsExpressCategory } from '@/core/app-data-model';
import { filterOutOfStockAndDuplicateProducts } from '@/core/product-list-filter';
import type { Id } from '@/core/records/server-values';
import type { RouteParams } from '@/core/routes';
import { useCatalogInfiniteQuery } from '@/features/catalogue/catalogue-query';
import { useCategoryById, useGetProductsScreenData, useSubCategoriesFilters } from '@/features/catalogue/category-list';
import { useDealProducts, useProductsCollection } from '@/state/app-init';
import {
  useExpressCloseMessageById,
  useGetDefaultExpressStoreId,
  useIsExpressStoreOpenById,
  useIsExpressStoresCombined,
  useStoresSortedAscendingByClosingTime,
} from '@/state/stores';

import { getListRequest } from './list-request';
import { useMarketLocation } from './use-market-location';

function useExpressStoreId(storeIds: readonly Id[]) {
  const lastToClose = useStoresSortedAscendingByClosingTime().at(-1);
  const isCombined = useIsExpressStoresCombined();
  const defaultId = useGetDefaultExpressStoreId();
  return (isCombined ? lastToClose : storeIds[0]) || defaultId;
}

/** Loads the products for the route params, and returns them with the available filters. */
export function useProductList(params: RouteParams['Products']) {
  const { categoryId, expressStoreIds = [], subCategoryName } = params;
  const isExpress = getIsExpressCategory(categoryId);
  const category = useCategoryById(categoryId);
  const isMarket = category?.id === CORLANE_MARKET;
  const market = useMarketLocation(isMarket);

  const expressStoreId = useExpressStoreId(expressStoreIds);
  const isExpressOpen = useIsExpressStoreOpenById(expressStoreId);
  const closeMessage = useExpressCloseMessageById(expressStoreId);

  const filters = useSubCategoriesFilters({ categoryId, expressStoreId });
  const named = subCategoryName ? filters.find(({ label }) => label.toLowerCase() === subCategoryName.toLowerCase()) : undefined;
  const subCategoryId = params.subCategoryId || named?.id || '';
  const isExpressOnly = isExpress || subCategoryId === EXPRESS_SUB_CATEGORY;

  const screenData = useGetProductsScreenData({ categoryId, subCategoryId });
  const request = getListRequest({
    categoryId,
    category,
    filter: filters.find(({ id }) => id !== '' && id === subCategoryId),
    subCategoryId,
    screenData,
    collection: useProductsCollection(params.collection_id ?? ''),
    categoryCollection: useProductsCollection(category?.collection_id ?? ''),
    dealProducts: useDealProducts(),
  });
  const isClosed = isExpress && !isExpressOpen;
  const query = useCatalogInfiniteQuery(
    { categoryIds: request.categoryIds, productIds: request.productIds },
    {
      isExpressOnlyQuery: isExpressOnly,
      expressStoreId: isExpress ? expressStoreIds.join(',') : undefined,
      pinnedProductsIds: request.pinnedProductsIds,
      isKlvDailyQuery: Boolean(category?.isKlvd),
      isQueryEnabled: !market.needsLocation && !isClosed,
      priceRange: request.priceRange,
    },
  );
  const showsHidden = Boolean(category?.isKlvd || request.priceRange);
  const products = useMemo(() => filterOutOfStockAndDuplicateProducts(query.data?.pages.flat(), showsHidden), [query.data, showsHidden]);
  // If the list hides all products that have loaded so far, load the next page.
  const needsNextPage = query.isSuccess && !products.length && query.hasNextPage;
  const { fetchNextPage } = query;
  useEffect(() => {
    if (needsNextPage) void fetchNextPage();
  }, [needsNextPage, fetchNextPage, query.data]);
  return {
    category,
    isExpress,
    isMarket,
    market,
    expressStoreId,
    isClosed,
    closeMessage,
    filters: isClosed || request.isFixed ? [] : filters,
    subCategoryId,
    isExpressOnly,
    screenData,
    query,
    products,
    isEmpty: query.isSuccess && !products.length && !needsNextPage,
  };
}
