/*
 * Changes one field of a product at a time and checks whether `areCardPropsEqual` still treats
 * both props as the same.
 */
import type { ProductModel } from '@/core/records/product';

import { areCardPropsEqual } from './are-card-props-equal';

const fish = { entity_id: '1201', price: 450, final_price: 399, availabilities: ['1', '21'] } as Partial<ProductModel> as ProductModel;

// The last row passes a new array with the same stores. It counts as equal because both arrays
// become the string `1,21`; a comparison by reference would re-render the card.
it.each<[what: string, changed: Partial<ProductModel>, isSame: boolean]>([
  ['re-renders if the price has changed', { final_price: 379 }, false],
  ['re-renders if the price before the discount has changed', { price: 420 }, false],
  ['re-renders if a store no longer has the product', { availabilities: ['1'] }, false],
  ['re-renders if a different store has the product', { availabilities: ['1', '22'] }, false],
  ['re-renders for another product', { entity_id: '1202' }, false],
  ['does not re-render for the same data', { availabilities: ['1', '21'] }, true],
])('a product card %s', (_, changed, isSame) =>
  expect(areCardPropsEqual({ product: fish }, { product: { ...fish, ...changed } })).toBe(isSame),
);
