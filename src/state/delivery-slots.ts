import { mapValues } from 'es-toolkit/object/mapValues';

import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { fieldsOf } from '@/core/records/response-fields';
import { asJson } from '@/core/records/readers';
import { EXPRESS_STORE_KEYS, StoreKeys, type StoreKey } from '@/core/records/slot';
import { toStringSafe } from '@/core/texts';
import { getDayInCountry } from '@/core/time-format';

import { appDataReadAtom } from './app-init';

export interface DeliverySlot {
  /** The server's text for the customer: "Tomorrow : 7:00 am - 9:00 am". */
  name: string;
  /** The server's key for the slot, with the date after the comma: "21,2026-12-23". */
  value: string;
  store: StoreKey;
}

type ByStore<Value> = Record<StoreKey, Value>;

export interface DeliverySlotsConfig {
  slots: ByStore<DeliverySlot[]>;
  /** The slots of each store as JSON text from the response. The app shows stores with identical texts as one delivery. */
  slotsAsString: ByStore<string | undefined>;
  configs: { fasterSlotsToHide: Record<string, string>; defaultSlot?: string };
  errors: { klvdError: string };
  skipDeliverySlot: boolean;
  notice: string;
}

const _parseDeliverySlots = (text: unknown, storeKey: StoreKey): DeliverySlot[] =>
  Object.entries(fieldsOf(asJson(text))).flatMap(([value, name]) => (typeof name === 'string' ? [{ name, value, store: storeKey }] : []));

/** Converts a response to delivery slots. A store without valid slots gets an empty list. */
export function DeliverySlotsConfigModel(value: unknown): DeliverySlotsConfig {
  const response = fieldsOf(value);
  const texts = {
    [StoreKeys.EXPRESS_STORE]: response.express_slots as string | undefined,
    [StoreKeys.MINI_FACTORY]: response.mini_factory_slots as string | undefined,
    [StoreKeys.STANDARD_STORE]: response.slots as string | undefined,
    [StoreKeys.KLVD_STORE]: toStringSafe(response.klv_daily_slot),
  };
  return {
    slots: mapValues(texts, _parseDeliverySlots),
    slotsAsString: texts,
    configs: {
      fasterSlotsToHide: mapValues(fieldsOf(asJson(response.faster_delivery_hide_slots)), toStringSafe),
      defaultSlot: toStringSafe(response.default_slot) || undefined,
    },
    errors: { klvdError: toStringSafe(response.klvd_error) },
    skipDeliverySlot: Boolean(response.skip_delivery_slot),
    notice: toStringSafe(response.notice),
  };
}

/** The delivery slots for the current cart and address. */
export const [__deliverySlotConfigAtom, deliverySlotConfigReadAtom, deliverySlotConfigWriteAtom] = readWriteAtoms<DeliverySlotsConfig>(
  DeliverySlotsConfigModel({}),
);
export const useGetDeliverySlotsAtom = createValueHook(deliverySlotConfigReadAtom);
export const useSetDeliverySlotsAtom = createSetterHook(deliverySlotConfigWriteAtom);
export const useDeliverySlotsMap = createSelectorHook(deliverySlotConfigReadAtom, ({ slots }) => slots);
export const useDeliverySlotConfigs = createSelectorHook(deliverySlotConfigReadAtom, ({ configs }) => configs);

/**
 * Returns a text that identifies the current day. It changes at midnight in the store's country and at midnight on the
 * device, because the server and the device each decide which slots are "Tomorrow".
 */
export const getCurrentDay = (): string => `${getDayInCountry(store.get(appDataReadAtom)?.country ?? '')}, ${new Date().toDateString()}`;

/**
 * The day on which the delivery slots were fetched. Empty if they must be fetched again, for example after a change of the
 * address.
 */
export const [, slotsDayReadAtom, slotsDayWriteAtom] = readWriteAtoms('');
export const markSlotsLoaded = (day: string): void => store.set(slotsDayWriteAtom, day);
export const markSlotsOutdated = (): void => store.set(slotsDayWriteAtom, '');
export const areSlotsFromPreviousDay = (): boolean => !['', getCurrentDay()].includes(store.get(slotsDayReadAtom));

export function areSlotsLoaded(): boolean {
  const { slots, skipDeliverySlot } = store.get(deliverySlotConfigReadAtom);
  const hasSlots = skipDeliverySlot || Object.values(slots).some((list) => list.length > 0);
  return hasSlots && store.get(slotsDayReadAtom) === getCurrentDay();
}

/** Stores the delivery slots that the server sent when it rejected an order. */
export function replaceSlots(response: unknown): void {
  store.set(deliverySlotConfigWriteAtom, DeliverySlotsConfigModel(response));
  markSlotsLoaded(getCurrentDay());
}

/** Removes the number from a duration like "30 minutes" or "2 Hours", because it may change with each response. */
const withoutDuration = (name: string): string => name.replace(/\d[\d\s.-]*(?=min|hour|hr)/gi, '');

/** Checks whether two texts from the server describe the same delivery time. "30 minutes" and "40 minutes" count as the same. */
export const isSameDeliveryTime = (one: string, other = ''): boolean => withoutDuration(one) === withoutDuration(other);

const TIME_OF_DAY = /\d\s*[ap]m\b/i;

/**
 * Finds the selected slot among the latest slots from the server. Compares their keys, which are in `value`.
 * A slot for immediate delivery gets a new key at midnight. Therefore, its delivery time is compared too. Don't do this for a
 * slot with a time of day: after midnight, "Tomorrow : 7:00 am" means another day.
 */
export function findSlot({ slots }: DeliverySlotsConfig, selected: DeliverySlot): DeliverySlot | undefined {
  const offered = slots[selected.store] ?? [];
  const isImmediate = offered.length === 1 && EXPRESS_STORE_KEYS.includes(selected.store) && !TIME_OF_DAY.test(selected.name);
  return (
    offered.find(({ value }) => value === selected.value) ??
    (isImmediate ? offered.find(({ name }) => isSameDeliveryTime(name, selected.name)) : undefined)
  );
}

/** Returns the stores whose slots in the response are identical to those of another store. Stores without slots may be among them. */
export function getStoresWithSameSlots({ slotsAsString }: DeliverySlotsConfig): Set<StoreKey> {
  const entries = Object.entries(slotsAsString) as [StoreKey, string | undefined][];
  return new Set(entries.filter(([key, text]) => entries.some(([other, same]) => other !== key && same === text)).map(([key]) => key));
}
export const useGetStoresWithSameSlots = createSelectorHook(deliverySlotConfigReadAtom, getStoresWithSameSlots);

/** A message from the server about the delivery. */
export const [__deliveryNotice, deliveryNoticeReadAtom, deliveryNoticeWriteAtom] = readWriteAtoms<string | null>(null);
export const useGetDeliveryNoticeAtom = createValueHook(deliveryNoticeReadAtom);
export const useSetDeliveryNoticeAtom = createSetterHook(deliveryNoticeWriteAtom);

/** The reason why KLV Daily can't deliver. */
export const [__klvdCheckoutErrorAtom, klvdCheckoutErrorReadAtom, klvdCheckoutErrorWriteAtom] = readWriteAtoms<string | null>(null);
export const useKlvdCheckoutError = createValueHook(klvdCheckoutErrorReadAtom);
export const useSetKlvdCheckoutErrorAtom = createSetterHook(klvdCheckoutErrorWriteAtom);
