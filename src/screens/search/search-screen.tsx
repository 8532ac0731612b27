import { useMemo } from 'react';

import { filterOutOfStockAndDuplicateProducts } from '@/core/product-list-filter';
import { useSearchInfiniteQuery } from '@/features/catalogue/search';

import { SearchPage, type FoundProducts } from './search-page';

function useFoundProducts(searchValue: string): FoundProducts {
  const query = useSearchInfiniteQuery({ searchValue });
  const products = useMemo(
    () =>
      filterOutOfStockAndDuplicateProducts(
        query.data?.pages.flatMap((page) => page.products),
        true,
        true,
      ),
    [query.data],
  );
  return { query, products };
}

export const SearchScreen = () => <SearchPage useFoundProducts={useFoundProducts} />;
