/** Formats a date as "2026-12-22 20:00:00" in the time zone of this computer, which is assumed to be that of the device. */
export const phoneTime = (date: Date): string =>
  new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 19).replace('T', ' ');
