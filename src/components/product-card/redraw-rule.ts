import type { ProductModel } from '@/core/records/product';

interface WithProduct {
  product: ProductModel;
}

/** Cards are drawn by the hundred: a refetched list redraws only those whose price or stores changed. */
export const isSameOnCard = ({ product: before }: WithProduct, { product: after }: WithProduct): boolean =>
  before.entity_id === after.entity_id &&
  before.final_price === after.final_price &&
  before.price === after.price &&
  String(before.availabilities) === String(after.availabilities);
