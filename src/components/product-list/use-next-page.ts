import type { UseInfiniteQueryResult } from '@tanstack/react-query';
import { useState } from 'react';

export interface PagedQuery extends Pick<UseInfiniteQueryResult, 'data' | 'hasNextPage' | 'isFetchingNextPage' | 'isFetchNextPageError'> {
  fetchNextPage: () => unknown;
}

/**
 * Fetches the next page when the customer scrolls near the end of a list. If the request fails, `hasNextPageFailed` is true, and the
 * screen has to offer a retry, because the list doesn't call `onEndReached` again while it stays at the end.
 */
export function useNextPage({ data, hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage }: PagedQuery) {
  const [failedAfter, setFailedAfter] = useState<unknown>();
  // A refetch of the loaded pages resets `isFetchNextPageError`, although the next page is missing. Keep the error until `data` changes.
  if (isFetchNextPageError && failedAfter !== data) setFailedAfter(data);
  return {
    hasNextPageFailed: hasNextPage && !isFetchingNextPage && failedAfter === data,
    onEndReached() {
      if (hasNextPage && !isFetchingNextPage) void fetchNextPage();
    },
  };
}
