import dayjs from 'dayjs';
import duration from 'dayjs/plugin/duration';

import type { Amount } from '@/core/records/server-values';

dayjs.extend(duration);

const SECOND_MS = 1000;
const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/** The remaining time in a format of the date library, without its whole days. They go first: the library counts months, whose hours are no whole days. */
const format = (milliseconds: number, pattern: string): string => dayjs.duration(milliseconds % DAY_MS).format(pattern);

/** "05h 03m 09s" until `hours` after the start, which may lie ahead, on the phone's clock. */
export function getFlashSaleText(startTime: string | undefined, hours: Amount | undefined, now: number): string {
  const remaining = dayjs(startTime || NaN).valueOf() + Number(hours || 0) * HOUR_MS - now;
  return remaining > 0 ? format(remaining, 'HH[h] mm[m] ss[s]') : '';
}

/** Counts the last `hours` before an end, on the phone's clock. */
export function getTextBeforeEnd(request: { endTime: string | number | undefined; hours: number; format: string }, now: number): string {
  const remaining = dayjs(request.endTime || NaN).valueOf() - now;
  return remaining >= SECOND_MS && remaining < request.hours * HOUR_MS ? format(remaining, request.format) : '';
}
