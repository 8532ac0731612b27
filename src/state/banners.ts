/*
 * Selects the banners that the current customer sees. `useFilterBanners` gathers customer,
 * membership and express store state into an audience, then filters the list or takes its shuffled
 * order from a map that all components share. `useFilterEmptyCategoryBanners` is a separate step
 * that checks the target categories.
 */
import { useMemo } from 'react';

import { createSelectorHook } from '@/core/atoms';
import type { BannerItem } from '@/core/records/banner';

import { appDataReadAtom } from './app-init';
import { filterBanners, shuffleBanners, type Audience } from './banner-filters';
import { useCanShowCategory, useKLVCategoryMap } from './categories';
import { useIsNewUser } from './customer';
import { useExpressStoreConfig, useIsExpressStoreActive } from './stores';
import { useIsActiveSubscriber } from './subscription';

type Banners = readonly BannerItem[] | null | undefined;

/**
 * The last shuffled order of each list of banners. Banners are unmounted when the customer scrolls them out of view, and must have
 * the same order when they are mounted again.
 */
const shuffled = new WeakMap<readonly BannerItem[], { audience: string; banners: BannerItem[] }>();

function shuffleOnce(list: readonly BannerItem[], audience: Audience): BannerItem[] {
  // The text depends on the order of the properties, so audiences must be built in one place, as
  // `useFilterBanners` does.
  const key = JSON.stringify(audience);
  const known = shuffled.get(list);
  if (known?.audience === key) return known.banners;
  const banners = shuffleBanners(filterBanners(list, audience));
  // Each list keeps one order. Another audience overwrites it, and switching back shuffles again.
  // The list object itself is the key, so a newly fetched list gets a new order.
  shuffled.set(list, { audience: key, banners });
  return banners;
}

export function useFilterBanners(
  banners: Banners,
  { vipBannersOnly = false, shuffle = false }: { vipBannersOnly?: boolean; shuffle?: boolean } = {},
): BannerItem[] | null {
  const isNewUser = useIsNewUser();
  const isVipUser = useIsActiveSubscriber();
  const isStoreActive = useIsExpressStoreActive();
  const { date, delivery } = useExpressStoreConfig();
  // An active store counts only if it has both a date and a delivery text. An empty string is the
  // same as none.
  const isExpressStoreActive = isStoreActive && Boolean(date && delivery);

  return useMemo(() => {
    if (!banners) return null;
    const audience = { isNewUser, isVipUser, vipBannersOnly, isExpressStoreActive };
    return shuffle ? shuffleOnce(banners, audience) : filterBanners(banners, audience);
  }, [banners, isExpressStoreActive, isNewUser, isVipUser, shuffle, vipBannersOnly]);
}

/** Removes banners whose category is unknown, unavailable at the location or without `categories`, except for KLV Daily categories. */
export function useFilterEmptyCategoryBanners<List extends Banners>({ banners }: { banners: List }): List | BannerItem[] {
  const categories = useKLVCategoryMap();
  const canShowCategory = useCanShowCategory();
  // Null, undefined and an empty list are returned unchanged, so callers can still tell them
  // apart.
  if (!banners?.length) return banners;
  return banners.flatMap((banner) => {
    if (!banner.target_category || banner.target_category_klvd) return [banner];
    const category = categories[banner.target_category];
    const isFilled = category && canShowCategory(category) && category.categories?.length;
    // The flag goes on a copy, because the banner object belongs to the caller's list. The empty
    // array makes `flatMap` drop the banner.
    return isFilled ? [{ ...banner, ignoreAsStaticBanner: true }] : [];
  });
}

const useStoryList = createSelectorHook(appDataReadAtom, (data) => data?.story);
export const useStories = () => useFilterBanners(useStoryList());
