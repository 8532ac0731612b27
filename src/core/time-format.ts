import dayjs from 'dayjs';

import { timezoneOffsets } from './constants';
import { toStringSafe } from './texts';

/**
 * Returns a date whose local fields, such as `getHours()`, contain the current time in the region instead of the time on the
 * device. Compare it only with dates whose local fields also contain the time in the region.
 */
export function getCurrentTimeByRegion({ region, regionOffset = 0 }: { region?: string | null; regionOffset?: number }): Date {
  const offset = (region ? timezoneOffsets[region] : undefined) ?? regionOffset;
  const clock = new Date(Date.now() + offset);
  return new Date(
    clock.getUTCFullYear(),
    clock.getUTCMonth(),
    clock.getUTCDate(),
    clock.getUTCHours(),
    clock.getUTCMinutes(),
    clock.getUTCSeconds(),
    clock.getUTCMilliseconds(),
  );
}

/** Replaces dashes with slashes, because `new Date('2026-12-01')` would be in UTC, not in local time. */
export function parseDateString(text: string): string {
  return text.replaceAll('-', '/');
}

/** Checks whether the current time in the country is between `start` and `end`. Both are optional. Returns false if one is invalid. */
export function isWithinRegionTime({
  start,
  end,
  countryCode,
}: {
  start?: string | null;
  end?: string | null;
  countryCode: string;
}): boolean {
  const now = getCurrentTimeByRegion({ region: countryCode }).getTime();
  // Use dayjs, because `new Date()` accepts different date formats in different JavaScript engines.
  const read = (text: string) => dayjs(parseDateString(toStringSafe(text))).valueOf();
  return (!start || read(start) < now) && (!end || now < read(end));
}

/** Returns the hour, minute and second of a text like "21,30", "21:30" or "21:30:59". */
function readTimeOfDay(time: unknown): [number, number, number] | null {
  const text = toStringSafe(time);
  const separator = [',', ':'].find((mark) => text.includes(mark));
  if (!separator) return null;
  const [hour = 0, minute = 0, second = 0] = text.split(separator).map(Number);
  // Hour 24 means midnight at the end of the day.
  const isTime = hour >= 0 && hour <= 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  return isTime ? [hour, minute, second] : null;
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Formats a time of day for a 12-hour clock, for example "9:30 PM". */
export function formatTime(time: unknown): string {
  const parts = readTimeOfDay(time);
  if (!parts) return '';
  const [hour, minute] = parts;
  return `${hour % 12 || 12}:${twoDigits(minute)} ${hour % 24 < 12 ? 'AM' : 'PM'}`;
}

/** Like `getCurrentTimeByRegion`, but with `time` as the time of day. If `time` is invalid, returns the current time. */
export function parseTimeAsDateObject(time: string | null | undefined, countryCode: string): Date {
  const now = getCurrentTimeByRegion({ region: countryCode, regionOffset: timezoneOffsets[''] });
  const parts = readTimeOfDay(time);
  if (parts) now.setHours(...parts);
  return now;
}

const DAY_MS = 86_400_000;
const offsetOf = (countryCode: string): number => timezoneOffsets[countryCode] ?? timezoneOffsets[''] ?? 0;

/** Returns the number of days since 1970 in the time zone of the country. It changes at midnight in that country. */
export const getDayInCountry = (countryCode: string, moment = Date.now()): number => Math.floor((moment + offsetOf(countryCode)) / DAY_MS);

/** Returns the timestamp of `time` on the current day in the country, or NaN if `time` is invalid. */
export function getTimestampToday(time: string | undefined, countryCode: string): number {
  const [hour = NaN, minute = 0, second = 0] = readTimeOfDay(time) ?? [];
  return getDayInCountry(countryCode) * DAY_MS - offsetOf(countryCode) + ((hour * 60 + minute) * 60 + second) * 1000;
}

/** Converts "9:30 PM" or "21:30" to "21:30:00". */
export function convertTo24hoursFormat(time: string): string | null {
  const [, hourText, minute = '00', marker] = /^\s*(\d{1,2})(?::(\d{2}))?(?::\d{2})?\s*([ap]m)?\s*$/i.exec(time) ?? [];
  if (!hourText) return null;
  const hour = marker ? (Number(hourText) % 12) + (marker.toLowerCase() === 'pm' ? 12 : 0) : Number(hourText);
  return hour < 24 && Number(minute) < 60 ? `${twoDigits(hour)}:${minute}:00` : null;
}

export function convertMinutesToHoursAndMinutes(minutes: number): { hours: number; minutes: number } {
  return { hours: Math.floor(minutes / 60), minutes: minutes % 60 };
}
