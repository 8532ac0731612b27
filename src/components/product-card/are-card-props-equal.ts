import type { ProductModel } from '@/core/records/product';

interface WithProduct {
  product: ProductModel;
}

/**
 * Compares the props of a card for memo(). A refetched list may have hundreds of cards, so a card re-renders only if the product, its
 * prices or its stores have changed. All other props are ignored.
 */
export const areCardPropsEqual = ({ product: before }: WithProduct, { product: after }: WithProduct): boolean =>
  before.entity_id === after.entity_id &&
  before.final_price === after.final_price &&
  before.price === after.price &&
  String(before.availabilities) === String(after.availabilities);
