import type { CategoryMap, CategoryRecord } from '@/core/records/app-init';
import { createAppInitReader } from '@/core/records/app-init-reader';

import { addDailyStore, isAvailableAt, listCategories, listExpressTiles, moveDailyCategories } from './category-lists';

const ids = (categories: CategoryRecord[]) => categories.map(({ id }) => id);

test.each([
  ['available without limits', {}, true],
  ['available if it is limited to a store that serves the location', { hub_store_ids: [12, 15] }, true],
  ['unavailable if it is limited to stores that do not serve the location', { hub_store_ids: [12] }, false],
  ['available if it is limited to the locality of the customer', { localities: ['north', 'HILL::SOUTH'] }, true],
  ['unavailable if it is limited to a locality of the same name in another city', { localities: ['Lake::South'] }, false],
  [
    'available in one of its localities, even if none of its stores serves the location',
    { hub_store_ids: [12], localities: ['South'] },
    true,
  ],
  ['unavailable if its list of localities is empty', { localities: [] }, false],
])('a category is %s', (_where, limits, isOffered) => {
  expect(isAvailableAt(limits, { storeIds: ['15'], locality: 'South', subcity: 'Hill' })).toBe(isOffered);
});

test('a widget that is limited to an invalid store ID is not available', () => {
  const response = createAppInitReader([])({ widget_config: { home: [{ unit: 'product', hub_store_ids: [''] }] } });
  expect(response?.widget_config?.home?.map((widget) => isAvailableAt(widget, { storeIds: ['15'], locality: '', subcity: '' }))).toEqual([
    false,
  ]);
});

test('lists active main categories first', () => {
  const map = {
    30: { id: '30', active: 1 },
    fish: { id: 'fish', active: 0 },
    dealoftheday: { id: 'dealoftheday', active: 1 },
    expressOnly: { id: 'expressOnly', active: 1, express_only: 1 },
    invalid: { id: 'invalid', active: '1', express_only: 1 },
    4: { id: '4', active: 1 },
  } as CategoryMap;
  const all = { canShow: () => true, hasDeal: false, isExpressActive: true };
  expect(ids(listCategories(map, all))).toEqual(['4', '30', 'dealoftheday', 'expressOnly', 'fish', 'invalid']);
  expect(ids(listCategories(map, { ...all, hasDeal: true, isExpressActive: false }))).toEqual([
    '4',
    '30',
    'fish',
    'dealoftheday',
    'expressOnly',
    'invalid',
  ]);
  expect(ids(listCategories(map, { ...all, canShow: ({ id }) => id === 'fish' }))).toEqual(['fish']);
  expect(listCategories(null, all)).toEqual([]);
});

const main = ['1', '2', '3'].map((id): CategoryRecord => ({ id, active: 1 }));
const daily = ['Milk', 'Bread'].map((id, n): CategoryRecord => ({ id, label: id, active: 0, isKlvd: true, categoryId: n + 70 }));

test.each([
  ['after the main categories by default', {}, ['1', '2', '3', 'klvd', 'Milk', 'Bread']],
  ['third if its sort ID is 3', { sort_id: '3' }, ['1', '2', 'klvd', '3', 'Milk', 'Bread']],
  ['first if its sort ID is 1', { sort_id: 1 }, ['klvd', '1', '2', '3', 'Milk', 'Bread']],
  ['after the main categories if its sort ID is too high', { sort_id: 9 }, ['1', '2', '3', 'klvd', 'Milk', 'Bread']],
  ['after the main categories if its sort ID is invalid', { sort_id: 'x' }, ['1', '2', '3', 'klvd', 'Milk', 'Bread']],
  ['nowhere if the store is inactive', { active: 0 }, ['1', '2', '3']],
])('puts the KLV Daily tile %s', (_where, store, order) => {
  expect(ids(addDailyStore(main, { active: 1, ...store }, daily))).toEqual(order);
});

test('the KLV Daily tile shows the first category instead of the store if there is only one category, or if the configuration says so', () => {
  const store = { active: 1, category_label: 'Daily', category_icon: 'daily.png' };
  const tileOf = (...given: Parameters<typeof addDailyStore>) => addDailyStore(...given).find(({ id }) => id === 'klvd');
  expect(tileOf(main, store, daily)).toMatchObject({ label: 'Daily', icon: 'daily.png', img: '' });
  const single = { label: 'Milk', icon: 'daily.png', active: 1, shownAsCategory: true, categoryId: 70 };
  expect(tileOf(main, store, daily.slice(0, 1))).toMatchObject(single);
  expect(tileOf(main, { ...store, show_as_category: 1 }, daily)).toMatchObject(single);
  expect(addDailyStore(main, store, [])).toEqual(main);
});

test('moves the configured KLV Daily categories to their positions among the main categories', () => {
  const list = addDailyStore(main, { active: 1 }, daily);
  const moved = moveDailyCategories(list, { 70: { id: 70, sort_id: 1 }, 71: { id: 71 } });
  expect(ids(moved)).toEqual(['Milk', '1', '2', '3', 'klvd', 'Bread']);
  expect(moved[0]).toMatchObject({ active: 1, shownAsCategory: true });
  expect(moveDailyCategories(list, null)).toBe(list);
});

test('shows one tile for each express store, or a single tile if the stores are combined', () => {
  const express = { store_id: '21', category_label: 'Express' };
  const mini = { store_id: '22', category_label: 'Mini', category_cols: 3 };
  expect(listExpressTiles([express, mini], null)).toMatchObject([
    { id: '21', cols: null, isExpress: true },
    { id: '22', cols: 3 },
  ]);
  expect(ids(listExpressTiles([express, { ...mini, isMiniFactoryAsFactory: true }], null))).toEqual(['21']);
  expect(listExpressTiles([express, mini], {})).toMatchObject([{ id: 'combined', label: 'Express', is_combined: true }]);
  expect(listExpressTiles([express, mini], { label: 'In 30 min' })).toMatchObject([{ label: 'In 30 min' }]);
});
