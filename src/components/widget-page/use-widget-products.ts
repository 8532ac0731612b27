import { useMemo } from 'react';

import type { WidgetConfigItem } from '@/core/records/app-init';
import type { Id } from '@/core/records/server-values';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';
import { useKLVCategoryMap } from '@/state/categories';

export const REFRESH_MS = 5 * 60_000;

/** Products that the server chose for a widget: a list of its own, or the best of a category. */
export function useWidgetProducts(widget: WidgetConfigItem, isAskedAhead = false) {
  const category = useKLVCategoryMap()[String(widget.category ?? '')];
  const productIds = useMemo(() => [...new Set((widget.list ?? []) as Id[])], [widget.list]);
  const isAsking = productIds.length > 0 || Boolean(category?.categories?.length);
  const query = useCatalogQuery(
    { productIds: productIds.length ? productIds : undefined, categoryIds: category?.categories },
    {
      pinnedProductsIds: category?.pinned_products,
      isQueryEnabled: isAsking,
      cacheTime: REFRESH_MS,
      ignoreGlobalErrorHandling: true,
      isAskedAhead,
    },
  );
  return { ...query, category, isAsking };
}
