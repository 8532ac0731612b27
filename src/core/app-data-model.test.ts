/*
 * Checks how the app-init response becomes the configuration of the app: cities, widgets,
 * categories, offers, stores, membership and banners. Most tests pass a small response to
 * `appDataModel` and compare single fields of the result; widget tests go through `widgetsOf`,
 * which first removes the random IDs. One test feeds malformed values into many fields at once,
 * because the conversion must not throw on them. The last tests cover the KLV Daily categories and
 * the IDs of express categories.
 */
import { appDataModel, cityDataModel, getIsExpressCategory, KlvdCategoryModel } from './app-data-model';
import type { AppInitResponse } from './records/app-init';

/**
 * Checks the format of each generated `id` and then leaves it out, since a random value would make
 * exact comparisons impossible. Only the widgets under `home` are returned.
 */
const widgetsOf = (response: object) =>
  appDataModel({ ...response } as AppInitResponse).widget_config?.home?.map(({ id, ...widget }) => {
    expect(id).toMatch(/^[0-9a-z]{6}$/);
    return widget;
  });

test('the app-init data contains all names of the current city', () => {
  const response = {
    city: 'Bengaluru',
    store_city_map: { 1: { name: 'Mumbai', options: ['Bombay'] }, 2: { name: 'Bengaluru', options: ['Bengaluru', 'Bangalore'] } },
  };
  // "Bengaluru" matches the second entry by its `name`, so the aliases are the `options` of that
  // entry.
  const data = appDataModel(response);
  expect(data.city_aliases).toEqual(['Bengaluru', 'Bangalore']);
  expect(data.city_list).toHaveLength(2);
  expect(data.store_mapping?.Mumbai).toEqual({ name: 'Mumbai', options: ['Bombay'] });
  // A city that isn't in the map has only its own name as an alias.
  expect(appDataModel({ ...response, city: 'Pune' }).city_aliases).toEqual(['Pune']);
  // The result of `cityDataModel` is merged into the app-init data. A `city_list` in it would replace the list of all cities.
  expect(cityDataModel({ city: 'Pune' })).not.toHaveProperty('city_list');
});

// The flash sale contains 11 and 12. The deals [2, 11, 3] therefore become [2, 3], `fresh` [4, 12]
// becomes [4], and `sale` [5, 11] becomes [5]. Only the widget of the flash sale itself keeps both
// products.
test.each([
  ['its own list', { list: [1] }, { list: [1] }],
  [
    'the deal of the day, except products that are in the flash sale',
    { category: 'dealoftheday' },
    { list: [2, 3], category: '', key: 'deal_products' },
  ],
  ['a collection, except products that are in the flash sale', { key: 'fresh' }, { key: 'fresh', list: [4] }],
  [
    'another sale with its title and timer, except products that are in the flash sale',
    { key: 'sale', title: 'Old' },
    { key: 'sale', title: 'Sale', list: [5], timer: { start: '2026-12-22 10:00:00', duration: 4 } },
  ],
  ['all products of the flash sale', { key: 'flash_sale_products' }, { key: 'flash_sale_products', list: [11, 12] }],
  ['no products if its key is unknown', { key: 'gone' }, { key: 'gone', list: null }],
  ['no products if its key belongs to a field without products', { key: 'city' }, { key: 'city', list: null }],
])('a product widget shows %s', (_what, widget, shown) => {
  const response = {
    city: 'Pune',
    widget_config: { home: [{ ...widget, unit: 'product' }] },
    deal_products: [2, 11, 3],
    fresh: [4, 12],
    sale: { products: [5, 11], title: 'Sale', start_time: '2026-12-22 10:00:00', hours: 4 },
    flash_sale_products: { products: [11, 12] },
  };
  expect(widgetsOf(response)).toEqual([{ ...shown, unit: 'product' }]);
});

test('a widget omits a flash sale product only if its ID has the same type', () => {
  // The comparison doesn't convert types, so the number 11 is removed and the text "11" stays.
  const response = { flash_sale_products: { products: [11] }, widget_config: { home: [{ unit: 'product', list: [11, '11'] }] } };
  // The IDs in the result are text, although the widgets were compared with the original numbers.
  expect(appDataModel(response as unknown as AppInitResponse).flash_sale_products?.products).toEqual(['11']);
  expect(widgetsOf(response)).toEqual([{ unit: 'product', list: ['11'] }]);
});

