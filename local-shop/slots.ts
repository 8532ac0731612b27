/**
 * The delivery slots of each store, for the home screen and the checkout. Times are in the time zone of this computer. The
 * device with the app must be in the same time zone.
 */
import { toDate, toDateTime } from './date-time';
import type { City, Stores } from './world/places';

export type Slot = {
  /** The value that the app sends back, such as "s7,2026-12-23". The second part is the day. */
  value: string;
  /** For example "Tomorrow : 7:00 am - 9:00 am". Stores that deliver together have slots with the same names. */
  name: string;
  start: Date;
  end: Date;
  /** The slot is offered until this time. */
  cutoff: Date;
};

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAYS_AHEAD = 3;

const startOfDay = (date: Date, daysLater = 0) => new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysLater);

/** Returns the difference in calendar days, not in periods of 24 hours. */
const daysBetween = (from: Date, to: Date) => Math.round((startOfDay(to).getTime() - startOfDay(from).getTime()) / (24 * HOUR));

/** Created only once, because creating a formatter takes much longer than using it. */
const dayAndMonth = new Intl.DateTimeFormat('en-GB', { day: 'numeric', month: 'short' });
const dayName = (now: Date, date: Date): string => ['Today', 'Tomorrow'][daysBetween(now, date)] ?? dayAndMonth.format(date);

const timeText = (date: Date) =>
  `${date.getHours() % 12 || 12}:${String(date.getMinutes()).padStart(2, '0')} ${date.getHours() < 12 ? 'am' : 'pm'}`;

/**
 * Returns the current name of a slot: "Tomorrow" becomes "Today" after midnight. "Today : 30 minutes" counts from the
 * time of the order and doesn't change.
 */
export function currentSlotName({ name, value }: Pick<Slot, 'name' | 'value'>, now = new Date()): string {
  const [, day] = value.split(',');
  const [, time] = name.split(' : ');
  return day && time && !time.includes('minutes') ? `${dayName(now, new Date(`${day}T12:00:00`))} : ${time}` : name;
}

/** The slots of one day. Slot values start with `prefix`. A slot is offered until `cutoffHours` before it starts. */
type Timetable = { prefix: string; startHours: number[]; lengthHours: number; cutoffHours: number };

/** The slots of the main store: two hours each, from 7 am to 9 pm. */
const MAIN: Timetable = { prefix: 's', startHours: [7, 9, 11, 13, 15, 17, 19], lengthHours: 2, cutoffHours: 2 };
/** The slots of a mini factory that replaces the main store. */
const MINI_FACTORY: Timetable = { prefix: 'f', startHours: [8, 11, 14, 17], lengthHours: 3, cutoffHours: 3 };
/** The slots of KLV Daily, before breakfast and before dinner. In some cities, KLV Daily uses the slots of the main store instead. */
const KLV_DAILY: Timetable = { prefix: 'd', startHours: [6, 18], lengthHours: 1.5, cutoffHours: 8 };

function scheduledSlots({ prefix, startHours, lengthHours, cutoffHours }: Timetable, now: Date): Slot[] {
  return Array.from({ length: DAYS_AHEAD }, (_, day) => startOfDay(now, day))
    .flatMap((day) => startHours.map((hour) => new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour)))
    .map((start) => {
      const end = new Date(start.getTime() + lengthHours * HOUR);
      return {
        value: `${prefix}${start.getHours()},${toDate(start)}`,
        name: `${dayName(now, start)} : ${timeText(start)} - ${timeText(end)}`,
        start,
        end,
        cutoff: new Date(start.getTime() - cutoffHours * HOUR),
      };
    })
    .filter(({ cutoff }) => cutoff > now);
}

/** The promised time for an immediate delivery, in minutes. */
export const EXPRESS_MINUTES = { express: 30, miniFactory: 90 };

function immediateSlot(prefix: string, minutes: number, now: Date): Slot[] {
  const end = new Date(now.getTime() + minutes * MINUTE);
  return [{ value: `${prefix},${toDate(now)}`, name: `Today : ${minutes} minutes - Express Delivery`, start: now, end, cutoff: end }];
}

/**
 * Returns the slots whose cutoff hasn't passed, for each store, the earliest slot first. Full slots are included:
 * `availableSlots()` removes them. A store that is missing in `stores` has an empty list.
 */
export function slotsOf(
  { dailyInStandardSlot, miniFactoryAsFactory }: Pick<City, 'dailyInStandardSlot' | 'miniFactoryAsFactory'>,
  stores: Stores,
  now = new Date(),
): Record<keyof Stores, Slot[]> {
  const standard = stores.standard ? scheduledSlots(miniFactoryAsFactory ? MINI_FACTORY : MAIN, now) : [];
  const miniFactory = miniFactoryAsFactory ? standard : immediateSlot('m', EXPRESS_MINUTES.miniFactory, now);
  const klvDaily = dailyInStandardSlot ? standard : scheduledSlots(KLV_DAILY, now);
  return {
    standard,
    express: stores.express ? immediateSlot('e', EXPRESS_MINUTES.express, now) : [],
    miniFactory: stores.miniFactory ? miniFactory : [],
    klvDaily: stores.klvDaily ? klvDaily : [],
  };
}

/** Returns a slot in the format of the init response. */
export function slotRecord(slot: Slot | undefined) {
  if (!slot) return null;
  const { cutoff, start, end } = slot;
  const times = `${timeText(start)} - ${timeText(end)}`.toUpperCase();
  return { cutoff: toDateTime(cutoff), start_time: toDateTime(start), slot_string: times, slot_string_short: times.replaceAll(':00', '') };
}
