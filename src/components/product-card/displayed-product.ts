import type { ProductModel } from '@/core/records/product';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';

const CHILD_CACHE_MS = 5 * 60_000;

/** A product as a card shows it; a merged variant keeps the addresses of both. */
export type DisplayedProduct = ProductModel & {
  own_image?: string;
  own_url_key?: string;
  parentEntityId?: ProductModel['entity_id'];
};

const isChildEligibleForDisplay = (child: ProductModel): boolean => Boolean(child.is_klvd || child.price_sync || child.original_entity_id);

/** A parent in the shape of one of its variants; a variant that stands for another product stays as it came. */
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

/** On a card, a parent with one variant left is sold as that variant if it may stand by itself. */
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
