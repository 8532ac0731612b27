/** @jest-environment node */
import { currentSlotName, slotRecord, slotsOf } from './slots';

const stores = { standard: '1', express: '21', miniFactory: '31', klvDaily: '41' };
/**
 * Months count from zero, so 11 is December. Hours beyond 23 roll over: at(24) is the first minute
 * of 23 December, and at(48) is one day later.
 */
const at = (hour: number, minute = 0) => new Date(2026, 11, 22, hour, minute);
/**
 * The names come in the key order of the object that slotsOf() returns: standard, express,
 * miniFactory, klvDaily. The expected arrays below rely on that order.
 */
const firstSlots = (city: Parameters<typeof slotsOf>[0], now: Date) =>
  Object.values(slotsOf(city, stores, now)).map(([slot]) => slot?.name);

// The first two times lie one minute before a cutoff. The 6 pm slot of KLV Daily closes eight
// hours earlier, at 10:00, so it is still offered at 9:59. Likewise, its 6 am slot closes at 22:00
// on the day before.
it.each([
  [
    'of each store',
    {},
    at(9, 59),
    [
      'Today : 1:00 pm - 3:00 pm',
      'Today : 30 minutes - Express Delivery',
      'Today : 90 minutes - Express Delivery',
      'Today : 6:00 pm - 7:30 pm',
    ],
  ],
  [
    'of the next day, if it is too late for the slots of today',
    {},
    at(21, 59),
    [
      'Tomorrow : 7:00 am - 9:00 am',
      'Today : 30 minutes - Express Delivery',
      'Today : 90 minutes - Express Delivery',
      'Tomorrow : 6:00 am - 7:30 am',
    ],
  ],
  [
    'that two stores share',
    { dailyInStandardSlot: true },
    at(10),
    [
      'Today : 1:00 pm - 3:00 pm',
      'Today : 30 minutes - Express Delivery',
      'Today : 90 minutes - Express Delivery',
      'Today : 1:00 pm - 3:00 pm',
    ],
  ],
  [
    'of the mini factory, if it replaces the main store',
    { dailyInStandardSlot: true, miniFactoryAsFactory: true },
    at(10),
    ['Today : 2:00 pm - 5:00 pm', 'Today : 30 minutes - Express Delivery', 'Today : 2:00 pm - 5:00 pm', 'Today : 2:00 pm - 5:00 pm'],
  ],
] as const)('offers slots %s', (_, city, now, expected) => {
  expect(firstSlots(city, now)).toEqual(expected);
});

it('lists each slot once, and only until its cutoff', () => {
  // The 1 pm slot closes at 11:00, and a cutoff equal to the current time counts as passed, so the
  // 3 pm slot comes first.
  const { standard } = slotsOf({}, stores, at(11));
  expect(standard[0]?.value).toBe('s15,2026-12-22');
  expect(standard.at(-1)?.name).toBe('24 Dec : 7:00 pm - 9:00 pm');
  expect(new Set(standard.map(({ value }) => value)).size).toBe(standard.length);
  expect(slotsOf({}, {}, at(11))).toEqual({ standard: [], express: [], miniFactory: [], klvDaily: [] });
  expect(slotRecord(standard[0])).toEqual({
    cutoff: '2026-12-22 13:00:00',
    start_time: '2026-12-22 15:00:00',
    slot_string: '3:00 PM - 5:00 PM',
    slot_string_short: '3 PM - 5 PM',
  });
});

it('names the scheduled slot of an order relative to the current day', () => {
  const slot = { name: 'Tomorrow : 7:00 am - 9:00 am', value: 's7,2026-12-23' };
  // At the last time, the day of the slot is yesterday. The index -1 finds neither "Today" nor
  // "Tomorrow", so the name falls back to the date.
  const names = [at(23, 59), at(24), at(48)].map((now) => currentSlotName(slot, now));
  expect(names).toEqual(['Tomorrow : 7:00 am - 9:00 am', 'Today : 7:00 am - 9:00 am', '23 Dec : 7:00 am - 9:00 am']);
  const atOnce = slotsOf({}, stores, at(23, 59)).express[0];
  expect(atOnce && currentSlotName(atOnce, at(24))).toBe('Today : 30 minutes - Express Delivery');
});
