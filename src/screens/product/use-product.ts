import { createMergedProduct, type DisplayedProduct } from '@/components/product-card/displayed-product';
import type { ProductModel } from '@/core/records/product';
import type { RouteParams } from '@/core/routes';
import { useCatalogCacheTime } from '@/features/catalogue/catalogue-config';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';

import { getRequestedProduct } from './product-params';

const NONE: ProductModel[] = [];

/** Returns whether the product screen shows this child product as a variant. */
const isVariant = ({ type_id, is_klvd, price_sync }: ProductModel): boolean => type_id !== 'configurable' || Boolean(is_klvd || price_sync);

export interface LoadedProduct {
  /** The product to show. If only one variant is available, this is the variant. */
  product: DisplayedProduct;
  /** The product as the catalogue returns it. */
  parent: ProductModel;
  variants: ProductModel[];
  isInStock: boolean;
}

export function combine(parent: ProductModel, children: ProductModel[]): LoadedProduct {
  const variants = children.filter(isVariant);
  const onlyVariant = parent.singleChildId ? variants[0] : undefined;
  const product = onlyVariant ? createMergedProduct(parent, onlyVariant) : parent;
  const remaining = product === parent ? variants : NONE;
  const isEmptyParent = product.type_id === 'simple' && Boolean(product.child_products?.length);
  return { product, parent, variants: remaining, isInStock: remaining.length ? product.in_stock : product.in_stock && !isEmptyParent };
}

type ProductState =
  // `parent` is set if the product has loaded but its variants have not.
  | { kind: 'loading'; parent?: ProductModel }
  | { kind: 'failed'; parent?: ProductModel; retry: () => unknown }
  | ({ kind: 'loaded' } & LoadedProduct);

/** Loads the product in the route params and its variants. `retry` repeats the request that has failed. */
export function useProduct(params: RouteParams['Product']): ProductState {
  const requested = getRequestedProduct(params);
  const ignoreExpressMode = Boolean(params.ignoreExpressMode);
  const isExpressOnlyQuery = Boolean(params.isExpressOnlyMode);
  const cacheSeconds = useCatalogCacheTime();

  const found = useCatalogQuery(requested ?? {}, {
    shouldShowDescription: true,
    showOutOfStockItems: 1,
    ignoreExpressMode,
    isExpressOnlyQuery,
    ignoreGlobalErrorHandling: true,
    isQueryEnabled: requested !== null,
  });
  const parent = found.data?.[0];
  const childIds = parent?.hasChildren ? parent.available_children : NONE.map(({ entity_id }) => entity_id);
  const hasChildren = childIds.length > 0;
  const children = useCatalogQuery(
    { productIds: childIds },
    {
      shouldShowDescription: true,
      // Request the variants from the same stores as the parent. Otherwise, all variants could be missing, and the product would
      // count as sold out.
      ignoreExpressMode,
      isExpressOnlyQuery,
      isQueryEnabled: hasChildren,
      cacheTime: cacheSeconds * 1000,
    },
  );

  if (found.isLoading) return { kind: 'loading' };
  if (!parent) return { kind: 'failed', retry: () => (requested ? found.refetch() : undefined) };
  if (hasChildren && !children.data) {
    return children.isFetching ? { kind: 'loading', parent } : { kind: 'failed', parent, retry: children.refetch };
  }
  return { kind: 'loaded', ...combine(parent, children.data ?? NONE) };
}
