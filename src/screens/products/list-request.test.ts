import { getListRequest } from './list-request';

const screenData = { categories: [4, 5], pinnedProductsIds: [9] };
const base = {
  categoryId: 'fish',
  category: { id: 'fish', categories: [4, 5], subcategories: [{ id: 5, price: { lt: 200 } }] },
  filter: undefined,
  subCategoryId: '',
  screenData,
  collection: [],
  categoryCollection: [8],
  dealProducts: null,
};
const grill = { id: 'grill', collection_id: 'grill_night' };
const mutton = { id: 'mutton', label: 'Mutton', imageUrl: '' };

it.each([
  ['a whole category', {}, { categoryIds: [4, 5], productIds: [], pinnedProductsIds: [9], isFixed: false }],
  ['a subcategory with its own price range', { subCategoryId: '5' }, { categoryIds: [5], priceRange: { lt: 200 } }],
  [
    'products from the whole category if the express filter is selected',
    { subCategoryId: 'express_sub_category' },
    { categoryIds: [4, 5] },
  ],
  ['the products of a fixed list', { category: { id: 'fish', products: [1, 2] } }, { productIds: [1, 2], isFixed: true }],
  ['no products if the deal of the day is empty', { categoryId: 'dealoftheday', dealProducts: [] }, { productIds: [], isFixed: true }],
  ['a collection, without pinned products', { collection: [7] }, { productIds: [7], pinnedProductsIds: null, isFixed: false }],
  ['the collection of a category that has nothing else to show', { category: grill }, { productIds: [8] }],
  [
    'products from the whole collection of a category if the express filter is selected',
    { category: grill, subCategoryId: 'express_sub_category' },
    { productIds: [8] },
  ],
  [
    'an express store, which has no fixed list of products',
    { categoryId: 'express', category: undefined, categoryCollection: [] },
    { isFixed: false },
  ],
  [
    'the products of a subcategory in an express store',
    {
      categoryId: 'express',
      category: undefined,
      categoryCollection: [],
      subCategoryId: 'mutton',
      filter: { ...mutton, products: [3], price: { gt: 9 } },
      screenData: { ...screenData, categories: [] },
    },
    { productIds: [3], priceRange: { gt: 9 }, isFixed: false },
  ],
])('the product list requests %s', (_, chosen, expected) => {
  expect(getListRequest({ ...base, ...chosen } as never)).toEqual(expect.objectContaining(expected));
});
