import { useEffect, useRef, useState } from 'react';

import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { appDataReadAtom, useIsAppInitialized } from '@/state/app-init';
import {
  klvdCategoriesReadAtom,
  klvdCategoryFetchFlagReadAtom,
  klvdCategoryFetchFlagWriteAtom,
  useKlvdCategoryFetchFlagReadAtom,
} from '@/state/categories';

import { hasDailyStoreCategories, syncDailyStoreCategories } from './app-init-effects';

/**
 * Fetches the categories of the KLV Daily store again if they are missing, so that a single failed request doesn't hide the
 * store.
 */
export async function retryDailyStoreCategories(): Promise<void> {
  const stores = store.get(appDataReadAtom);
  const isMissing = store.get(klvdCategoryFetchFlagReadAtom) && !store.get(klvdCategoriesReadAtom);
  if (!isMissing || !stores || !hasDailyStoreCategories(stores)) return;
  // While this flag is false, a screen whose category is missing waits instead of closing.
  store.set(klvdCategoryFetchFlagWriteAtom, false);
  await to(syncDailyStoreCategories(stores));
  store.set(klvdCategoryFetchFlagWriteAtom, true);
}

/**
 * Returns true once the requests for the categories have finished. If the categories of the KLV Daily store are missing, this
 * includes a second attempt, which may fail, too.
 */
export function useAreCategoriesLoaded(): boolean {
  const isLoaded = [useIsAppInitialized(), useKlvdCategoryFetchFlagReadAtom()].every(Boolean);
  const hasStarted = useRef(false);
  const [hasRetried, setRetried] = useState(false);
  useEffect(() => {
    if (!isLoaded || hasStarted.current) return;
    hasStarted.current = true;
    void retryDailyStoreCategories().then(() => setRetried(true));
  }, [isLoaded]);
  return isLoaded && hasRetried;
}
