import dayjs from 'dayjs';
import duration from 'dayjs/plugin/duration';

import type { Amount } from '@/core/records/server-values';

dayjs.extend(duration);

const SECOND_MS = 1000;
const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/** Formats the part of a duration below one day. dayjs would also split off whole months otherwise, and get the hours wrong. */
const format = (milliseconds: number, pattern: string): string => dayjs.duration(milliseconds % DAY_MS).format(pattern);

/** Returns the time until `hours` after the start, by the device's clock: "05h 03m 09s". The start may be in the future. */
export function getFlashSaleText(startTime: string | undefined, hours: Amount | undefined, now: number): string {
  const remaining = dayjs(startTime || NaN).valueOf() + Number(hours || 0) * HOUR_MS - now;
  return remaining > 0 ? format(remaining, 'HH[h] mm[m] ss[s]') : '';
}

/** Returns the time until `endTime`, by the device's clock, but only in the last `hours` before it. Otherwise returns ''. */
export function getTextBeforeEnd(request: { endTime: string | number | undefined; hours: number; format: string }, now: number): string {
  const remaining = dayjs(request.endTime || NaN).valueOf() - now;
  return remaining >= SECOND_MS && remaining < request.hours * HOUR_MS ? format(remaining, request.format) : '';
}
