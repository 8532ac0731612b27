import { Queries } from '@/core/constants';
import { queryClient } from '@/state/query-client';

/** An app that is opened out of sight draws nothing, and products may be long in coming. */
const LONGEST_WAIT_MS = 1000;

const PRODUCTS = { queryKey: [Queries.CATALOG] };

/** Settles once the cache of server data is as wanted. */
const cacheIs = (isAsWanted: () => boolean) =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (!isAsWanted()) return;
      stop();
      resolve();
    };
    const stop = queryClient.getQueryCache().subscribe(look);
    look();
  });

/** Settles once no products are waited for. */
const productsAnswered = () => cacheIs(() => !queryClient.isFetching(PRODUCTS));

/** Settles once the first products are here, also when they have yet to be asked for. */
export const firstProductsLoaded = () =>
  cacheIs(
    () =>
      !queryClient.isFetching(PRODUCTS) &&
      queryClient
        .getQueryCache()
        .findAll(PRODUCTS)
        .some(({ state }) => state.status !== 'pending'),
  );

const nextFrame = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/** Settles once the page shows with its first products: for work that nobody looks at. */
export const afterFirstPaint = () =>
  Promise.race([nextFrame().then(productsAnswered).then(nextFrame), new Promise<void>((resolve) => setTimeout(resolve, LONGEST_WAIT_MS))]);
