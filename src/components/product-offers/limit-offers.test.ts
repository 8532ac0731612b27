/*
 * Checks how `limitOffers` shortens a list of offers. Letters stand for offers, and " + others" at
 * the end of the string means that `hasOthers` is true.
 */
import { limitOffers } from './limit-offers';

// Limit 1 with an extra discount leaves 0 places: two offers give only the note, and no offers
// give an empty string.
test.each([
  ['a product card shows its only offer', ['a'], 1, false, 'a'],
  ['a product card with two offers shows the first one and a note about the other', ['a', 'b'], 1, false, 'a + others'],
  ['a product card with an extra discount shows a note instead of the offers', ['a', 'b'], 1, true, ' + others'],
  ['a product card with an extra discount but no offers shows no note', [], 1, true, ''],
  ['with a limit of two, an extra discount leaves room for one offer', ['a', 'b', 'c'], 2, true, 'a + others'],
  ['the product screen shows all offers', ['a', 'b', 'c'], 0, true, 'abc'],
])('%s', (_where, offers, limit, hasExtraDiscount, seen) => {
  const { shown, hasOthers } = limitOffers(offers, limit, hasExtraDiscount);
  expect(`${shown.join('')}${hasOthers ? ' + others' : ''}`).toBe(seen);
});
