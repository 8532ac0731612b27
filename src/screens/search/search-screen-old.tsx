import { useEffect, useMemo } from 'react';

import { listFoundProducts, useOldSearchInfiniteQuery } from '@/features/catalogue/old-search';

import { SearchPage, type FoundProducts } from './search-page';

function useFoundProducts(searchValue: string): FoundProducts {
  const query = useOldSearchInfiniteQuery({ searchValue });
  const { data, hasNextPage, isFetching, isError, fetchNextPage } = query;
  const pages = data?.pages;
  const products = useMemo(() => listFoundProducts(pages, !hasNextPage), [pages, hasNextPage]);
  // Nobody can scroll on from a page that added nothing to the list.
  const isStuck = hasNextPage && products.length === listFoundProducts(pages?.slice(0, -1), false).length;
  useEffect(() => {
    if (isStuck && !isFetching && !isError) void fetchNextPage();
  }, [isStuck, isFetching, isError, fetchNextPage]);
  return { query, products };
}

/** Serves while the shop's catalogue still runs on its former service. */
export const SearchScreenOld = () => <SearchPage useFoundProducts={useFoundProducts} />;
