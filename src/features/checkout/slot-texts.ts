import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { groupBy } from 'es-toolkit/array/groupBy';
import { sortBy } from 'es-toolkit/array/sortBy';
import { uniqBy } from 'es-toolkit/array/uniqBy';

import { StoreKeys, type StoreKey } from '@/core/records/slot';
import type { CheckoutStoreConfig } from '@/state/checkout-stores';
import type { DeliverySlot } from '@/state/delivery-slots';
import { getDateWithMonth, getDayLabel, getDayWithMonth } from '@/state/store-slots';

dayjs.extend(customParseFormat);

export interface TimedSlot extends DeliverySlot {
  time: string;
}
export interface SlotSection {
  dateWithMonth: string;
  dayWithMonth: string;
  day: string;
  data: TimedSlot[];
}

const TIME_RANGE = /^\d+\s*:\s*\d+\s*[ap]m\s*-\s*\d+\s*:\s*\d+\s*[ap]m/i;
const HOUR_RANGE = /\d+\s*[ap]m\s*-\s*\d+\s*[ap]m/i;

/** When a quick store delivers to the address of the checkout. */
export function getSlotString(stores: CheckoutStoreConfig | null, key: StoreKey): string {
  const store = stores?.[key];
  const time = store?.time;
  if (key === StoreKeys.KLVD_STORE) return typeof time === 'string' ? time : '';
  if (!store?.date || typeof time !== 'string') return '';
  const day = getDayLabel(store.date).toUpperCase();
  const words = time.toLowerCase().split(' ');
  return words.length > 1 && /^(minutes|hours)$/.test(words.at(-1) ?? '') ? `${day} in ${time}` : `${day} (${time})`;
}

const dateOf = ({ value }: DeliverySlot): string => value.replace(' ', ',').split(',')[1] ?? '';

function timeOf({ name }: DeliverySlot): string {
  const [day = '', time] = name.split(' : ');
  return time || day;
}

const _isTimeSlot = ({ time }: TimedSlot): boolean => TIME_RANGE.test(time.trim());

/** The two ends of a range, to sort by. A marker in capitals counts as a morning one. */
function endsOf(slot: TimedSlot): number[] {
  return slot.time.split(' - ').map((end) => {
    const read = dayjs(`${dateOf(slot)} ${end.trim()}`, 'YYYY-MM-DD h:mma');
    return read.isValid() ? read.valueOf() : 0;
  });
}

function _sortTimeSlots(slots: TimedSlot[]): TimedSlot[] {
  const timed = slots.filter(_isTimeSlot);
  const others = slots.filter((slot) => !_isTimeSlot(slot));
  return [...others, ...sortBy(timed, [(slot) => endsOf(slot)[0] ?? 0, (slot) => endsOf(slot)[1] ?? 0])];
}

/** Slots by their day, each name once. */
export function transformDeliverySlots(slots: readonly DeliverySlot[]): SlotSection[] {
  const timed = slots.map((slot) => ({ ...slot, time: timeOf(slot) }));
  return Object.entries(groupBy(timed, dateOf)).map(([date, ofDay]) => ({
    dateWithMonth: getDateWithMonth(date),
    dayWithMonth: getDayWithMonth(date),
    day: getDayLabel(date),
    data: _sortTimeSlots(uniqBy(ofDay, ({ name }) => name)),
  }));
}

/** "7 AM - 9 AM" for the grid of times. */
export function formattedTime(time: string): string {
  const text = time.replace(/delivery/gi, '');
  return TIME_RANGE.test(text.trim()) || HOUR_RANGE.test(text) ? text.replaceAll(':00', '').toUpperCase() : text;
}
