import { chooseOffers } from './choose-offers';

test.each([
  ['a card with one offer', ['a'], 1, false, 'a'],
  ['a card with two', ['a', 'b'], 1, false, 'a + others'],
  ['a card with an extra discount', ['a', 'b'], 1, true, ' + others'],
  ['a card with an extra discount alone', [], 1, true, ''],
  ['room for two, one taken by the extra discount', ['a', 'b', 'c'], 2, true, 'a + others'],
  ['a product page', ['a', 'b', 'c'], 0, true, 'abc'],
])('the offers to show: %s', (_where, offers, limit, hasExtraDiscount, seen) => {
  const { shown, hasOthers } = chooseOffers(offers, limit, hasExtraDiscount);
  expect(`${shown.join('')}${hasOthers ? ' + others' : ''}`).toBe(seen);
});
