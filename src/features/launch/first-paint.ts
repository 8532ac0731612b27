import { Queries } from '@/core/constants';
import { queryClient } from '@/state/query-client';

/** Time limit for `afterFirstPaint`: an app in the background renders no frames, and products may take long to load. */
const MAX_WAIT_MS = 1000;

const PRODUCTS = { queryKey: [Queries.CATALOG] };

/** Resolves as soon as the query cache meets a condition. */
const waitForQueryCache = (condition: () => boolean) =>
  new Promise<void>((resolve) => {
    const check = () => {
      if (!condition()) return;
      unsubscribe();
      resolve();
    };
    const unsubscribe = queryClient.getQueryCache().subscribe(check);
    check();
  });

/** Resolves when no request for products is pending. */
const pendingProductsLoaded = () => waitForQueryCache(() => !queryClient.isFetching(PRODUCTS));

/** Resolves when at least one request for products has succeeded or failed, and no other request for products is pending. */
export const firstProductsLoaded = () =>
  waitForQueryCache(
    () =>
      !queryClient.isFetching(PRODUCTS) &&
      queryClient
        .getQueryCache()
        .findAll(PRODUCTS)
        .some(({ state }) => state.status !== 'pending'),
  );

const nextFrame = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/**
 * Resolves when a frame has rendered and no request for products is pending, or after `MAX_WAIT_MS`. Use it to delay work that the
 * first screen doesn't need.
 */
export const afterFirstPaint = () =>
  Promise.race([nextFrame().then(pendingProductsLoaded).then(nextFrame), new Promise<void>((resolve) => setTimeout(resolve, MAX_WAIT_MS))]);
