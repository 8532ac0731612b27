import { Api } from '@/core/api';
import { apiEndpoints, encodePathSegment } from '@/core/api-endpoints';
import { store } from '@/core/atoms';
import { BannerIdentifiers } from '@/core/constants';
import type { BannerRefresh } from '@/core/records/app-init';
import { asBanner } from '@/core/records/banner';
import { asListOf, asRecord } from '@/core/records/readers';
import { recordsOf } from '@/core/records/server-values';
import { to } from '@/core/result';
import { parseTimeAsDateObject } from '@/core/time-format';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { mapBannerTypeToKey } from '@/state/banner-filters';

const MAIN_LIST: BannerRefresh = { active: 1, type: 'banner', interval: 300 };

/** Converts a time of day to a number, to compare it with other times of day. "24:00" is the end of the day. */
const secondsOf = (time: string): number => Math.floor(parseTimeAsDateObject(time, '').getTime() / 1000);

/** Returns the type of a banner list and the milliseconds between two refetches, or null if the list isn't refetched now. */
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
    // The server sends the hours without a time zone. Compare them with the time of the device.
    const time = secondsOf([now.getHours(), now.getMinutes(), now.getSeconds()].join(':'));
    if (!(secondsOf(start) < time && time < secondsOf(end))) return null;
  }
  return { type: refresh.type, delay };
}

const asResponse = asRecord({ banner_list: asListOf(asBanner) });

let requestCount = 0;
/** For each list: the number of the latest request that got a response. */
const lastResponses: Record<string, number> = {};

/**
 * Refetches a list of banners. Ignores the response if it is empty, if a newer request got its response first, or if the city has changed.
 */
export async function refreshBanners(type: string): Promise<void> {
  const key = mapBannerTypeToKey(type);
  const city = store.get(appDataReadAtom)?.city;
  if (!key || !city) return;
  requestCount += 1;
  const request = requestCount;
  const [error, response] = await to(
    Api.get({
      baseURL: apiEndpoints.getUtilsUrl(),
      endpoint: `/getBanners/city/${encodePathSegment(city)}/type/${type}`,
      read: asResponse,
    }),
  );
  if (error || request < (lastResponses[key] ?? 0) || store.get(appDataReadAtom)?.city !== city) return;
  lastResponses[key] = request;
  if (response.banner_list?.length) store.set(appDataWriteAtom, { data: { [key]: response.banner_list }, merge: true });
}
