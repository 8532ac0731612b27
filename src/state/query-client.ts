import { MutationCache, QueryCache, QueryClient, type MutationOptions, type QueryFilters, type QueryKey } from '@tanstack/react-query';

import { fetchLatestInto, store } from '@/core/atoms';
import { GlobalError } from '@/core/errors';

import { globalErrorWriteAtom } from './global-error';

declare module '@tanstack/react-query' {
  interface Register {
    queryMeta: {
      /** Called after the last retry has failed. */
      onError?: (error: Error) => void;
      /** True for background requests, whose errors open no popup. */
      isQuiet?: boolean;
    };
  }
}

/** Shows a GlobalError in the error popup. Callers handle all other errors themselves. */
export function showGlobalError(error: Error): void {
  if (error instanceof GlobalError) store.set(globalErrorWriteAtom, error);
}

/** The queries that `refetchFailedQuietly` is refetching. The customer has already seen their errors. */
const queriesWithShownError = new Set<string>();

export const MAX_RETRIES = 3;

/**
 * Caches the responses of queries.
 * By default, queries are retried three times, after 1, 2 and 4 seconds. This includes `fetchQuery`: use `retry: false` if the
 * customer is waiting for the result of a tap. Mutations aren't retried, because an order or a payment must not be sent
 * twice.
 */
export const queryClient = new QueryClient({
  queryCache: new QueryCache({
    onError(error, query) {
      query.meta?.onError?.(error);
      // Without an observer, the screen was closed, or the caller of `fetchQuery` handles the error.
      const isUnhandled = query.getObserversCount() > 0 && !query.meta?.isQuiet && !queriesWithShownError.has(query.queryHash);
      if (isUnhandled) showGlobalError(error);
    },
  }),
  mutationCache: new MutationCache({
    onError(error, _variables, _result, mutation) {
      if (!mutation.options.onError) showGlobalError(error);
    },
  }),
  defaultOptions: {
    // Without a connection, requests must fail instead of being paused. Otherwise their loader would stay until the connection is back.
    queries: {
      networkMode: 'always',
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
      retry: MAX_RETRIES,
    },
    mutations: { networkMode: 'always' },
  },
});

/** Refetches failed queries that a mounted component uses. If they fail again, no popup opens. */
export async function refetchFailedQuietly(filters: QueryFilters): Promise<void> {
  const failed = queryClient
    .getQueryCache()
    .findAll({ ...filters, type: 'active' })
    .filter(({ state }) => state.status === 'error');
  for (const { queryHash } of failed) queriesWithShownError.add(queryHash);
  await queryClient.refetchQueries({ predicate: (query) => failed.includes(query) });
  for (const { queryHash } of failed) queriesWithShownError.delete(queryHash);
}

/**
 * Updates cached data after the same change on the server. Cancels running requests first, because their outdated
 * response would undo the update.
 */
export async function updateCachedData<Data>(queryKey: QueryKey, change: (data: Data) => Data): Promise<void> {
  const wasFetching = queryClient.isFetching({ queryKey }) > 0;
  await queryClient.cancelQueries({ queryKey });
  queryClient.setQueryData<Data>(queryKey, (data) => data && change(data));
  if (wasFetching) void queryClient.invalidateQueries({ queryKey });
}

/**
 * Fetches data and stores it in the query cache. Fetches again if the response is outdated (see `fetchLatestInto`). The `queryFn`
 * of the same query has to call this function, too. Otherwise, its older response could replace a newer one.
 */
export const fetchLatestIntoCache = <Data>(queryKey: QueryKey, fetch: () => Promise<Data>): Promise<Data> =>
  fetchLatestInto(queryClient.getQueryCache().build(queryClient, { queryKey }), fetch, (data) => queryClient.setQueryData(queryKey, data));

/** The variables of a mutation as an argument, which is optional if the mutation has no variables. */
type MutationArguments<Variables> = void extends Variables ? [variables?: Variables] : [variables: Variables];

/** Runs a mutation outside of a component, like `mutateAsync` of `useMutation`. */
export function runMutation<Data, Variables = void>(
  options: MutationOptions<Data, Error, Variables>,
  ...[variables]: MutationArguments<Variables>
): Promise<Data> {
  return queryClient
    .getMutationCache()
    .build(queryClient, options)
    .execute(variables as Variables);
}

/** Runs a mutation without an error popup, for background requests and for callers that show errors themselves. */
export const runQuietly = <Data, Variables = void>(
  options: MutationOptions<Data, Error, Variables>,
  ...args: MutationArguments<Variables>
): Promise<Data> => runMutation({ ...options, onError: () => undefined }, ...args);
