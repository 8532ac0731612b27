/*
 * Checks which banners each sample audience gets, how shuffling treats fixed banners, and how bad
 * input is handled. Results are compared as strings of names, which makes both the selection and
 * its order visible.
 */
import type { BannerItem } from '@/core/records/banner';

import { filterBanners, mapBannerTypeToKey, shuffleBanners } from './banner-filters';

const names = (banners: BannerItem[]) => banners.map(({ name }) => name).join(' ');

/**
 * The names tell who should see a banner. 'both' has two flags, so two filters can select it, yet
 * it may appear only once.
 */
const banners: BannerItem[] = [
  { name: 'members', vip: 1 },
  { name: 'all' },
  { name: 'newcomers', ftu: 1 },
  { name: 'others', novip: 1 },
  { name: 'both', ftu: 1, novip: 1 },
  { name: 'quick', express_only: 1 },
];

// The first two rows agree because a missing audience defaults to a new user without a membership.
test.each([
  ['an unknown customer', undefined, 'all newcomers others both'],
  ['a new customer', { isNewUser: true, isVipUser: false }, 'all newcomers others both'],
  ['a member', { isVipUser: true }, 'members all'],
  ['a new member', { isNewUser: true, isVipUser: true }, 'members all newcomers both'],
  ['a returning customer', {}, 'all others both'],
  ['a returning customer with an active express store', { isExpressStoreActive: true }, 'all others both quick'],
  ['a new customer, but only those that depend on a membership', { isNewUser: true, vipBannersOnly: true }, 'others both'],
  ['a member, but only those that depend on a membership', { isVipUser: true, vipBannersOnly: true }, 'members'],
])('filterBanners returns the banners for %s', (_who, audience, seen) => {
  expect(names(filterBanners(banners, audience))).toBe(seen);
});

test('shuffles the banners, but puts those with no_shuffle first, in their original order', () => {
  const fixed = [1, 2, 3].map((n) => ({ name: `fixed${n}`, no_shuffle: 1 }));
  const free = Array.from({ length: 30 }, (_, n) => ({ name: `free${n}` }));
  const shuffled = shuffleBanners([...free, ...fixed]);
  expect(shuffled.slice(0, 3)).toEqual(fixed);
  expect(shuffled).toHaveLength(33);
  // With 30 banners, a uniform shuffle restores the original order once in 30! runs, so chance
  // practically cannot fail this check.
  expect(names(shuffled.slice(3))).not.toBe(names(free));
  // Together with the length, this shows that no banner was lost or duplicated.
  expect(new Set(shuffled)).toEqual(new Set([...free, ...fixed]));
});

test('filterBanners() ignores invalid banners', () => {
  expect(filterBanners([null, 'x', { name: 'a' }] as unknown as BannerItem[])).toEqual([{ name: 'a' }]);
});

test('mapBannerTypeToKey() ignores unknown types', () => {
  expect(['story', 'sub_banner', 'promotion'].map(mapBannerTypeToKey)).toEqual(['story', 'subbanners_list', undefined]);
});
