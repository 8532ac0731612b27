import { Queries } from '@/core/constants';
import { queryClient } from '@/state/query-client';

/** An app that is opened out of sight draws nothing, and products may be long in coming. */
const LONGEST_WAIT_MS = 1000;

/** Settles once no products are waited for. */
export const productsAnswered = () =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (queryClient.isFetching({ queryKey: [Queries.CATALOG] })) return;
      stop();
      resolve();
    };
    const stop = queryClient.getQueryCache().subscribe(look);
    look();
  });

const nextFrame = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/** Settles once the page shows with its first products: for work that nobody looks at. */
export const afterFirstDrawing = () =>
  Promise.race([
    nextFrame().then(productsAnswered).then(nextFrame),
    new Promise<void>((resolve) => setTimeout(resolve, LONGEST_WAIT_MS)),
  ]);
