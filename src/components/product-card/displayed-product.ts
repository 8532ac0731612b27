import type { ProductModel } from '@/core/records/product';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';

const CHILD_CACHE_MS = 5 * 60_000;

/**
 * A product as a card shows it. A variant may have the image and the URL key of its parent. `own_image` and `own_url_key` then contain
 * the values of the variant itself.
 */
export type DisplayedProduct = ProductModel & {
  own_image?: string;
  own_url_key?: string;
  parentEntityId?: ProductModel['entity_id'];
};

const isChildEligibleForDisplay = (child: ProductModel): boolean => Boolean(child.is_klvd || child.price_sync || child.original_entity_id);

/**
 * Returns a variant with the image, URL key and description of its parent. A variant with an `original_entity_id` is
 * returned unchanged.
 */
export function createMergedProduct(parent: ProductModel, child: ProductModel): DisplayedProduct {
  if (child.original_entity_id) return child;
  return {
    ...child,
    medium_image: parent.medium_image,
    url_key: parent.url_key,
    visible_on_homepage: parent.visible_on_homepage,
    short_description: parent.short_description,
    own_image: child.medium_image,
    own_url_key: child.url_key,
    parentEntityId: parent.entity_id,
  };
}

/** Returns the product that a card shows for a parent with one available variant: the variant if it is eligible, otherwise the parent. */
export function getDisplayedProduct(parent: ProductModel, child: ProductModel | undefined): DisplayedProduct {
  return child && isChildEligibleForDisplay(child) ? createMergedProduct(parent, child) : parent;
}

export function useGetChildForSingleChildParent({ product }: { product: ProductModel }): DisplayedProduct {
  const { singleChildId } = product;
  const { data } = useCatalogQuery(
    { productIds: singleChildId ? [singleChildId] : [] },
    { isQueryEnabled: Boolean(singleChildId), cacheTime: CHILD_CACHE_MS },
  );
  return singleChildId ? getDisplayedProduct(product, data?.[0]) : product;
}
