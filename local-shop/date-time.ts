// All times are in the time zone of this computer. The device with the app must be in the same time zone.

const MINUTE = 60_000;

/** Formats a date as "2026-12-22T20:00:00". */
export const toIsoDateTime = (date: Date | number): string => {
  const time = new Date(date);
  return new Date(time.getTime() - time.getTimezoneOffset() * MINUTE).toISOString().slice(0, 19);
};

/** Formats a date as "2026-12-22 20:00:00". */
export const toDateTime = (date: Date | number): string => toIsoDateTime(date).replace('T', ' ');

/** Formats a date as "2026-12-22". */
export const toDate = (date: Date | number): string => toIsoDateTime(date).slice(0, 10);
