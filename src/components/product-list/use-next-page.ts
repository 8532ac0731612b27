import type { UseInfiniteQueryResult } from '@tanstack/react-query';
import { useEffect, useState } from 'react';

export interface PagedQuery extends Pick<UseInfiniteQueryResult, 'data' | 'hasNextPage' | 'isFetching' | 'isError'> {
  fetchNextPage: () => unknown;
}

/**
 * Goes on with a list whose end comes near. The list says so once: when that page is lost, `isLost` has the end of the
 * list offer it again, and it comes by itself with the next answer.
 */
export function useNextPage({ data, hasNextPage, isFetching, isError, fetchNextPage }: PagedQuery) {
  const [ended, setEnded] = useState<unknown>();
  const isWanted = hasNextPage && !isFetching && ended === data;
  const isLost = isWanted && isError;
  const isDue = isWanted && !isError;
  useEffect(() => {
    if (isDue) void fetchNextPage();
  }, [isDue, fetchNextPage]);
  const onEndReached = () => {
    if (isLost) void fetchNextPage();
    else setEnded(data);
  };
  return { isLost, onEndReached };
}
