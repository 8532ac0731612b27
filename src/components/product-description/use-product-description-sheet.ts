import { useCallback, useState } from 'react';

import { logSentry } from '@/core/crash-log';
import { productCache } from '@/core/product-cache';
import type { ProductModel } from '@/core/records/product';
import type { Id } from '@/core/records/server-values';
import { useNativeLanguage } from '@/state/customer';

import { describeProduct, type ProductDescription } from './product-description';

/**
 * Opens the description sheet for an item in the checkout. The product comes from a cache, which the cart screen fills when it renders
 * a cart item. If the customer never scrolled to an item of a long cart, the cache may lack its product. Then nothing opens.
 */
export function useProductDescriptionSheet() {
  const language = useNativeLanguage();
  const [descriptionData, setDescriptionData] = useState<ProductDescription | null>(null);
  const openDescriptionSheet = useCallback(
    (productId: Id) => {
      const cached = productCache.getItem(productId);
      if (!cached) {
        logSentry({ message: 'Product not found in cache for description sheet', extra: { productId } });
        return;
      }
      const { localizedNames, ...fields } = cached;
      setDescriptionData(describeProduct({ ...fields, ...localizedNames } as unknown as ProductModel, language));
    },
    [language],
  );
  const closeDescriptionSheet = useCallback(() => setDescriptionData(null), []);
  return { descriptionData, openDescriptionSheet, closeDescriptionSheet };
}
