import { useMemo } from 'react';

import type { WidgetConfigItem } from '@/core/records/app-init';
import type { Id } from '@/core/records/server-values';
import { useCatalogQuery, usePrefetchCatalog } from '@/features/catalogue/catalogue-query';
import { useKLVCategoryMap } from '@/state/categories';

export const REFRESH_MS = 5 * 60_000;

/**
 * Returns the query parameters for the products of a widget. A widget has a list of products, a category, or both. If it has both, the
 * server leaves out listed products of other categories.
 */
function useProductsRequest(widget: WidgetConfigItem) {
  const category = useKLVCategoryMap()[String(widget.category ?? '')];
  const productIds = useMemo(() => [...new Set((widget.list ?? []) as Id[])], [widget.list]);
  return {
    category,
    ids: { productIds: productIds.length ? productIds : undefined, categoryIds: category?.categories },
    config: {
      pinnedProductsIds: category?.pinned_products,
      isQueryEnabled: productIds.length > 0 || Boolean(category?.categories?.length),
      cacheTime: REFRESH_MS,
      ignoreGlobalErrorHandling: true,
    },
  };
}

export function useWidgetProducts(widget: WidgetConfigItem) {
  const { category, ids, config } = useProductsRequest(widget);
  return { ...useCatalogQuery(ids, config), category, isQueryEnabled: config.isQueryEnabled };
}

/** Prefetches the products of a widget before the widget renders. */
export function usePrefetchWidgetProducts(widget: WidgetConfigItem): void {
  const { ids, config } = useProductsRequest(widget);
  usePrefetchCatalog(ids, config);
}
