import type { UseInfiniteQueryResult } from '@tanstack/react-query';
import { useState } from 'react';

export interface PagedQuery extends Pick<UseInfiniteQueryResult, 'data' | 'hasNextPage' | 'isFetchingNextPage' | 'isFetchNextPageError'> {
  fetchNextPage: () => unknown;
}

/**
 * Goes on with a list as its end comes near. The list says that only once: where the next page was lost, its end offers
 * to ask again, also after what is above was fetched anew.
 */
export function useNextPage({ data, hasNextPage, isFetchingNextPage, isFetchNextPageError, fetchNextPage }: PagedQuery) {
  const [lostBehind, setLostBehind] = useState<unknown>();
  if (isFetchNextPageError && lostBehind !== data) setLostBehind(data);
  return {
    isLost: hasNextPage && !isFetchingNextPage && lostBehind === data,
    onEndReached() {
      if (hasNextPage && !isFetchingNextPage) void fetchNextPage();
    },
  };
}
