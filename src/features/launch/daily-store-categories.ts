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

/** One lost answer doesn't take the daily store away: whoever opens a page of the shop has it fetched again. */
export async function retryDailyStoreCategories(): Promise<void> {
  const stores = store.get(appDataReadAtom);
  const isMissing = store.get(klvdCategoryFetchFlagReadAtom) && !store.get(klvdCategoriesReadAtom);
  if (!isMissing || !stores || !hasDailyStoreCategories(stores)) return;
  // Pages that would leave for want of a category wait.
  store.set(klvdCategoryFetchFlagWriteAtom, false);
  await to(syncDailyStoreCategories(stores));
  store.set(klvdCategoryFetchFlagWriteAtom, true);
}

/** Whether it is known which categories this place has, the daily store's among them. */
export function useAreCategoriesKnown(): boolean {
  const isKnown = [useIsAppInitialized(), useKlvdCategoryFetchFlagReadAtom()].every(Boolean);
  const hasBegun = useRef(false);
  const [hasRetried, setRetried] = useState(false);
  useEffect(() => {
    if (!isKnown || hasBegun.current) return;
    hasBegun.current = true;
    void retryDailyStoreCategories().then(() => setRetried(true));
  }, [isKnown]);
  return isKnown && hasRetried;
}
