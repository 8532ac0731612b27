import { useEffect, useMemo } from 'react';

import { listFoundProducts, useOldSearchInfiniteQuery } from '@/features/catalogue/old-search';

import { SearchPage, type FoundProducts } from './search-page';

function useFoundProducts(searchValue: string): FoundProducts {
  const query = useOldSearchInfiniteQuery({ searchValue });
  const { data, hasNextPage, isFetching, isError, fetchNextPage } = query;
  const pages = data?.pages;
  const products = useMemo(() => listFoundProducts(pages, !hasNextPage), [pages, hasNextPage]);
  // The last loaded page may add no products to the list, for example because all of them are sold out. The customer then can't scroll
  // further, so load the next page here.
  const isStuck = hasNextPage && products.length === listFoundProducts(pages?.slice(0, -1), false).length;
  useEffect(() => {
    if (isStuck && !isFetching && !isError) void fetchNextPage();
  }, [isStuck, isFetching, isError, fetchNextPage]);
  return { query, products };
}

/** Search screen for the previous catalogue service, in case the server still uses it. */
export const SearchScreenOld = () => <SearchPage useFoundProducts={useFoundProducts} />;
