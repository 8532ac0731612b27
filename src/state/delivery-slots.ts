import { mapValues } from 'es-toolkit/object/mapValues';

import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { fieldsOf } from '@/core/records/answer-fields';
import { asJson } from '@/core/records/readers';
import { QUICK_STORES, StoreKeys, type StoreKey } from '@/core/records/slot';
import { toStringSafe } from '@/core/texts';
import { getDayInCountry } from '@/core/time-format';

import { appDataReadAtom } from './app-init';

/** One time at which a store delivers. */
export interface DeliverySlot {
  /** As the server writes it for the shopper: "Tomorrow : 7:00 am - 9:00 am". */
  name: string;
  /** The server's key, its date behind the first comma. */
  value: string;
  store: StoreKey;
}

type ByStore<Value> = Record<StoreKey, Value>;

export interface DeliverySlotsConfig {
  slots: ByStore<DeliverySlot[]>;
  /** The texts as they came: two stores with the same one deliver together. */
  slotsAsString: ByStore<string | undefined>;
  configs: { fasterSlotsToHide: Record<string, string>; defaultSlot?: string };
  errors: { klvdError: string };
  skipDeliverySlot: boolean;
  notice: string;
}

const _parseDeliverySlots = (text: unknown, storeKey: StoreKey): DeliverySlot[] =>
  Object.entries(fieldsOf(asJson(text))).flatMap(([value, name]) => (typeof name === 'string' ? [{ name, value, store: storeKey }] : []));

/** The slots of an answer; whatever cannot be read counts as none, so that the record is always whole. */
export function DeliverySlotsConfigModel(given: unknown): DeliverySlotsConfig {
  const answer = fieldsOf(given);
  const texts = {
    [StoreKeys.EXPRESS_STORE]: answer.express_slots as string | undefined,
    [StoreKeys.MINI_FACTORY]: answer.mini_factory_slots as string | undefined,
    [StoreKeys.STANDARD_STORE]: answer.slots as string | undefined,
    [StoreKeys.KLVD_STORE]: toStringSafe(answer.klv_daily_slot),
  };
  return {
    slots: mapValues(texts, _parseDeliverySlots),
    slotsAsString: texts,
    configs: {
      fasterSlotsToHide: mapValues(fieldsOf(asJson(answer.faster_delivery_hide_slots)), toStringSafe),
      defaultSlot: toStringSafe(answer.default_slot) || undefined,
    },
    errors: { klvdError: toStringSafe(answer.klvd_error) },
    skipDeliverySlot: Boolean(answer.skip_delivery_slot),
    notice: toStringSafe(answer.notice),
  };
}

/** The slots for the present cart and address. */
export const [__deliverySlotConfigAtom, deliverySlotConfigReadAtom, deliverySlotConfigWriteAtom] = readWriteAtoms<DeliverySlotsConfig>(
  DeliverySlotsConfigModel({}),
);
export const useGetDeliverySlotsAtom = createValueHook(deliverySlotConfigReadAtom);
export const useSetDeliverySlotsAtom = createSetterHook(deliverySlotConfigWriteAtom);
export const useDeliverySlotsMap = createSelectorHook(deliverySlotConfigReadAtom, ({ slots }) => slots);
export const useDeliverySlotConfigs = createSelectorHook(deliverySlotConfigReadAtom, ({ configs }) => configs);

/** Turns at midnight in the country of the shop, which calls a slot "Tomorrow", and on the phone, which names days, too. */
export const getPresentDay = (): string => `${getDayInCountry(store.get(appDataReadAtom)?.country ?? '')}, ${new Date().toDateString()}`;

/** The day on which the slots were asked for; empty once they were refused. */
export const [, slotsDayReadAtom, slotsDayWriteAtom] = readWriteAtoms('');
export const markSlotsRead = (day: string): void => store.set(slotsDayWriteAtom, day);
export const markSlotsRefused = (): void => store.set(slotsDayWriteAtom, '');
export const areSlotsOfFormerDay = (): boolean => !['', getPresentDay()].includes(store.get(slotsDayReadAtom));

export function areSlotsLoaded(): boolean {
  const { slots, skipDeliverySlot } = store.get(deliverySlotConfigReadAtom);
  const hasSlots = skipDeliverySlot || Object.values(slots).some((list) => list.length > 0);
  return hasSlots && store.get(slotsDayReadAtom) === getPresentDay();
}

/** Takes over the slots that came with a refused order. */
export function replaceSlots(answer: unknown): void {
  store.set(deliverySlotConfigWriteAtom, DeliverySlotsConfigModel(answer));
  markSlotsRead(getPresentDay());
}

/** "30 minutes" and "2 Hours" count from now: the shop tells them anew each time. */
const withoutDuration = (name: string): string => name.replace(/\d[\d\s.-]*(?=min|hour|hr)/gi, '');

/** Whether two deliveries, in the words of the shop, come at the same time. */
export const isSameTime = (one: string, other = ''): boolean => withoutDuration(one) === withoutDuration(other);

const TIME_OF_DAY = /\d\s*[ap]m\b/i;

/**
 * The slot as it is offered now. What comes at once has another key after midnight, and is still the same. "Tomorrow" at
 * 7 am is another day by then.
 */
export function findSlot({ slots }: DeliverySlotsConfig, wanted: DeliverySlot): DeliverySlot | undefined {
  const offered = slots[wanted.store] ?? [];
  const isAtOnce = offered.length === 1 && QUICK_STORES.includes(wanted.store) && !TIME_OF_DAY.test(wanted.name);
  return (
    offered.find(({ value }) => value === wanted.value) ??
    (isAtOnce ? offered.find(({ name }) => isSameTime(name, wanted.name)) : undefined)
  );
}

/** Store kinds that offer exactly the same slots as another one. */
export function getStoresWithSameSlots({ slotsAsString }: DeliverySlotsConfig): Set<StoreKey> {
  const entries = Object.entries(slotsAsString) as [StoreKey, string | undefined][];
  return new Set(entries.filter(([key, text]) => entries.some(([other, same]) => other !== key && same === text)).map(([key]) => key));
}
export const useGetStoresWithSameSlots = createSelectorHook(deliverySlotConfigReadAtom, getStoresWithSameSlots);

/** What the shop has to say about the delivery. */
export const [__deliveryNotice, deliveryNoticeReadAtom, deliveryNoticeWriteAtom] = readWriteAtoms<string | null>(null);
export const useGetDeliveryNoticeAtom = createValueHook(deliveryNoticeReadAtom);
export const useSetDeliveryNoticeAtom = createSetterHook(deliveryNoticeWriteAtom);

/** Why the daily store can't deliver. */
export const [__klvdCheckoutErrorAtom, klvdCheckoutErrorReadAtom, klvdCheckoutErrorWriteAtom] = readWriteAtoms<string | null>(null);
export const useKlvdCheckoutError = createValueHook(klvdCheckoutErrorReadAtom);
export const useSetKlvdCheckoutErrorAtom = createSetterHook(klvdCheckoutErrorWriteAtom);
