const HOUR = 3_600_000;

/** "2026-12-22 20:00:00" on the phone's clock, which is taken to be that of this machine. */
export const phoneTime = (date: Date): string =>
  new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 19).replace('T', ' ');

const hourName = (hour: number) => `${hour % 12 || 12}`;
const half = (hour: number) => (hour < 12 ? 'AM' : 'PM');

/** The next two-hour slot that can still be ordered for: the shop's answers never name one of the past. */
export function nextSlot(now = new Date()) {
  const slot = new Date(now);
  slot.setMinutes(0, 0, 0);
  slot.setHours(slot.getHours() + 3 + ((slot.getHours() + 3 + 1) % 2));
  if (slot.getHours() > 19) slot.setDate(slot.getDate() + 1);
  if (slot.getHours() > 19 || slot.getHours() < 7) slot.setHours(7);
  const start = slot.getHours();
  const names = [start, start + 2];
  return {
    cutoff: phoneTime(new Date(slot.getTime() - 2 * HOUR)),
    start_time: phoneTime(slot),
    slot_string: names.map((hour) => `${hourName(hour)}:00 ${half(hour)}`).join(' - '),
    slot_string_short: names.map((hour) => `${hourName(hour)} ${half(hour)}`).join(' - '),
  };
}
