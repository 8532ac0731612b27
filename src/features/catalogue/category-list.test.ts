import type { CategoryRecord } from '@/core/records/app-init';

import { canShowVerticalNav, getProductsScreenData, listSubCategoryFilters } from './category-list';

const fish = {
  id: 'fish',
  label: 'Fish',
  active: 1,
  icon: 'fish.png',
  categories: [41, 42],
  subcategories: [
    { id: 41, label: 'Sea fish', image_url: 'sea.png' },
    { id: 42, label: 'Prawns' },
  ],
} as CategoryRecord;
const others = [
  { id: '12', label: 'Quick Bites', active: 1, img: 'bites.png', products: [7] },
  { id: 'off', label: 'Off', active: 0, categories: [1] },
  { id: 'milk', label: 'Milk', active: 1, isKlvd: true, categories: [2] },
  { id: 'link', label: 'Link', active: 1 },
] as CategoryRecord[];
const sources = {
  categoryId: 'fish',
  category: fish,
  categories: [fish, ...others],
  canFilterExpress: true,
  expressIcon: 'rider.png',
  expressTile: { id: '31', img: 'store.png' } as CategoryRecord,
};
const kinds = [
  ['41', 'sea.png'],
  ['42', 'fish.png'],
];

it.each([
  ['of a category start with "All" and the express filter', {}, [['', 'fish.png'], ['express_sub_category', 'rider.png'], ...kinds]],
  ['contain no express filter if no express store is available', { canFilterExpress: false }, [['', 'fish.png'], ...kinds]],
  ['contain no express filter if the category hides it', { category: { ...fish, hide_express_filter: 1 } }, [['', 'fish.png'], ...kinds]],
  ['contain no express filter in a KLV Daily category', { category: { ...fish, isKlvd: true } }, [['', 'fish.png'], ...kinds]],
  ['are empty if "All" would be the only one', { category: { ...fish, subcategories: undefined }, canFilterExpress: false }, []],
  [
    'of an express store are "All" and the main categories',
    { categoryId: 'express', category: undefined },
    [
      ['', 'store.png'],
      ['fish', 'fish.png'],
      ['12', 'bites.png'],
    ],
  ],
])('the subcategory filters %s', (_, given, expected) => {
  expect(listSubCategoryFilters({ ...sources, ...given } as typeof sources).map(({ id, imageUrl }) => [id, imageUrl])).toEqual(expected);
});

it('subcategories can be shown as a column if at least three of them have an image, or in an express store', () => {
  const withImages = (count: number) =>
    ({ ...fish, subcategories: Array.from({ length: 4 }, (_, id) => ({ id, image_url: id < count ? 'a.png' : '' })) }) as CategoryRecord;
  expect([2, 3].map((count) => canShowVerticalNav('fish', withImages(count)))).toEqual([false, true]);
  expect(canShowVerticalNav('combined', undefined)).toBe(true);
});

it('an express store shows a main category without its banners and pinned products', () => {
  const categories = [{ ...fish, id: 4, banner: 'banner.png', pinned_products: [9] }] as CategoryRecord[];
  expect(getProductsScreenData(categories, { categoryId: 'express', subCategoryId: '4' })).toEqual({
    categories: [41, 42],
    pinnedProductsIds: null,
  });
  expect(getProductsScreenData(categories, { categoryId: 4, subCategoryId: '' })).toMatchObject({
    pinnedProductsIds: [9],
    banner: 'banner.png',
  });
});
