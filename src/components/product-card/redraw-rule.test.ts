/*
 * Tests which product changes make a card redraw, one changed field at a time.
 */
import type { ProductModel } from '@/core/records/product';

import { isSameOnCard } from './redraw-rule';

/**
 * Has only the fields that the rule compares, hence the double cast.
 */
const fish = { entity_id: '1201', price: 450, final_price: 399, availabilities: ['1', '21'] } as Partial<ProductModel> as ProductModel;

// The last case passes a new array with equal content: both become "1,21", so the card isn't
// redrawn. The case with "22" keeps the length but changes the content.
it.each<[what: string, changed: Partial<ProductModel>, isSame: boolean]>([
  ['another price', { final_price: 379 }, false],
  ['another price before the discount', { price: 420 }, false],
  ['a store that has run out of it', { availabilities: ['1'] }, false],
  ['a store that has taken the place of another', { availabilities: ['1', '22'] }, false],
  ['another product', { entity_id: '1202' }, false],
  ['the same again', { availabilities: ['1', '21'] }, true],
])('whether a product card re-renders: %s', (_, changed, isSame) =>
  expect(isSameOnCard({ product: fish }, { product: { ...fish, ...changed } })).toBe(isSame),
);
