import type { ProductModel } from '@/core/records/product';

interface WithProduct {
  product: ProductModel;
}

/**
 * Compares the props of a product card for memo(). Ignores all props and fields except the product ID, `price`, `final_price` and the
 * stores, so that a refetched list doesn't re-render hundreds of cards.
 */
export const areCardPropsEqual = ({ product: before }: WithProduct, { product: after }: WithProduct): boolean =>
  before.entity_id === after.entity_id &&
  before.final_price === after.final_price &&
  before.price === after.price &&
  String(before.availabilities) === String(after.availabilities);
