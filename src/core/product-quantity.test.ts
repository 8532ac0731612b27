import { formatWeight, getQuantityInfo, getQuantityInfoInCart } from './product-quantity';

const fish = { sell_by: 'kg', type_id: 'configurable', min_sale_qty: 0.5, weight_ratio: 1.5 } as const;

test.each([
  [500, '500g'],
  [999.5, '999.5g'],
  [1000, '1kg'],
  [1005, '1kg'],
  [1234, '1.23kg'],
  [0.1 * 3 * 1000, '300g'],
  [999.9999999999999, '1kg'],
])('formats %d grams as %s', (grams, text) => {
  expect(formatWeight(grams)).toBe(text);
});

test.each([
  ['the net and the gross weight', fish, 'Net: 500g | Gross: 750g'],
  ['one weight if the net and the gross weight are equal', { ...fish, weight_ratio: 1 }, '500g'],
  ['one weight for a product that is sold whole', { ...fish, type_id: 'simple' }, '500g'],
  ['500g for a parent product, because its price is for 500g', { ...fish, hasChildren: true }, '500g'],
  ['500g if the weight is unknown, because the price is then for 500g', { sell_by: 'kg' }, '500g'],
  ['the size from the server', { sell_by: 'pack', size: '6 pcs' }, '6 pcs'],
  ['the number of packs without a size', { sell_by: 'pack' }, '1 pack'],
  ['the short label of a combo without a size', { ...fish, combo: true }, 'Combo Pack'],
] as const)('a product card shows %s', (_what, product, text) => {
  expect(getQuantityInfo(product)).toBe(text);
});

test.each([
  ['cut fish', fish, 1, 'Net: 1kg | Gross: 1.5kg'],
  ['cut fish not yet in the cart', fish, 0, 'Net: 500g | Gross: 750g'],
  ['three times 0.1 kg', { ...fish, min_sale_qty: 0.1, weight_ratio: 1 }, 0.1 * 3, '300g'],
  ['a whole fish', { sell_by: 'kg', type_id: 'simple' }, 0.25, '250g'],
  ['a whole fish not yet in the cart', { sell_by: 'kg', type_id: 'simple' }, 0, ''],
  ['fish of unknown weight', { sell_by: 'kg', type_id: 'configurable' }, 1, ''],
  ['packs', { sell_by: 'pack', min_sale_qty: 2 }, 3, '6 pack'],
  ['a combo', { combo: true, size: 'Serves 4' }, 2, 'Serves 4'],
] as const)('getQuantityInfoInCart formats the quantity of %s', (_what, product, itemQuantityInCart, text) => {
  expect(getQuantityInfoInCart({ product, itemQuantityInCart })).toBe(text);
});
