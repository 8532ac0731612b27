import { canShowDiscountTag } from './discount-tag';

it.each([
  ['the standard minimum percentage without a configuration', undefined, 15, undefined],
  ['the standard minimum percentage if the configuration is inactive', { active: 0, min_discount_percentage: 30 }, 15, undefined],
  ['the configured minimum percentage', { active: 1, min_discount_percentage: '30' }, 30, undefined],
  ['a lower minimum percentage for KLV Daily products', { active: 1, min_discount_percentage: 30 }, 2, 1],
])('a discount tag needs %s', (_, config, minPercentage, isKlvd) => {
  expect(canShowDiscountTag(config, { discountPercentage: minPercentage, isKlvd })).toBe(true);
  expect(canShowDiscountTag(config, { discountPercentage: minPercentage - 1, isKlvd })).toBe(false);
});

it('products outside KLV Daily have no discount tags if the active configuration has no minimum percentage', () => {
  expect(canShowDiscountTag({ active: 1 }, { discountPercentage: 90 })).toBe(false);
});
