import type { UseInfiniteQueryResult } from '@tanstack/react-query';
import { useState } from 'react';

export interface PagedQuery extends Pick<UseInfiniteQueryResult, 'data' | 'hasNextPage' | 'isFetchingNextPage' | 'isFetchNextPageError'> {
  fetchNextPage: () => unknown;
}

/**
 * Fetches the next page when the end of a list comes near. The list calls `onEndReached` only once, so the screen has to offer a retry
 * while `hasNextPageFailed` is true, i.e. the request has failed. A refetch of the loaded pages doesn't change that.
 */
export function useNextPage({ data, hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage }: PagedQuery) {
  const [failedAfter, setFailedAfter] = useState<unknown>();
  if (isFetchNextPageError && failedAfter !== data) setFailedAfter(data);
  return {
    hasNextPageFailed: hasNextPage && !isFetchingNextPage && failedAfter === data,
    onEndReached() {
      if (hasNextPage && !isFetchingNextPage) void fetchNextPage();
    },
  };
}
