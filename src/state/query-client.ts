import { MutationCache, QueryCache, QueryClient, type MutationOptions, type QueryFilters, type QueryKey } from '@tanstack/react-query';

import { fetchLatestInto, store } from '@/core/atoms';
import { GlobalError } from '@/core/errors';

import { globalErrorWriteAtom } from './global-error';

declare module '@tanstack/react-query' {
  interface Register {
    queryMeta: {
      /** Told once, after the last attempt failed. */
      onError?: (error: Error) => void;
      /** Nobody has asked for it: its failure opens no popup. */
      isQuiet?: boolean;
    };
  }
}

/** Only errors of this kind open the popup; whoever catches another one tells of it. */
export function showGlobalError(error: Error): void {
  if (error instanceof GlobalError) store.set(globalErrorWriteAtom, error);
}

/** Queries whose failure the shopper has just read. */
const refetchedQuietly = new Set<string>();

export const MOST_RETRIES = 3;

/**
 * The one cache of server data. Queries are asked three more times, after 1, 2 and 4 seconds. So does
 * `fetchQuery`: what a press waits for says `retry: false`. Mutations are never sent again, since an order
 * or a payment must not go out twice.
 */
export const queryClient = new QueryClient({
  queryCache: new QueryCache({
    onError(error, query) {
      query.meta?.onError?.(error);
      // Nobody misses what a page asked for that has been left; whoever fetches by hand tells by itself.
      const isMissed = query.getObserversCount() > 0 && !query.meta?.isQuiet && !refetchedQuietly.has(query.queryHash);
      if (isMissed) showGlobalError(error);
    },
  }),
  mutationCache: new MutationCache({
    onError(error, _variables, _result, mutation) {
      if (!mutation.options.onError) showGlobalError(error);
    },
  }),
  defaultOptions: {
    // Without a connection a call must fail, not wait: its loader would stay for ever.
    queries: {
      networkMode: 'always',
      refetchOnWindowFocus: false,
      refetchOnReconnect: false,
      retry: MOST_RETRIES,
    },
    mutations: { networkMode: 'always' },
  },
});

/** Fetches once more what has failed; a second failure opens no popup. */
export async function refetchFailedQuietly(filters: QueryFilters): Promise<void> {
  const failed = queryClient
    .getQueryCache()
    .findAll({ ...filters, type: 'active' })
    .filter(({ state }) => state.status === 'error');
  for (const { queryHash } of failed) refetchedQuietly.add(queryHash);
  await queryClient.refetchQueries({ predicate: (query) => failed.includes(query) });
  for (const { queryHash } of failed) refetchedQuietly.delete(queryHash);
}

/** Changes cached data as the shop has just changed its own. An answer that is on its way would take that back. */
export async function updateCachedData<Data>(queryKey: QueryKey, change: (data: Data) => Data): Promise<void> {
  const wasFetching = queryClient.isFetching({ queryKey }) > 0;
  await queryClient.cancelQueries({ queryKey });
  queryClient.setQueryData<Data>(queryKey, (data) => data && change(data));
  if (wasFetching) void queryClient.invalidateQueries({ queryKey });
}

/** `fetchLatestInto` for an entry of the cache. Queries that share one fetch by it too. */
export const fetchLatestIntoCache = <Data>(queryKey: QueryKey, fetch: () => Promise<Data>): Promise<Data> =>
  fetchLatestInto(queryClient.getQueryCache().build(queryClient, { queryKey }), fetch, (data) => queryClient.setQueryData(queryKey, data));

/** What a mutation is told; nothing where it asks for nothing. */
type Given<Variables> = void extends Variables ? [variables?: Variables] : [variables: Variables];

/** Runs a mutation from outside of screens, with the same error routing as `useMutation`. */
export function runMutation<Data, Variables = void>(
  options: MutationOptions<Data, Error, Variables>,
  ...[variables]: Given<Variables>
): Promise<Data> {
  return queryClient
    .getMutationCache()
    .build(queryClient, options)
    .execute(variables as Variables);
}

/** For what nobody has asked for, and for callers that say by themselves what a failure means: it opens no popup. */
export const runQuietly = <Data, Variables = void>(
  options: MutationOptions<Data, Error, Variables>,
  ...given: Given<Variables>
): Promise<Data> => runMutation({ ...options, onError: () => undefined }, ...given);
