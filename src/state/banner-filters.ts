import { BannerIdentifiers } from '@/core/constants';
import { shuffleArray } from '@/core/lists';
import type { BannerItem } from '@/core/records/banner';
import { recordsOf } from '@/core/records/server-values';

type Banners = readonly BannerItem[];

export const filterCommonBanners = (banners: Banners) => banners.filter(({ ftu, vip, novip }) => !ftu && !vip && !novip);
export const filterNewUserBanners = (banners: Banners) => banners.filter(({ ftu }) => ftu);
export const filterVipBanners = (banners: Banners) => banners.filter(({ vip }) => vip);
export const filterNonVipBanners = (banners: Banners) => banners.filter(({ novip }) => novip);
export const filterShuffleBanners = (banners: Banners) => banners.filter((banner) => !banner.no_shuffle);
export const filterShuffleIgnoredBanners = (banners: Banners) => banners.filter((banner) => banner.no_shuffle);

export function filterExpressStoreOnlyBanners({
  banners,
  isExpressStoreActive,
}: {
  banners: Banners;
  isExpressStoreActive?: boolean;
}): BannerItem[] {
  return banners.filter((banner) => isExpressStoreActive || !banner.express_only);
}

export interface Audience {
  isNewUser?: boolean;
  /** True if the customer has a membership. */
  isVipUser?: boolean;
  vipBannersOnly?: boolean;
  isExpressStoreActive?: boolean;
}

/** Returns the banners for an audience in their original order. A banner that matches twice appears once. */
export function filterBanners(list: Banners, audience: Audience = { isNewUser: true }): BannerItem[] {
  const banners = recordsOf(list);
  const byMembership = audience.isVipUser ? filterVipBanners(banners) : filterNonVipBanners(banners);
  const matching = new Set([
    ...byMembership,
    ...(audience.vipBannersOnly ? [] : filterCommonBanners(banners)),
    ...(audience.isNewUser && !audience.vipBannersOnly ? filterNewUserBanners(banners) : []),
  ]);
  return filterExpressStoreOnlyBanners({
    banners: banners.filter((banner) => matching.has(banner)),
    isExpressStoreActive: audience.isExpressStoreActive,
  });
}

/** Returns the banners in a random order. Banners with `no_shuffle` come first and keep their order. */
export function shuffleBanners(banners: Banners): BannerItem[] {
  return [...filterShuffleIgnoredBanners(banners), ...shuffleArray(filterShuffleBanners(banners))];
}

const LISTS: Record<string, string> = {
  banner: BannerIdentifiers.BANNER,
  sub_banner: BannerIdentifiers.SUB_BANNER,
  mini_banner: BannerIdentifiers.MINI_BANNER,
  bottom_banner: BannerIdentifiers.BOTTOM_BANNER,
  story: BannerIdentifiers.STORY,
};

/** Returns the app-init field that contains the banners of this type. */
export const mapBannerTypeToKey = (type: string): string | undefined => LISTS[type];
