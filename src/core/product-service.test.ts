import { filterOutOfStockAndDuplicateProducts } from './product-list-filter';
import { formatPrice, trimPriceZeros, ProductService, formatCompactPrice } from './product-service';
import type { ProductModel } from './records/product';

const currency = '₹';

test.each([
  [120, '120'],
  [120.5, '120.50'],
  ['499.90', '499.90'],
  [99.999, '100'],
  [0, '0'],
  [-20.5, '-20.50'],
  [-0.001, '0'],
  // JavaScript stores 1.005 as a slightly smaller number, so it is rounded down.
  [1.005, '1'],
  [0.125, '0.13'],
  [-0.125, '-0.13'],
  [0.1 + 0.2, '0.30'],
  ['', ''],
  [' ', ''],
  [null, ''],
  [undefined, ''],
  [NaN, ''],
  ['free', ''],
  ['1,199', '1,199'],
])('formats the price %p as %p', (price, text) => {
  expect(formatPrice(price)).toBe(text);
});

test.each([
  ['149.0000', '149.00', '149'],
  ['99.90', '99.90', '99.9'],
  ['1.505', '1.505', '1.505'],
  ['1.500', '1.50', '1.5'],
  ['1200', '1200', '1200'],
  ['1,199', '1,199', '1,199'],
  [0.1 + 0.2 + 99.6, '99.89999999999999', '99.9'],
  [null, '', ''],
])('trimPriceZeros and formatCompactPrice format the price %p as %p and %p', (price, sent, short) => {
  expect([trimPriceZeros(price), formatCompactPrice(price)]).toEqual([sent, short]);
});

test.each([
  ['half a kilogram without a minimum quantity', { sell_by: 'kg' }, '₹300', '₹400'],
  ['the minimum quantity of a product sold by weight', { sell_by: 'kg', min_sale_qty: 1.5 }, '₹900', '₹1200'],
  ['half a kilogram of a parent product', { sell_by: 'kg', min_sale_qty: 1.5, hasChildren: true }, '₹300', '₹400'],
  ['one pack, even if the minimum quantity is higher', { sell_by: 'pack', min_sale_qty: 2 }, '₹600', '₹800'],
])('a product card shows the price for %s', (_what, fields, selling, original) => {
  const product = { ...fields, price: '800', final_price: 600 };
  expect(ProductService.getSellingDisplayPrice({ product, currency })).toBe(selling);
  expect(ProductService.getOriginalDisplayPrice({ product, currency })).toBe(original);
});

test('a product card shows no price for a product without a valid price', () => {
  expect(ProductService.getSellingDisplayPrice({ product: { sell_by: 'kg' }, currency })).toBe('');
  expect(ProductService.getOriginalDisplayPrice({ product: { price: 'n/a' }, currency })).toBe('');
  expect(ProductService.getSubscriptionPrice({ product: { sell_by: 'kg', min_sale_qty: 0.25, subscriptionPrice: 333.33 } })).toBe(83.33);
  expect(ProductService.getSubscriptionCashback({ product: { subscriptionCashback: null } })).toBeNull();
});

test.each([
  [500, 332, 33],
  ['500', '333', 33],
  [100.1, 80.08, 20],
  [500, 500, 0],
  [500, 600, 0],
  [null, 300, 0],
  [500, undefined, 0],
  [500, '', 0],
])('the discount from %j to %j is %d percent', (price, finalPrice, percent) => {
  expect(ProductService.getDiscountPercentage({ price, final_price: finalPrice })).toBe(percent);
});

test('the price for 500 g is half the price per kilogram', () => {
  expect(ProductService.getQuantityInfoBy500g(450, currency)).toBe('₹225 /500g');
  expect(ProductService.getQuantityInfoBy500g(451, currency)).toBe('₹225.5 /500g');
  expect(ProductService.getQuantityInfoBy500g(0, currency)).toBe('');
});

const name = 'Seer Fish - Large - Steaks (Skin on)';
const product = { name, short_name: 'Seer', name_alias: ' Surmai ', name_malayalam: ' Neymeen ', subtitle: 'Sea | Fresh' };

test('reads the fish and the cut from the name "Seer Fish - Large - Steaks"', () => {
  expect(ProductService.getProductDisplayName(product)).toBe('Seer Fish');
  expect(ProductService.getProductDisplayName({ ...product, name_alias: '' })).toBe('Seer');
  expect(ProductService.getCutName({ name })).toBe('Steaks (Skin on)');
  expect(ProductService.getCutName({ name, short: true })).toBe('Steaks');
  expect(ProductService.getCutName({ name: 'Seer Fish (Large)', short: true })).toBe('');
});

test('the secondary label contains the alias and the name in the customer’s language', () => {
  expect(ProductService.getSecondaryLabel({ product, language: 'malayalam' })).toBe('Surmai / Neymeen');
  expect(ProductService.getSecondaryLabel({ product, language: 'tamil' })).toBe('Surmai');
  expect(ProductService.getSecondaryLabel({ product: { ...product, name_alias: '' }, language: 'malayalam' })).toBe('Neymeen');
});

test('the parts of the subtitle are the product’s tags', () => {
  expect(ProductService.getProductTags(product)).toEqual(['Sea', 'Fresh']);
});

test('does not fail on a product with invalid values', () => {
  const invalid = { name: 5, name_alias: {}, subtitle: 7, price: {}, final_price: [], sell_by: 'kg', min_sale_qty: 'x' };
  for (const product of [invalid as unknown as ProductModel, null, undefined]) {
    const request = { product, currency, language: 'hindi' };
    expect(ProductService.getSellingDisplayPrice(request)).toBe('');
    expect(ProductService.getSecondaryLabel(request)).toBe('');
    expect(() => [
      ProductService.getQuantityInfo(product),
      ProductService.getQuantityInfoInCart(request),
      ProductService.getProductDisplayName(product),
      ProductService.getProductTags(product),
      ProductService.getProductImages(product),
      ProductService.canShowOnHomePage(product),
    ]).not.toThrow();
  }
});

describe('a list of products', () => {
  const item = (entity_id: string, fields: object = {}) =>
    ({ entity_id, type_id: 'simple', in_stock: true, visible_on_homepage: true, ...fields }) as ProductModel;
  const ids = (...request: Parameters<typeof filterOutOfStockAndDuplicateProducts>) =>
    filterOutOfStockAndDuplicateProducts(...request).map((product) => product.entity_id);

  test('replaces a parent with its only available variant if it contains both', () => {
    const parent = item('1', { hasChildren: true, available_children: ['3'] });
    const variant = item('3', { type_id: 'configurable' });
    expect(ids([parent, item('2'), variant])).toEqual(['3', '2']);
    expect(ids([variant, item('2'), parent])).toEqual(['3', '2']);
    expect(ids([parent, item('2')])).toEqual(['1', '2']);
    expect(ids([parent, item('9', { original_entity_id: '3' }), item('3')])).toEqual(['9']);
  });

  test('omits sold-out products and hidden parents, unless requested', () => {
    const products = [
      item('1', { in_stock: false }),
      item('2', { type_id: 'configurable', visible_on_homepage: false }),
      item('3', { visible_on_homepage: false }),
      item('3'),
    ];
    expect(ids(products)).toEqual(['3']);
    expect(ids(products, true)).toEqual(['2', '3']);
    expect(ids(products, true, true)).toEqual(['1', '2', '3']);
    expect(ids(null)).toEqual([]);
  });
});
