import { useMemo } from 'react';

import { selecting } from '@/core/cells';
import type { BannerItem } from '@/core/records/banner';

import { appDataReadAtom } from './app-init';
import { filterBanners, shuffleBanners } from './banner-filters';
import { useCanShowCategory, useKLVCategoryMap } from './categories';
import { useIsNewUser } from './customer';
import { useExpressStoreConfig, useIsExpressStoreActive } from './stores';
import { useIsActiveSubscriber } from './subscription';

type Banners = readonly BannerItem[] | null | undefined;

export function useFilterBanners(
  banners: Banners,
  { vipBannersOnly = false, shuffle = false }: { vipBannersOnly?: boolean; shuffle?: boolean } = {},
): BannerItem[] | null {
  const isNewUser = useIsNewUser();
  const isVipUser = useIsActiveSubscriber();
  const isStoreActive = useIsExpressStoreActive();
  const { date, delivery } = useExpressStoreConfig();
  const isExpressStoreActive = isStoreActive && Boolean(date && delivery);

  // Redraws must not shuffle anew.
  return useMemo(() => {
    if (!banners) return null;
    const meant = filterBanners(banners, { isNewUser, isVipUser, vipBannersOnly, isExpressStoreActive });
    return shuffle ? shuffleBanners(meant) : meant;
  }, [banners, isExpressStoreActive, isNewUser, isVipUser, shuffle, vipBannersOnly]);
}

/** Drops the banners of categories that would open empty. */
export function useFilterEmptyCategoryBanners<List extends Banners>({ banners }: { banners: List }): List | BannerItem[] {
  const categories = useKLVCategoryMap();
  const canShowCategory = useCanShowCategory();
  if (!banners?.length) return banners;
  return banners.flatMap((banner) => {
    if (!banner.target_category || banner.target_category_klvd) return [banner];
    const category = categories[banner.target_category];
    const isFilled = category && canShowCategory(category) && category.categories?.length;
    return isFilled ? [{ ...banner, ignoreAsStaticBanner: true }] : [];
  });
}

const useStoryList = selecting(appDataReadAtom, (data) => data?.story);
export const useStories = () => useFilterBanners(useStoryList());
