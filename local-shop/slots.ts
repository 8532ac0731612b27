/**
 * When each store delivers: pure rules, the same for the home page and for the checkout.
 * Times are those of the phone's clock, which is taken to be that of this machine.
 */
import { phoneTime } from './clock';
import type { City, Stores } from './world/places';

export type Slot = {
  /** As the app sends it back: "s7,2026-12-23". The second part is the day. */
  value: string;
  /** "Tomorrow : 7:00 am - 9:00 am". Stores whose slots have the same name deliver together. */
  name: string;
  start: Date;
  end: Date;
  /** Last moment to order for it. */
  cutoff: Date;
};

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAYS_AHEAD = 3;

/** Days apart on the calendar, not by the clock. */
const daysBetween = (now: Date, then: Date) =>
  Math.round(
    (new Date(then.getFullYear(), then.getMonth(), then.getDate()).getTime() -
      new Date(now.getFullYear(), now.getMonth(), now.getDate()).getTime()) /
      (24 * HOUR),
  );

/** Made once: each answer names dozens of slots. */
const dayAndMonth = new Intl.DateTimeFormat('en-GB', { day: 'numeric', month: 'short' });
function dayName(now: Date, then: Date): string {
  return ['Today', 'Tomorrow'][daysBetween(now, then)] ?? dayAndMonth.format(then);
}

const timeName = (date: Date) =>
  `${date.getHours() % 12 || 12}:${String(date.getMinutes()).padStart(2, '0')} ${date.getHours() < 12 ? 'am' : 'pm'}`;
const dateOf = (date: Date) => phoneTime(date).slice(0, 10);

/** What was "Tomorrow" as it was ordered is "Today" after midnight. "Today : 30 minutes" counts from the payment, and stays. */
export function presentName({ name, value }: Pick<Slot, 'name' | 'value'>, now = new Date()): string {
  const [, day] = value.split(',');
  const [, time] = name.split(' : ');
  return day && time && !time.includes('minutes') ? `${dayName(now, new Date(`${day}T12:00:00`))} : ${time}` : name;
}

type Timetable = { mark: string; hours: number[]; length: number; notice: number };

/** Every two hours from morning to evening. */
const MAIN: Timetable = { mark: 's', hours: [7, 9, 11, 13, 15, 17, 19], length: 2, notice: 2 };
/** The mini factory in place of the main store cuts to order, and wants longer for it. */
const MINI_FACTORY: Timetable = { mark: 'f', hours: [8, 11, 14, 17], length: 3, notice: 3 };
/** Milk and bread come before breakfast, and once more before dinner. */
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

/** Minutes from the order to the door. */
export const QUICK_MINUTES = { express: 30, miniFactory: 90 };

function atOnce(mark: string, minutes: number, now: Date): Slot[] {
  const end = new Date(now.getTime() + minutes * MINUTE);
  return [{ value: `${mark},${dateOf(now)}`, name: `Today : ${minutes} minutes - Express Delivery`, start: now, end, cutoff: end }];
}

/** The slots of each store of a city that can still be ordered for, the next one first; none for a store that isn't there. */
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

/** A slot as init names the next one of a store. */
export function slotRecord(slot: Slot | undefined) {
  if (!slot) return null;
  const { cutoff, start, end } = slot;
  const long = `${timeName(start)} - ${timeName(end)}`.toUpperCase();
  return { cutoff: phoneTime(cutoff), start_time: phoneTime(start), slot_string: long, slot_string_short: long.replaceAll(':00', '') };
}
