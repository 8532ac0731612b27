import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { groupBy } from 'es-toolkit/array/groupBy';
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

/** Returns the delivery time of an express store or KLV Daily for the checkout address, for example "TODAY in 30 minutes". */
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

/** Returns the start and the end of a time range, for sorting. Only a lower-case "pm" counts as afternoon. */
const getStartAndEnd = (slot: TimedSlot): number[] =>
  slot.time.split(' - ').map((end) => dayjs(`${dateOf(slot)} ${end.trim()}`, 'YYYY-MM-DD h:mma').valueOf());

/** Times that can't be parsed count as equal, because `sort` treats NaN as 0. */
function compareTimes(one: TimedSlot, other: TimedSlot): number {
  const [start = NaN, end = NaN] = getStartAndEnd(one);
  const [otherStart = NaN, otherEnd = NaN] = getStartAndEnd(other);
  return start - otherStart || end - otherEnd;
}

function _sortTimeSlots(slots: TimedSlot[]): TimedSlot[] {
  const timed = slots.filter(_isTimeSlot);
  const others = slots.filter((slot) => !_isTimeSlot(slot));
  return [...others, ...timed.sort(compareTimes)];
}

/** Groups the slots by day and removes duplicate names. */
export function transformDeliverySlots(slots: readonly DeliverySlot[]): SlotSection[] {
  const timed = slots.map((slot) => ({ ...slot, time: timeOf(slot) }));
  return Object.entries(groupBy(timed, dateOf)).map(([date, ofDay]) => ({
    dateWithMonth: getDateWithMonth(date),
    dayWithMonth: getDayWithMonth(date),
    day: getDayLabel(date),
    data: _sortTimeSlots(uniqBy(ofDay, ({ name }) => name)),
  }));
}

/** Formats a time range for the slot grid, for example "7 AM - 9 AM". */
export function formattedTime(time: string): string {
  const text = time.replace(/delivery/gi, '');
  return TIME_RANGE.test(text.trim()) || HOUR_RANGE.test(text) ? text.replaceAll(':00', '').toUpperCase() : text;
}
