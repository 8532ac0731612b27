/*
 * Passes the offer-related fields of a product and the app's currency to `ProductOffers`. The
 * display props go through unchanged, so a caller that sets no `truncateLimit` gets the default of
 * one box.
 */
import type { ProductModel } from '@/core/records/product';
import { useCurrency } from '@/state/app-init';

import { ProductOffers, type ProductOffersProps } from './product-offers';

interface OffersOfProductProps extends Pick<ProductOffersProps, 'showTopBorder' | 'isProductScreen' | 'truncateLimit' | 'style'> {
  product: ProductModel;
}

export function OffersOfProduct({ product, ...look }: OffersOfProductProps) {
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
