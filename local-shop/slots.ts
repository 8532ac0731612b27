/**
 * The delivery slots of each store, for the home screen and the checkout alike. Times are in the time zone of this
 * computer, which is assumed to be that of the device.
 */
import { phoneTime } from './clock';
import type { City, Stores } from './world/places';

export type Slot = {
  /** The value that the app sends back, such as "s7,2026-12-23". The second part is the day. */
  value: string;
  /** For example "Tomorrow : 7:00 am - 9:00 am". Stores whose slots have the same name deliver together. */
  name: string;
  start: Date;
  end: Date;
  /** The last time at which the slot can be ordered. */
  cutoff: Date;
};

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAYS_AHEAD = 3;

/** Returns the difference in calendar days, not in periods of 24 hours. */
const daysBetween = (now: Date, then: Date) =>
  Math.round(
    (new Date(then.getFullYear(), then.getMonth(), then.getDate()).getTime() -
      new Date(now.getFullYear(), now.getMonth(), now.getDate()).getTime()) /
      (24 * HOUR),
  );

/** Created only once, because creating a formatter for each of the many slots would be slow. */
const dayAndMonth = new Intl.DateTimeFormat('en-GB', { day: 'numeric', month: 'short' });
function dayName(now: Date, then: Date): string {
  return ['Today', 'Tomorrow'][daysBetween(now, then)] ?? dayAndMonth.format(then);
}

const timeName = (date: Date) =>
  `${date.getHours() % 12 || 12}:${String(date.getMinutes()).padStart(2, '0')} ${date.getHours() < 12 ? 'am' : 'pm'}`;
const dateOf = (date: Date) => phoneTime(date).slice(0, 10);

/**
 * Returns the current name of a slot: "Tomorrow" becomes "Today" after midnight. "Today : 30 minutes" counts from the
 * time of the order and doesn't change.
 */
export function presentName({ name, value }: Pick<Slot, 'name' | 'value'>, now = new Date()): string {
  const [, day] = value.split(',');
  const [, time] = name.split(' : ');
  return day && time && !time.includes('minutes') ? `${dayName(now, new Date(`${day}T12:00:00`))} : ${time}` : name;
}

type Timetable = { mark: string; hours: number[]; length: number; notice: number };

/** The slots of the main store: every two hours from 7 am to 9 pm. */
const MAIN: Timetable = { mark: 's', hours: [7, 9, 11, 13, 15, 17, 19], length: 2, notice: 2 };
/** The slots of a mini factory that replaces the main store. They are longer, because cutting to order takes time. */
const MINI_FACTORY: Timetable = { mark: 'f', hours: [8, 11, 14, 17], length: 3, notice: 3 };
/** The slots of the daily store: before breakfast and before dinner. */
const DAILY: Timetable = { mark: 'd', hours: [6, 18], length: 1.5, notice: 8 };

function fromTimetable({ mark, hours, length, notice }: Timetable, now: Date): Slot[] {
  return Array.from({ length: DAYS_AHEAD }, (_, day) =>
    hours.map((hour) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + day, hour)),
  )
    .flat()
    .map((start) => {
      const end = new Date(start.getTime() + length * HOUR);
      return {
        value: `${mark}${start.getHours()},${dateOf(start)}`,
        name: `${dayName(now, start)} : ${timeName(start)} - ${timeName(end)}`,
        start,
        end,
        cutoff: new Date(start.getTime() - notice * HOUR),
      };
    })
    .filter(({ cutoff }) => cutoff > now);
}

/** Minutes from the order to the delivery by a quick store. */
export const QUICK_MINUTES = { express: 30, miniFactory: 90 };

function atOnce(mark: string, minutes: number, now: Date): Slot[] {
  const end = new Date(now.getTime() + minutes * MINUTE);
  return [{ value: `${mark},${dateOf(now)}`, name: `Today : ${minutes} minutes - Express Delivery`, start: now, end, cutoff: end }];
}

/** Returns the slots of each store that can still be ordered, the next one first. A store that the city doesn't have gets an empty list. */
export function slotsOf(
  city: Pick<City, 'dailyInStandardSlot' | 'miniFactoryStandsIn'>,
  stores: Stores,
  now = new Date(),
): Record<keyof Stores, Slot[]> {
  const { dailyInStandardSlot, miniFactoryStandsIn } = city;
  const standard = stores.standard ? fromTimetable(miniFactoryStandsIn ? MINI_FACTORY : MAIN, now) : [];
  return {
    standard,
    express: stores.express ? atOnce('e', QUICK_MINUTES.express, now) : [],
    miniFactory: stores.miniFactory ? (miniFactoryStandsIn ? standard : atOnce('m', QUICK_MINUTES.miniFactory, now)) : [],
    dailyEssentials: stores.dailyEssentials ? (dailyInStandardSlot ? standard : fromTimetable(DAILY, now)) : [],
  };
}

/** Returns a slot in the format of the init response. */
export function slotRecord(slot: Slot | undefined) {
  if (!slot) return null;
  const { cutoff, start, end } = slot;
  const long = `${timeName(start)} - ${timeName(end)}`.toUpperCase();
  return { cutoff: phoneTime(cutoff), start_time: phoneTime(start), slot_string: long, slot_string_short: long.replaceAll(':00', '') };
}
