import { Api } from '@/core/api';
import { apiEndpoints, encodePathSegment } from '@/core/api-endpoints';
import { store } from '@/core/cells';
import { BannerIdentifiers } from '@/core/constants';
import type { BannerRefresh } from '@/core/records/app-init';
import type { BannerItem } from '@/core/records/banner';
import { recordsOf } from '@/core/records/server-values';
import { to } from '@/core/result';
import { parseTimeAsDateObject } from '@/core/time-format';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { mapBannerTypeToKey } from '@/state/banner-filters';

const MAIN_LIST: BannerRefresh = { active: 1, type: 'banner', interval: 300 };

/** A time of the day on the phone's own clock. */
const timeOfDay = (date: Date): number => (date.getHours() * 60 + date.getMinutes()) * 60 + date.getSeconds();

/** Milliseconds between two readings of a list; null while it isn't read again. */
export function getBannerRefresh(
  key: string | undefined,
  config: readonly BannerRefresh[] | null | undefined,
  now = new Date(),
): { type: string; delay: number } | null {
  const known = recordsOf(config).find(({ type }) => type && mapBannerTypeToKey(type) === key);
  const refresh = known ?? (key === BannerIdentifiers.BANNER ? MAIN_LIST : undefined);
  const delay = Number(refresh?.interval) * 1000;
  if (!refresh?.active || !refresh.type || !(delay > 0)) return null;
  const { start_time: start, end_time: end } = refresh;
  if (start && end) {
    const time = timeOfDay(now);
    const isWithin = timeOfDay(parseTimeAsDateObject(start, '')) < time && time < timeOfDay(parseTimeAsDateObject(end, ''));
    if (!isWithin) return null;
  }
  return { type: refresh.type, delay };
}

const newest: Record<string, number> = {};

/** Reads one list of banners anew. The answer to a later call, or for another city, stands. */
export async function refreshBanners(type: string): Promise<void> {
  const key = mapBannerTypeToKey(type);
  const city = store.get(appDataReadAtom)?.city;
  if (!key || !city) return;
  const number = (newest[key] ?? 0) + 1;
  newest[key] = number;
  const [, answer] = await to(
    Api.get<{ banner_list?: BannerItem[] }>({
      baseURL: apiEndpoints.getUtilsUrl(),
      endpoint: `/getBanners/city/${encodePathSegment(city)}/type/${type}`,
    }),
  );
  const banners = recordsOf(answer?.banner_list);
  const isCurrent = newest[key] === number && store.get(appDataReadAtom)?.city === city;
  if (banners.length && isCurrent) store.set(appDataWriteAtom, { data: { [key]: banners }, merge: true });
}
