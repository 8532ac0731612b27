/** "2026-12-22 20:00:00" on the phone's clock, which is taken to be that of this machine. */
export const phoneTime = (date: Date): string =>
  new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 19).replace('T', ' ');
