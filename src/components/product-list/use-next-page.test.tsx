/*
 * Checks that a failed request for the next page stays reported after the loaded pages were
 * fetched again. The steps build on each other: page 0 loads, page 1 fails, a refetch succeeds,
 * and a retry then loads page 1. `isLost` switches the failure on and off between them.
 */
import { QueryClientProvider, useInfiniteQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react';

import { queryClient } from '@/state/query-client';

import { useNextPage } from './use-next-page';

it('after a refetch that returns the same products, a list still reports that the next page could not be loaded', async () => {
  let isLost = true;
  const queryFn = async ({ pageParam }: { pageParam: number }) => {
    // The first `pageParam` is 0 and thus falsy, so page 0 loads even while `isLost` is true.
    if (pageParam && isLost) throw new Error('No connection');
    return pageParam;
  };
  const useList = () => {
    const query = useInfiniteQuery({
      queryKey: ['list'],
      queryFn,
      initialPageParam: 0,
      getNextPageParam: (last) => last + 1,
      retry: false,
    });
    return { query, ...useNextPage(query) };
  };
  const { result } = renderHook(useList, {
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });
  const pages = () => result.current.query.data?.pages;
  await waitFor(() => expect(pages()).toEqual([0]));
  act(() => result.current.onEndReached());
  await waitFor(() => expect(result.current.hasNextPageFailed).toBe(true));
  expect(pages()).toEqual([0]);

  // A refetch of the loaded pages succeeds, but the next page is still missing.
  await act(() => result.current.query.refetch());
  // The query has no error any more, so the next expectation can hold only through the state that
  // `useNextPage` keeps.
  await waitFor(() => expect(result.current.query.isError).toBe(false));
  expect(result.current.hasNextPageFailed).toBe(true);
  isLost = false;
  act(() => result.current.onEndReached());
  await waitFor(() => expect(pages()).toEqual([0, 1]));
  expect(result.current.hasNextPageFailed).toBe(false);
});
