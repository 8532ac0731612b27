import type { Amount, Id, Switch } from './server-values';

/** The store kinds; the last three also name flags of a cart line. */
export const StoreKeys = {
  KLVD_STORE: 'klvd_store',
  STANDARD_STORE: 'standard_store',
  EXPRESS_STORE: 'express_store',
  MINI_FACTORY: 'mini_factory',
} as const;
export type StoreKey = (typeof StoreKeys)[keyof typeof StoreKeys];

/** A quick-delivery store; `store_id` is the number -1 where there is none. */
export interface ExpressStoreConfig {
  store_id: Id;
  active?: Switch;
  start_time?: string;
  end_time?: string;
  express_slot_string?: string;
  scheduled_active?: Switch;
  scheduled_start_time?: string;
  scheduled_duration?: string;
  scheduled_slot_id?: Id;
  locations?: Record<string, unknown>;
  off_days?: string;
  message?: string;
  store_customer_id?: string;
  /** Day of the next quick delivery; empty when the store cannot deliver. */
  date?: string;
  slot_window?: Amount;
  delivery?: string;
  use_scheduled_delivery_slot?: Switch;
  timing?: string;
  notice_before_min?: Amount;
  category_tile?: string;
  category_icon?: string;
  category_label?: string;
  category_cols?: Amount;
  express_close_message?: string;
  slot_eta?: Amount;
  slot_eta_heading?: string;
  slot_eta_text?: string;

  /** Added when the record is stored. */
  type?: StoreKey;
  deliveryLabel?: string;
  closeTime?: string;
  isMiniFactoryAsFactory?: boolean;
}

/** The server's record of a scheduled slot. */
export interface SlotRecord {
  cutoff?: string;
  start_time?: string;
  slot_string?: string;
  slot_string_short?: string;
}

/** A scheduled slot that can still be ordered, in words. */
export interface StandardSlotInfo {
  cutoff: string;
  slot: string;
  slot_short: string;
  day: string;
  deliveryTime: string;
}

export interface KlvDailyStoreInfo {
  active?: Switch;
  use_standard_slot?: Switch;
  delivery?: string;
  slot_name?: string;
  category_label?: string;
  category_tile?: string;
  category_icon?: string;
  category_cols?: Amount;
  category_url?: string;
  category_url_v2?: string;
  sort_id?: Amount;
  show_as_category?: Switch;
}
