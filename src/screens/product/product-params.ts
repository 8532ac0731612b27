import type { Id } from '@/core/records/server-values';
import type { RouteParams } from '@/core/routes';

interface RequestedProduct {
  urlKeys?: string[];
  productIds?: Id[];
}

/** Returns the URL key or the ID of the product, depending on `hasUrlKey`. Returns null if the parameters don't contain this value. */
export function getRequestedProduct({ hasUrlKey, urlKey, productId }: RouteParams['Product']): RequestedProduct | null {
  if (hasUrlKey === 1) return urlKey ? { urlKeys: [urlKey] } : null;
  return hasUrlKey === 0 && productId ? { productIds: [productId] } : null;
}
