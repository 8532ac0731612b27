import { asAmount, asAnything, asId, asMapOf, asRecord, asFlag, asText, type Reader } from './readers';
import type { Amount, Id, Flag } from './server-values';

/** The types of stores. Cart items have a flag with the same name for each type. */
export const StoreKeys = {
  KLVD_STORE: 'klvd_store',
  STANDARD_STORE: 'standard_store',
  EXPRESS_STORE: 'express_store',
  MINI_FACTORY: 'mini_factory',
} as const;
export type StoreKey = (typeof StoreKeys)[keyof typeof StoreKeys];

/** The types of the express stores, which usually deliver within hours. */
export const EXPRESS_STORE_KEYS: readonly StoreKey[] = [StoreKeys.EXPRESS_STORE, StoreKeys.MINI_FACTORY];

/** An express store. `store_id` is the number -1 if there is none. */
export interface ExpressStoreConfig {
  store_id: Id;
  active?: Flag;
  start_time?: string;
  end_time?: string;
  express_slot_string?: string;
  scheduled_active?: Flag;
  scheduled_start_time?: string;
  scheduled_duration?: string;
  scheduled_slot_id?: Id;
  locations?: Record<string, unknown>;
  off_days?: string;
  message?: string;
  store_customer_id?: string;
  /** The day of the next delivery. Empty if there is none. */
  date?: string;
  /** The delivery time in minutes. */
  slot_window?: Amount;
  /** The delivery time as a text, such as "30 mins" or "8 AM - 10 AM". */
  delivery?: string;
  /** On if the store delivers in scheduled slots, not immediately. */
  use_scheduled_delivery_slot?: Flag;
  /** The opening hours as a text, such as "7 AM - 10 PM". */
  timing?: string;
  /** How many minutes before the closing time the app starts to show a notice. */
  notice_before_min?: Amount;
  category_tile?: string;
  category_icon?: string;
  category_label?: string;
  category_cols?: Amount;
  express_close_message?: string;
  /** The estimated delivery time to the exact position of the address, in minutes. */
  slot_eta?: Amount;
  slot_eta_heading?: string;
  slot_eta_text?: string;

  // Added by the app when it stores the record:
  type?: StoreKey;
  /** The day and time of the next delivery, such as "Today 30 mins" or "Tomorrow Morning". */
  deliveryLabel?: string;
  /** The closing time as a text, such as "10:00 PM". */
  closeTime?: string;
  /** The timestamp of the closing time, on the day of the server's response. */
  closesAt?: number;
  /** True if the store was open when the server responded. */
  wasOpen?: boolean;
  /** True if the store is a mini factory that replaces the main store. */
  isMiniFactoryAsFactory?: boolean;
}

export const NO_STORE: ExpressStoreConfig = { store_id: -1 };
export const isValidStore = (store: ExpressStoreConfig | null | undefined): store is ExpressStoreConfig =>
  Boolean(store) && store?.store_id !== -1;

/** A scheduled delivery slot as the server sends it. */
export interface SlotRecord {
  /** The date and time until which the slot can be ordered. */
  cutoff?: string;
  start_time?: string;
  slot_string?: string;
  slot_string_short?: string;
}

/** A scheduled delivery slot, converted to texts. */
export interface StandardSlotInfo {
  /** The time until which the slot can be ordered, such as "8:00 PM". */
  cutoff: string;
  /** The hours of the slot, such as "7:00 AM - 9:00 AM". */
  slot: string;
  slot_short: string;
  /** "Today", "Tomorrow" or the name of a later weekday. */
  day: string;
  /** The day and the hours, such as "Today 6 PM - 8 PM", or "Tomorrow Morning". */
  deliveryTime: string;
}

export interface KlvDailyStoreInfo {
  active?: Flag;
  /** On if KLV Daily delivers in the slots of the main store. Otherwise, `delivery` contains the delivery time. */
  use_standard_slot?: Flag;
  delivery?: string;
  slot_name?: string;
  category_label?: string;
  category_tile?: string;
  category_icon?: string;
  category_cols?: Amount;
  category_url?: string;
  category_url_v2?: string;
  /** The position of the store's tile among the main categories, from 1. */
  sort_id?: Amount;
  /** On if the tile opens the first KLV Daily category instead of the store. */
  show_as_category?: Flag;
}

type Added = 'type' | 'deliveryLabel' | 'closeTime' | 'closesAt' | 'wasOpen' | 'isMiniFactoryAsFactory';
const EXPRESS_FIELDS = {
  store_id: asId,
  active: asFlag,
  start_time: asText,
  end_time: asText,
  express_slot_string: asText,
  scheduled_active: asFlag,
  scheduled_start_time: asText,
  scheduled_duration: asText,
  scheduled_slot_id: asId,
  locations: asMapOf(asAnything),
  off_days: asText,
  message: asText,
  store_customer_id: asText,
  date: asText,
  slot_window: asAmount,
  delivery: asText,
  use_scheduled_delivery_slot: asFlag,
  timing: asText,
  notice_before_min: asAmount,
  category_tile: asText,
  category_icon: asText,
  category_label: asText,
  category_cols: asAmount,
  express_close_message: asText,
  slot_eta: asAmount,
  slot_eta_heading: asText,
  slot_eta_text: asText,
};
export const asExpressStore: Reader<ExpressStoreConfig> = asRecord<Omit<ExpressStoreConfig, Added>>(EXPRESS_FIELDS, ['store_id']);
/** Reads an update to a known store, which contains only some of the fields. */
export const asExpressStoreUpdate: Reader<Partial<ExpressStoreConfig>> = asRecord<Partial<Omit<ExpressStoreConfig, Added>>>(EXPRESS_FIELDS);

export const asSlot = asRecord<SlotRecord>({
  cutoff: asText,
  start_time: asText,
  slot_string: asText,
  slot_string_short: asText,
});

export const asKlvDailyStore = asRecord<KlvDailyStoreInfo>({
  active: asFlag,
  use_standard_slot: asFlag,
  delivery: asText,
  slot_name: asText,
  category_label: asText,
  category_tile: asText,
  category_icon: asText,
  category_cols: asAmount,
  category_url: asText,
  category_url_v2: asText,
  sort_id: asAmount,
  show_as_category: asFlag,
});
