import type { ExpressStoreConfig } from '@/core/records/slot';
import { parseTimeAsDateObject } from '@/core/time-format';

const STANDARD_NOTICE_MINUTES = 15;

/** When a store begins to count down to its closing, on the country's clock; nothing before that. */
export function getClosingCount(
  store: ExpressStoreConfig | undefined,
  countryCode: string,
): { noticeTimeInMinutes: number; startTime: string } | null {
  const noticeTimeInMinutes = store ? Number(store.notice_before_min) : STANDARD_NOTICE_MINUTES;
  const end = parseTimeAsDateObject(store?.end_time, countryCode);
  const start = new Date(end.getTime() - noticeTimeInMinutes * 60_000);
  const now = parseTimeAsDateObject('', countryCode);
  if (!(start <= now)) return null;
  start.setMilliseconds(0);
  return { noticeTimeInMinutes, startTime: start.toISOString() };
}
