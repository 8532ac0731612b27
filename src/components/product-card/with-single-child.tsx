import { memo, type ComponentType } from 'react';

import type { ProductModel } from '@/core/records/product';

import { useGetChildForSingleChildParent } from './displayed-product';
import { isSameOnCard } from './redraw-rule';

/**
 * Makes a card that shows a parent with one variant left as that variant. The child has to be asked for:
 * all other cards, drawn by the hundred, are spared the question.
 */
export function withSingleChild<Props extends { product: ProductModel }>(Card: ComponentType<Props>) {
  const OfChild = (props: Props) => <Card {...props} product={useGetChildForSingleChildParent(props)} />;
  const OfAny = (props: Props) => (props.product.singleChildId ? <OfChild {...props} /> : <Card {...props} />);
  return memo(OfAny, isSameOnCard);
}
