/*
 * Maps the fields of a product to the props of `ProductOffers` and adds the currency of the app,
 * so that callers pass just the product and, if needed, the top border and style.
 */
import type { ProductModel } from '@/core/records/product';
import { useCurrency } from '@/state/app-init';

import { ProductOffers, type ProductOffersProps } from '../product-offers/product-offers';

interface CardOffersProps extends Pick<ProductOffersProps, 'showTopBorder' | 'style'> {
  product: ProductModel;
}

/** What a card says of the offers for its product. */
export function CardOffers({ product, ...look }: CardOffersProps) {
  return (
    <ProductOffers
      productId={product.entity_id}
      categoryIds={product.category_id}
      availabilities={product.availabilities}
      extraDiscount={product.extra_discount}
      currency={useCurrency()}
      {...look}
    />
  );
}
