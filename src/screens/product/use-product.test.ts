import { ProductModel } from '@/features/catalogue/product-model';

import { combine } from './use-product';

const raw = {
  entity_id: '1201',
  type_id: 'simple',
  name: 'Seer Fish',
  availabilities: ['1'],
  url_key: 'seer-fish',
  child_products: ['a', 'b'],
};
const parentOf = (...ids: string[]) => ProductModel({ ...raw, available_children: ids });
const cut = (entity_id: string, fields = {}) =>
  ProductModel({ entity_id, type_id: 'simple', name: entity_id, availabilities: ['1'], url_key: entity_id, ...fields });

it.each([
  ['the variants of a product', parentOf('a', 'b'), [cut('a'), cut('b')], ['1201', ['a', 'b'], true]],
  ['the only remaining variant instead of the product', parentOf('b'), [cut('b')], ['b', [], true]],
  [
    'a product as sold out if none of its variants is for sale',
    parentOf('a', 'b'),
    [cut('a', { type_id: 'configurable' })],
    ['1201', [], false],
  ],
  ['a product without variants', cut('a'), [], ['a', [], true]],
])('the product screen shows %s', (_, parent, children, shown) => {
  const { product, variants, isInStock } = combine(parent, children);
  expect([product.entity_id, variants.map(({ entity_id }) => entity_id), isInStock]).toEqual(shown);
});
