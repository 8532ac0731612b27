import { getDisplayedProduct } from '@/components/product-card/displayed-product';

import { ProductModel, asRawProduct } from './product-model';

const raw = { entity_id: '1201', type_id: 'simple', name: 'Seer Fish', price: '100.1', final_price: '80.08', availabilities: ['1'] };

it.each([
  ['a plain product', {}, { in_stock: true, discount_percentage: 20, sell_by: 'kg', hasChildren: false }],
  ['a combo, and removes the prefix from its name', { combo: 1, name: 'Combo: (Fish & Chips)' }, { name: 'Fish & Chips', combo: true }],
  ['a product as a combo only if its flag is a number', { combo: '1' }, { combo: false }],
  [
    'a parent product with a single available variant',
    { child_products: ['a', 'b'], available_children: ['b'] },
    { hasChildren: true, singleChildId: 'b', in_stock: true },
  ],
  ['a parent product without available variants as out of stock', { child_products: ['a'], available_children: [] }, { in_stock: false }],
  [
    'the available variants from complete product records',
    { child_products: ['a'], varients: [{ ...raw, entity_id: 'a' }, { entity_id: 'b' }] },
    { available_children: ['a'] },
  ],
  ['a member price', { vip_price: '70' }, { subscriptionPrice: 70 }],
  ['invalid lists as empty lists', { availabilities: '', category_id: {} }, { in_stock: false, availabilities: [], category_id: [] }],
  [
    'a missing list of stores as undefined, not as an empty list',
    { availabilities: undefined },
    { in_stock: false, availabilities: undefined },
  ],
  [
    'invalid fields as empty values',
    { name: null, price: {}, final_price: [], availabilities: 'many', child_products: 7 },
    { name: '', in_stock: false, discount_percentage: 0 },
  ],
])('ProductModel reads %s', (_, fields, expected) => {
  expect(ProductModel({ ...raw, ...fields })).toMatchObject(expected);
});

it.each([
  ['accepts a product without a name', { name: null, short_name: 'Seer Fish' }, true],
  ['rejects a product with an invalid name', { name: {} }, false],
])('asRawProduct %s', (_, fields, isProduct) => {
  expect(asRawProduct({ ...raw, ...fields }) !== undefined).toBe(isProduct);
});

it("a member price that isn't lower than the normal price is ignored", () => {
  expect(ProductModel({ ...raw, vip_price: '80.08' })).not.toHaveProperty('subscriptionPrice');
});

it('getDisplayedProduct() returns a cut with `price_sync` instead of its parent, but with the image and URL key of the parent', () => {
  const parent = ProductModel({ ...raw, medium_image: 'parent.png', url_key: 'seer-fish' });
  const cut = ProductModel({ ...raw, entity_id: '1202', name: 'Seer Fish - Steaks', medium_image: 'cut.png', price_sync: 1 });
  expect(getDisplayedProduct(parent, cut)).toMatchObject({
    entity_id: '1202',
    medium_image: 'parent.png',
    url_key: 'seer-fish',
    parentEntityId: '1201',
  });
  expect(getDisplayedProduct(parent, { ...cut, price_sync: false })).toBe(parent);
});