test('omits subcategories whose collection has no products', () => {
  const subcategory = (id: string, collection_id?: string) => ({ id, collection_id });
  // Subcategory 1 needs no collection, 2 has products in `dynamic_collection`, and 4 has them at
  // the top level of the response. 3 is empty and 5 doesn't exist. 6 is empty in
  // `dynamic_collection` but filled at the top level, and one filled place is enough.
  const data = appDataModel({
    category_map: {
      a: {
        id: 'fish',
        subcategories: [
          subcategory('1'),
          subcategory('2', 'full'),
          subcategory('3', 'empty'),
          subcategory('4', 'top'),
          subcategory('5', 'none'),
          subcategory('6', 'emptied'),
        ],
      },
      b: { id: 'meat' },
    },
    dynamic_collection: { full: { products: [1] }, empty: [], emptied: [] },
    top: [1],
    emptied: [1],
  } as AppInitResponse);
  // The result is keyed by the category's own `id`, such as `fish`, and not by the server's key
  // `a`.
  expect(data.category_map?.fish?.subcategories?.map(({ id }) => id)).toEqual(['1', '2', '4', '6']);
  expect(data.category_map?.meat).toEqual({ id: 'meat' });
  // A map without categories becomes `null`, not an empty object.
  expect(appDataModel({ category_map: {} }).category_map).toBeNull();
});

test('converts offers to plain text', () => {
  expect(appDataModel({ product_offers: [{ text: '<b>10%</b>&nbsp;off' }] }).product_offers).toEqual([{ text: '10% off' }]);
});

test('sorts the retail stores by address', () => {
  const data = appDataModel({ nearby_retail_stores: [{ address: 'b' }, { address: 'a' }] });
  expect(data.nearby_retail_stores).toEqual([{ address: 'a' }, { address: 'b' }]);
});

test('omits old membership configurations', () => {
  expect(appDataModel({ subscription_plans: { is_v2: true, title: 'Club' } }).subscription_plans?.title).toBe('Club');
  // Only the boolean `true` is accepted. The truthy number 1 still counts as an old configuration.
  expect(appDataModel({ subscription_plans: { is_v2: 1 } }).subscription_plans).toBeNull();
});

test('omits special banners without a size', () => {
  const banner = { img: 'a.png', unit_size: '2' };
  // `toBe` compares identity: the banner is passed on under its new name without being copied.
  expect(appDataModel({ home_special_banner_v2: banner }).home_special_banner).toBe(banner);
  expect(appDataModel({ home_special_banner_v2: { img: 'a.png', unit_size: 0 as unknown as string } }).home_special_banner).toBeUndefined();
});

// Each row is the argument list of one run, which is why every value has an extra pair of
// brackets: `[[]]` passes an empty list.
test.each([[[]], [{}], ['text'], [5], [[null, 'x', 5]], [{ a: null, b: 'x' }], [null]])(
  'does not throw if the fields of the response contain %j',
  (invalid) => {
    const fields = ['store_city_map', 'subscription_plans', 'category_map', 'dynamic_collection', 'flash_sale_products'];
    const others = ['widget_config', 'deal_products', 'nearby_retail_stores', 'home_special_banner_v2', 'product_offers'];
    const response = Object.fromEntries([...fields, ...others].map((field) => [field, invalid]));
    // Neither the lists nor the objects in these rows contain a record, so no city is left.
    expect(appDataModel(response).city_list).toEqual([]);
    // Here `widget_config` itself is valid and only `home` is malformed, so the value gets as far
    // as the code that resolves single widgets. The `grocery` widget also makes that code look up
    // products in a malformed response.
    expect(
      appDataModel({ ...response, widget_config: { home: invalid as never, grocery: [{ id: '', unit: 'product' }] } }).widget_config?.home,
    ).toEqual([]);
  },
);

test('identifies a KLV Daily category by its name', () => {
  expect(KlvdCategoryModel({ id: 7, name: 'Milk', image_url: 'm.png', sub_categories: [{ id: 71, name: 'Curd' }] })).toMatchObject({
    id: 'Milk',
    categoryId: 7,
    categories: [71],
    subcategories: [{ id: 71, label: 'Curd' }],
    isKlvd: true,
  });
  // Without subcategories, both lists are empty instead of missing, so callers can loop over them
  // directly.
  expect(KlvdCategoryModel({ id: 8 })).toMatchObject({ categories: [], subcategories: [] });
});

test('only the IDs "express" and "combined" belong to express categories', () => {
  // The comparison is case-sensitive, so "Express" doesn't match.
  expect(['express', 'combined', 'Express'].map(getIsExpressCategory)).toEqual([true, true, false]);
});
