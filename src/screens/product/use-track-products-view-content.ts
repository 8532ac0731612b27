import { useEffect } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import type { ProductModel } from '@/core/records/product';

/** Tells the attribution service how long a product was looked at. */
export function useTrackProductsViewContent(product: ProductModel | undefined): void {
  useEffect(() => {
    if (!product) return undefined;
    AdjustAnalytics.trackViewContentStart();
    return () => AdjustAnalytics.trackViewContentEnd(product);
  }, [product]);
}
