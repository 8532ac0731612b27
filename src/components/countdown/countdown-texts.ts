import dayjs from 'dayjs';
import duration from 'dayjs/plugin/duration';

import type { Amount } from '@/core/records/server-values';

dayjs.extend(duration);

const SECOND_MS = 1000;
const HOUR_MS = 3_600_000;

/** The remaining time in a format of the date library; nothing once it is over or cannot be read. */
function formatRemaining(milliseconds: number, format: string): string {
  const seconds = Math.trunc(milliseconds / SECOND_MS);
  return seconds > 0 ? dayjs.duration(seconds, 'seconds').format(format) : '';
}

/** "05h 03m 09s" until `hours` after the start, which may lie ahead, on the phone's clock; whole days are not shown. */
export function getFlashSaleText(startTime: string | undefined, hours: Amount | undefined, now: number): string {
  const remaining = dayjs(startTime || NaN).valueOf() + Number(hours || 0) * HOUR_MS - now;
  return remaining > 0 ? dayjs.duration(remaining).format('HH[h] mm[m] ss[s]') : '';
}

/** Counts the last `hours` before an end, on the phone's clock. */
export function getTextBeforeEnd(
  request: { endTime: string | number | undefined; hours: number; format: string },
  now: number,
): string {
  const remaining = dayjs(request.endTime || NaN).valueOf() - now;
  return remaining < request.hours * HOUR_MS ? formatRemaining(remaining, request.format) : '';
}
