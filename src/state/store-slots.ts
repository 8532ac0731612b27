import dayjs from 'dayjs';
import { atom } from 'jotai';

import { AppStrings } from '@/core/app-strings';
import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import type { ExpressStoreConfig, SlotRecord, StandardSlotInfo } from '@/core/records/slot';

type DateInput = string | number | Date | null | undefined;

const { TODAY, TOMORROW, TOMORROW_MORNING } = AppStrings.deliveryTime;
const MAX_MINUTES = 90;

// Slot dates are interpreted in the time zone of the device.

export const isToday = (date: DateInput): boolean => Boolean(date) && dayjs(date).isSame(dayjs(), 'day');
export const isTomorrow = (date: DateInput): boolean => Boolean(date) && dayjs(date).isSame(dayjs().add(1, 'day'), 'day');
export const isNowAfterTargetTime = (target: DateInput): boolean => Boolean(target) && dayjs().isAfter(dayjs(target));
export const isNowBeforeTargetTime = (target: DateInput): boolean => Boolean(target) && dayjs().isBefore(dayjs(target));
export const getDateWithMonth = (date: DateInput): string => (date ? dayjs(date).format('D MMM') : '');
export const getDayWithMonth = (date: DateInput): string => (date ? dayjs(date).format('ddd, D MMM') : '');

export function getDayLabel(date: DateInput): string {
  if (!date || !dayjs(date).isValid()) return '';
  if (isToday(date)) return TODAY;
  return isTomorrow(date) ? TOMORROW : dayjs(date).format('dddd');
}

function getDeliveryLabel(date: DateInput, time: string | null | undefined): string {
  const delivery = time ?? '';
  const day = getDayLabel(date);
  return day === TOMORROW && delivery.toLowerCase().includes('am') ? TOMORROW_MORNING : `${day} ${delivery}`;
}

export function getExpressStoreDeliveryTime(store: ExpressStoreConfig | null | undefined): string {
  return !store || store.store_id === -1 ? '' : getDeliveryLabel(store.date, store.delivery);
}

/** Converts a scheduled slot to texts. Returns null if its cut-off time is missing or has passed. */
export function standardSlotInfoModel(slot: SlotRecord | null | undefined): StandardSlotInfo | null {
  const cutoff = dayjs(slot?.cutoff || NaN);
  if (!slot || !cutoff.isValid() || dayjs().isAfter(cutoff)) return null;
  return {
    cutoff: cutoff.format('h:mm A'),
    slot: slot.slot_string ?? '',
    slot_short: slot.slot_string_short ?? '',
    day: getDayLabel(slot.start_time),
    deliveryTime: getDeliveryLabel(slot.start_time, slot.slot_string_short),
  };
}

/** Returns the minutes in a text like "30 mins". Returns undefined for a text without minutes and for more than 90 minutes. */
export function deliverySlotTime(text: string): number | undefined {
  const minutes = /(\d+)\s*min/i.exec(text)?.[1];
  return minutes !== undefined && Number(minutes) <= MAX_MINUTES ? Number(minutes) : undefined;
}

/** The next delivery slot of the main store. */
export const [__standardSlotInfoAtom, standardSlotInfoReadAtom, standardSlotInfoWriteAtom] = readWriteAtoms<
  StandardSlotInfo | null,
  SlotRecord | null | undefined
>(null, (slot, _get, set, baseAtom) => set(baseAtom, standardSlotInfoModel(slot)));
export const useGetStandardSlotInfoAtom = createValueHook(standardSlotInfoReadAtom);
export const useSetStandardSlotInfoAtom = createSetterHook(standardSlotInfoWriteAtom);

interface FactorySlot<Slot> {
  /** True if the mini factory replaces the main store. */
  isMiniFactoryAsFactory?: boolean;
  slotInfo?: Slot | null;
}

/** Whether the mini factory replaces the main store, and its next delivery slot. */
export const [__factoryStandardSlotInfoAtom, factoryStandardSlotInfoReadAtom, factoryStandardSlotInfoWriteAtom] = readWriteAtoms<
  FactorySlot<StandardSlotInfo> | null,
  FactorySlot<SlotRecord> | null
>(null, (factory, _get, set, baseAtom) => set(baseAtom, factory && { ...factory, slotInfo: standardSlotInfoModel(factory.slotInfo) }));
export const useFactoryStandardSlotInfo = createSelectorHook(factoryStandardSlotInfoReadAtom, (factory) => factory?.slotInfo ?? null);
export const useFactoryStandardSlotInfoWriteAtom = createSetterHook(factoryStandardSlotInfoWriteAtom);
export const isMiniFactoryAsFactoryAtom = atom((get) => Boolean(get(factoryStandardSlotInfoReadAtom)?.isMiniFactoryAsFactory));
export const useIsMiniFactoryAsFactory = createValueHook(isMiniFactoryAsFactoryAtom);

/** Returns the next standard delivery slot at the current location. */
export function useStandardSlotInfo(): StandardSlotInfo | null {
  const standard = useGetStandardSlotInfoAtom();
  const factory = useFactoryStandardSlotInfo();
  return useIsMiniFactoryAsFactory() ? factory : standard;
}
