import { useEffect } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import type { ProductModel } from '@/core/records/product';

/** Logs to Adjust how long the customer has viewed the product. */
export function useTrackProductsViewContent(product: ProductModel | undefined): void {
  useEffect(() => {
    if (!product) return undefined;
    AdjustAnalytics.trackViewContentStart();
    return () => AdjustAnalytics.trackViewContentEnd(product);
  }, [product]);
}
