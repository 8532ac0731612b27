import { canShowDiscountTag } from './discount-tag';

it.each([
  ['without a rule of the shop', undefined, 15, undefined],
  ['with its rule switched off', { active: 0, min_discount_percentage: 30 }, 15, undefined],
  ['with its rule', { active: 1, min_discount_percentage: '30' }, 30, undefined],
  ['in the daily store', { active: 1, min_discount_percentage: 30 }, 2, 1],
])('a discount tag needs the minimum percentage: %s', (_, config, least, isKlvd) => {
  expect(canShowDiscountTag(config, { discountPercentage: least, isKlvd })).toBe(true);
  expect(canShowDiscountTag(config, { discountPercentage: least - 1, isKlvd })).toBe(false);
});

it('an active configuration without a minimum percentage shows no tags', () => {
  expect(canShowDiscountTag({ active: 1 }, { discountPercentage: 90 })).toBe(false);
});
