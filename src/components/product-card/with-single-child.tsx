import { memo, type ComponentType } from 'react';

import type { ProductModel } from '@/core/records/product';

import { useGetChildForSingleChildParent } from './displayed-product';
import { areCardPropsEqual } from './are-card-props-equal';

/**
 * Wraps a product card in memo(). If only one variant of a product is available, the card can show this variant instead. Only the
 * cards of such products call the hook that fetches the variant, because a list may have hundreds of cards.
 */
export function withSingleChild<Props extends { product: ProductModel }>(Card: ComponentType<Props>) {
  const SingleVariantCard = (props: Props) => <Card {...props} product={useGetChildForSingleChildParent(props)} />;
  const AnyCard = (props: Props) => (props.product.singleChildId ? <SingleVariantCard {...props} /> : <Card {...props} />);
  return memo(AnyCard, areCardPropsEqual);
}
