import { Queries } from '@/core/constants';
import { queryClient } from '@/state/query-client';

/** The longest wait: an app in the background renders no frames, and products may take long to load. */
const LONGEST_WAIT_MS = 1000;

const PRODUCTS = { queryKey: [Queries.CATALOG] };

/** Resolves as soon as the query cache meets a condition. */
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

/** Resolves when no request for products is pending. */
const productsAnswered = () => cacheIs(() => !queryClient.isFetching(PRODUCTS));

/** Resolves when the first products have loaded, even if their request has yet to start. */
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

/** Resolves when the screen shows its first products. Use it to delay work that has no visible result. */
export const afterFirstPaint = () =>
  Promise.race([nextFrame().then(productsAnswered).then(nextFrame), new Promise<void>((resolve) => setTimeout(resolve, LONGEST_WAIT_MS))]);
