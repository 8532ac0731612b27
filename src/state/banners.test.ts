/*
 * Runs the banner hooks with mocked customer, store and category state, so that only filtering,
 * the remembered shuffle order and the category check are under test. The first test changes the
 * mocked store halfway to close the express store.
 */
import { renderHook } from '@testing-library/react';

import { useFilterBanners, useFilterEmptyCategoryBanners } from './banners';

/**
 * Jest hoists `jest.mock` above the variables and lets a factory refer to outer ones only if their
 * names start with `mock`. The object is mutable so that a test can change the store between
 * renders.
 */
const mockStore: Record<string, unknown> = { store_id: '21', date: '2026-12-22', delivery: '30 mins' };
const mockCategories = {
  fish: { id: 'fish', categories: ['1'] },
  far: { id: 'far', categories: ['2'], localities: ['Elsewhere'] },
  empty: { id: 'empty', categories: [] },
};

jest.mock('./app-init', () => ({ appDataReadAtom: { read: () => null } }));
jest.mock('./customer', () => ({ useIsNewUser: () => false }));
jest.mock('./subscription', () => ({ useIsActiveSubscriber: () => false }));
jest.mock('./stores', () => ({ useExpressStoreConfig: () => mockStore, useIsExpressStoreActive: () => true }));
jest.mock('./categories', () => ({
  useKLVCategoryMap: () => mockCategories,
  useCanShowCategory: () => (category: { localities?: string[] }) => !category.localities,
}));

test('shuffled banners keep their order after a remount, and express banners disappear when the express store closes', () => {
  // Only the banner with index 0 is limited to express delivery.
  const banners = Array.from({ length: 30 }, (_, n) => ({ name: String(n), express_only: n ? 0 : 1 }));
  const show = () => renderHook(() => useFilterBanners(banners, { shuffle: true }));
  const { result, rerender } = show();
  const shown = result.current;
  expect(shown).toHaveLength(30);
  rerender();
  // Checks for the same array, not just an equal order.
  expect(result.current).toBe(shown);
  // Mounts the banners again, as after scrolling them out of view and back.
  expect(show().result.current).toBe(shown);

  // Without a date the store no longer counts as active. This changes the audience, so the list is
  // filtered and shuffled again without banner 0, which leaves 29.
  mockStore.date = '';
  rerender();
  expect(result.current).toHaveLength(29);
  expect(renderHook(() => useFilterBanners(undefined)).result.current).toBeNull();
});

test('removes banners whose category is unknown, unavailable or empty, except for KLV Daily categories', () => {
  const daily = { target_category: 'gone', target_category_klvd: 'Milk' };
  // `daily` has an unknown category but survives through its KLV Daily target, and `{}` survives
  // because it has no target.
  const banners = [...['fish', 'far', 'empty', 'gone'].map((target_category) => ({ target_category })), daily, {}];
  const { result } = renderHook(() => useFilterEmptyCategoryBanners({ banners }));
  expect(result.current).toEqual([{ target_category: 'fish', ignoreAsStaticBanner: true }, daily, {}]);
});
