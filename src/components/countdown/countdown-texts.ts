import dayjs from 'dayjs';
import duration from 'dayjs/plugin/duration';

import type { Amount } from '@/core/records/server-values';

dayjs.extend(duration);

const SECOND_MS = 1000;
const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/**
 * Formats a duration without its whole days. If dayjs got a duration of more than a month, it would show wrong hours, because its
 * months have 30.4 days.
 */
const format = (milliseconds: number, pattern: string): string => dayjs.duration(milliseconds % DAY_MS).format(pattern);

/**
 * Returns the time until the end of a flash sale that lasts `hours`, such as "05h 03m 09s". Leaves out whole days. Returns '' after
 * the end.
 */
export function getFlashSaleText(startTime: string | undefined, hours: Amount | undefined, now: number): string {
  const remaining = dayjs(startTime || NaN).valueOf() + Number(hours || 0) * HOUR_MS - now;
  return remaining > 0 ? format(remaining, 'HH[h] mm[m] ss[s]') : '';
}

/** Returns the time until `endTime` during the last `hours` before it, otherwise ''. Leaves out whole days. */
export function getTextBeforeEnd(request: { endTime: string | number | undefined; hours: number; format: string }, now: number): string {
  const remaining = dayjs(request.endTime || NaN).valueOf() - now;
  return remaining >= SECOND_MS && remaining < request.hours * HOUR_MS ? format(remaining, request.format) : '';
}
