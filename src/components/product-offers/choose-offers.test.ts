/*
 * Checks which offers `chooseOffers` picks for a limit and an optional extra discount. The result
 * is joined into one string, so a row can state the offers and the hint about others together.
 */
import { chooseOffers } from './choose-offers';

// The last row uses limit 0, where the extra discount takes no place away.
test.each([
  ['a product card shows its only offer', ['a'], 1, false, 'a'],
  ['a product card shows the first of two offers, and that there are others', ['a', 'b'], 1, false, 'a + others'],
  ['a product card with an extra discount shows only that there are offers', ['a', 'b'], 1, true, ' + others'],
  ['a product card with only an extra discount mentions no offers', [], 1, true, ''],
  ['an extra discount counts towards the limit of two offers', ['a', 'b', 'c'], 2, true, 'a + others'],
  ['the product screen shows all offers', ['a', 'b', 'c'], 0, true, 'abc'],
])('%s', (_where, offers, limit, hasExtraDiscount, seen) => {
  const { shown, hasOthers } = chooseOffers(offers, limit, hasExtraDiscount);
  expect(`${shown.join('')}${hasOthers ? ' + others' : ''}`).toBe(seen);
});
