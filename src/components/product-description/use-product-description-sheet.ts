import { useCallback, useState } from 'react';

import { logSentry } from '@/core/crash-log';
import { productCache } from '@/core/product-cache';
import type { ProductModel } from '@/core/records/product';
import type { Id } from '@/core/records/server-values';
import { useNativeLanguage } from '@/state/customer';

import { describeProduct, type ProductDescription } from './product-description';

/**
 * Opens the description sheet for an item in the checkout. Nothing opens if the product isn't cached, for example because the
 * customer has never scrolled to the item in a long cart.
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
