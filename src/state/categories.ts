import { useCallback } from 'react';

import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import { transformArrayToObject } from '@/core/lists';
import type { CategoryMap, CategoryRecord } from '@/core/records/app-init';
import { recordsOf } from '@/core/records/server-values';

import { useDealProducts, useKlvdShowInMainCategoryConfig } from './app-init';
import {
  addDailyStore,
  isAvailableAt,
  listCategories,
  listExpressTiles,
  moveDailyCategories,
  type CategoryPositions,
} from './category-lists';
import { useGetKlvDailyStoreAtom } from './delivery-time';
import { useLocality, useSubcity } from './location-info';
import {
  useActiveExpressStores,
  useCombinedExpressLabel,
  useExpressStoresIds,
  useIsAnyExpressStoreActive,
  useIsExpressMode,
  useIsExpressStoreActive,
  useIsExpressStoresCombined,
  useIsMiniFactoryActive,
} from './stores';

/** The main categories by ID. Null until the first app-init response. */
export const [__categoryMapAtom, categoryMapReadAtom, categoryMapWriteAtom] = readWriteAtoms<CategoryMap | null>(null);
export const useGetCategoryMapReadAtom = createValueHook(categoryMapReadAtom);
export const useSetCategoryMapWriteAtom = createSetterHook(categoryMapWriteAtom);

const NO_MAP: CategoryMap = {};
export const useKLVCategoryMap = createSelectorHook(categoryMapReadAtom, (map) => map ?? NO_MAP);

/** Categories of KLV Daily. The app fetches them separately from the main categories. */
export const [__klvdCategoriesAtom, klvdCategoriesReadAtom, klvdCategoriesWriteAtom] = readWriteAtoms<CategoryRecord[] | null>(null);
export const useKlvdCategoriesReadAtom = createValueHook(klvdCategoriesReadAtom);
export const useKlvdCategoriesWriteAtom = createSetterHook(klvdCategoriesWriteAtom);

const NO_CATEGORIES: CategoryRecord[] = [];
/** Returns no categories in express mode, because KLV Daily is not an express store. */
export function useKlvdCategories(): CategoryRecord[] {
  const categories = useKlvdCategoriesReadAtom();
  return useIsExpressMode() ? NO_CATEGORIES : (categories ?? NO_CATEGORIES);
}

/** True after the first request for the KLV Daily categories has finished, or if none was needed. False while the app retries it. */
export const [__klvdCategoryFetchFlagAtom, klvdCategoryFetchFlagReadAtom, klvdCategoryFetchFlagWriteAtom] = readWriteAtoms(false);
export const useKlvdCategoryFetchFlagReadAtom = createValueHook(klvdCategoryFetchFlagReadAtom);
export const useKlvdCategoryFetchFlagWriteAtom = createSetterHook(klvdCategoryFetchFlagWriteAtom);

export function useCanShowCategory(): (category: Pick<CategoryRecord, 'hub_store_ids' | 'localities'>) => boolean {
  const storeIds = useExpressStoresIds();
  const locality = useLocality();
  const subcity = useSubcity();
  return useCallback((category) => isAvailableAt(category, { storeIds, locality, subcity }), [storeIds, locality, subcity]);
}

/** Returns the main categories, without those of KLV Daily. */
export function useKlvCategories(): CategoryRecord[] {
  const map = useKLVCategoryMap();
  const canShow = useCanShowCategory();
  const hasDeal = Boolean(useDealProducts());
  const isExpressActive = useIsAnyExpressStoreActive();
  return listCategories(map, { canShow, hasDeal, isExpressActive });
}

/** Returns the main categories together with those of KLV Daily. */
export function useCategories(): CategoryRecord[] {
  return addDailyStore(useKlvCategories(), useGetKlvDailyStoreAtom(), useKlvdCategories());
}

/** Returns the positions of the KLV Daily categories that the configuration places among the main categories. */
export function useGetKlvdCategoriesShownInMainCategory(): CategoryPositions | null {
  const config = useKlvdShowInMainCategoryConfig();
  if (!config?.active || !Array.isArray(config.data) || !config.data.length) return null;
  return transformArrayToObject({ array: recordsOf(config.data), key: 'id' });
}

export function useCategoriesToShow(): CategoryRecord[] {
  return moveDailyCategories(useCategories(), useGetKlvdCategoriesShownInMainCategory());
}

export function useExpressCategories(): CategoryRecord[] {
  const isExpressMode = useIsExpressMode();
  const stores = useActiveExpressStores();
  const isCombined = useIsExpressStoresCombined();
  const label = useCombinedExpressLabel();
  const areBothActive = [useIsExpressStoreActive(), useIsMiniFactoryActive()].every(Boolean);
  return isExpressMode ? NO_CATEGORIES : listExpressTiles(stores, isCombined && areBothActive ? { label } : null);
}

/** Returns the tiles for express delivery, if any, followed by those of the active categories. */
export function useCategoryTiles(): CategoryRecord[] {
  return [...useExpressCategories(), ...useCategoriesToShow().filter(({ active }) => active)];
}
