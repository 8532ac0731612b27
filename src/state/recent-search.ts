import { createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { getRecentSearchFromStorage, saveRecentSearchToStorage } from '@/core/storage';

import { appDataReadAtom, useRecentSearchConfig } from './app-init';

export const DEFAULT_RECENT_SEARCH_LIMIT = 5;

const textsOf = (list: unknown[] | null): string[] => (list ?? []).filter((text) => typeof text === 'string');

/** The customer's successful searches, newest first. Saved on the device. */
export const [__recentSearchAtom, RecentSearchReadAtom, RecentSearchWriteAtom] = readWriteAtoms<string[]>(
  textsOf(getRecentSearchFromStorage()),
  (searches, _get, set, baseAtom) => {
    set(baseAtom, searches);
    saveRecentSearchToStorage(searches);
  },
);
export const useGetRecentSearchAtom = createValueHook(RecentSearchReadAtom);
export const useSetRecentSearchAtom = createSetterHook(RecentSearchWriteAtom);

/** Returns the recent searches, up to the configured number. Returns none if the feature is turned off. */
export function useGetRecentSearches(): string[] {
  const searches = useGetRecentSearchAtom();
  const config = useRecentSearchConfig();
  return Number(config?.active) === 1 ? searches.slice(0, config?.limit || DEFAULT_RECENT_SEARCH_LIMIT) : [];
}

/** Saves a search text that led to a product. */
export function addRecentSearch(searchText: string): void {
  const text = searchText.trim();
  const config = store.get(appDataReadAtom)?.recent_search_config;
  if (Number(config?.active) !== 1) return;
  const others = store.get(RecentSearchReadAtom).filter((known) => known !== text);
  store.set(RecentSearchWriteAtom, [text, ...others].slice(0, config?.limit || DEFAULT_RECENT_SEARCH_LIMIT));
}
