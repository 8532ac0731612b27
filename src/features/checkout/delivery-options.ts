import { groupBy } from 'es-toolkit/array/groupBy';
import { mapValues } from 'es-toolkit/object/mapValues';

import type { CartItemModel } from '@/core/records/cart';
import { EXPRESS_STORE_KEYS, StoreKeys, type StoreKey } from '@/core/records/slot';
import type { CheckoutStoreConfig } from '@/state/checkout-stores';
import { getStoresWithSameSlots, type DeliverySlotsConfig } from '@/state/delivery-slots';

import { getSlotString, transformDeliverySlots, type SlotSection, type TimedSlot } from './slot-texts';

export const DeliveryOptionKeys = { COMMON_OPTIONS: 'commonOptions', SPLIT_OPTIONS: 'splitOptions' } as const;
export type DeliveryOptionKey = (typeof DeliveryOptionKeys)[keyof typeof DeliveryOptionKeys];

type CartItems = CartItemModel[];
type SplitMap = Partial<Record<StoreKey, CartItems>>;

interface OfferedShipment {
  products: CartItems;
  itemCount: number;
  /**
   * True if the customer selects a slot: for the main store, for a choice of several stores, or if a store has several
   * slots. Always false in `klvdShipment`.
   */
  hasSlotSelection: boolean;
  label?: string;
}
interface CommonOption extends OfferedShipment {
  /** Each of these stores can deliver all `products`. */
  stores: StoreKey[];
  /** Items of the KLV Daily store. They are not part of `products`, because they are delivered separately. */
  klvdShipment?: OfferedShipment & { store: StoreKey };
}
interface SplitOption extends OfferedShipment {
  key: StoreKey;
}
export interface DeliveryOptions {
  commonOptions?: CommonOption;
  splitOptions?: SplitOption[];
  splitOptionsMap?: SplitMap;
}

interface Merge {
  mergedStores: StoreKey[];
  mergedToStore?: StoreKey;
}
export interface MergedDeliveryOptions extends DeliveryOptions {
  mergedConfig?: { common: Merge; split: Merge };
}

export interface DeliverySources {
  items: CartItems;
  /** Express stores, the fastest first. */
  expressStores: readonly StoreKey[];
  /** The express store that delivers the items which both express stores have. Null if neither store takes precedence. */
  preferredExpressStore: StoreKey | null;
  slots: DeliverySlotsConfig;
  checkoutStores: CheckoutStoreConfig | null;
}

const isDaily = (item: CartItemModel): boolean => Boolean(item.klvd_store);
const formatItemCount = (count: number): string => `${count} ${count > 1 ? 'items' : 'item'}`;

/** Returns all stores in order of preference. */
const getStoresToCheck = (expressStores: readonly StoreKey[]): StoreKey[] => [
  ...new Set([...expressStores, ...EXPRESS_STORE_KEYS, StoreKeys.KLVD_STORE, StoreKeys.STANDARD_STORE]),
];

/** Limits an item to the stores that have delivery slots. If none of its stores has any, the item stays as it is. */
function limitToStoresWithSlots(item: CartItemModel, { slots }: DeliverySlotsConfig): CartItemModel {
  const available = mapValues(slots, (list, key) => item[key] && list.length > 0);
  return Object.values(available).some(Boolean) ? { ...item, ...available } : item;
}

function disableLowPriorityExpressStore(item: CartItemModel, preferred: StoreKey | null): CartItemModel {
  if (!preferred || !item.express_store || !item.mini_factory) return item;
  const other = preferred === StoreKeys.MINI_FACTORY ? StoreKeys.EXPRESS_STORE : StoreKeys.MINI_FACTORY;
  return { ...item, [other]: false };
}

/**
 * Returns the stores that have all items (`common`), and a delivery by several stores (`split`). In `split`, each item comes
 * from the most preferred store that has it. `split` is undefined if a single store then delivers everything.
 */
export function createDeliveryOptions(items: CartItems, stores: readonly StoreKey[]): { common: StoreKey[]; split?: SplitMap } {
  const common = stores.filter((key) => items.every((item) => item[key]));
  const remaining = new Set(items);
  const split = Object.fromEntries(
    stores.map((key) => {
      const taken = [...remaining].filter((item) => item[key]);
      taken.forEach((item) => remaining.delete(item));
      return [key, taken];
    }),
  ) as SplitMap;
  const filled = stores.filter((key) => split[key]?.length);
  const isWhole = filled.length === 1 && common.some((key) => key === filled[0]);
  return { common, split: filled.length && !isWhole ? split : undefined };
}

export function getDeliveryOptions(sources: DeliverySources): DeliveryOptions {
  const { slots, checkoutStores, preferredExpressStore } = sources;
  const items = sources.items.map((item) => disableLowPriorityExpressStore(limitToStoresWithSlots(item, slots), preferredExpressStore));
  const daily = items.filter(isDaily);
  const isDailyOnly = daily.length > 0 && daily.length === items.length;
  const selected = isDailyOnly ? daily : items.filter((item) => !isDaily(item));
  const { common, split } = createDeliveryOptions(selected, getStoresToCheck(sources.expressStores));

  const hasSlotSelection = (key: StoreKey): boolean => key === StoreKeys.STANDARD_STORE || slots.slots[key].length > 1;
  const slotOf = (key: StoreKey): string => getSlotString(checkoutStores, key);
  const options: DeliveryOptions = {};

  const [only, ...others] = common;
  if (only) {
    options.commonOptions = {
      products: selected,
      itemCount: selected.length,
      stores: common,
      hasSlotSelection: others.length > 0 || hasSlotSelection(only),
      ...(!others.length && { label: `${formatItemCount(selected.length)} ${slotOf(only)}` }),
      ...(daily.length > 0 &&
        !isDailyOnly && {
          klvdShipment: {
            products: daily,
            itemCount: daily.length,
            store: StoreKeys.KLVD_STORE,
            hasSlotSelection: false,
            label: `${formatItemCount(daily.length)} ${slotOf(StoreKeys.KLVD_STORE)}`.trim(),
          },
        }),
    };
  }
  if (split) {
    const map: SplitMap = isDailyOnly || !daily.length ? split : { ...split, [StoreKeys.KLVD_STORE]: daily };
    const list = (Object.entries(map) as [StoreKey, CartItems][]).flatMap(([key, products]): SplitOption[] =>
      products.length
        ? [
            {
              key,
              products,
              itemCount: products.length,
              hasSlotSelection: hasSlotSelection(key),
              label: `${formatItemCount(products.length)} ${hasSlotSelection(key) ? '' : slotOf(key)}`,
            },
          ]
        : [],
    );
    options.splitOptions = sortKlvdAsLastItem(list);
    options.splitOptionsMap = map;
  }
  return options;
}

export const sortKlvdAsLastItem = (list: SplitOption[]): SplitOption[] => [
  ...list.filter(({ key }) => key !== StoreKeys.KLVD_STORE),
  ...list.filter(({ key }) => key === StoreKeys.KLVD_STORE),
];

/** Merges stores with identical slots for display. In a split delivery, each store still gets a shipment of its own. */
export function mergeSameDeliverySlotStores(options: DeliveryOptions, config: DeliverySlotsConfig): MergedDeliveryOptions {
  const same = getStoresWithSameSlots(config);
  if (same.size < 2) return options;
  const { commonOptions: common, splitOptions: split } = options;
  const merged: MergedDeliveryOptions = { ...options, mergedConfig: { common: { mergedStores: [] }, split: { mergedStores: [] } } };

  const [target, ...others] = common?.stores.filter((key) => same.has(key)) ?? [];
  if (common && target) {
    merged.commonOptions = { ...common, stores: [target, ...common.stores.filter((key) => !same.has(key))] };
    if (merged.mergedConfig) merged.mergedConfig.common = { mergedToStore: target, mergedStores: others };
  }
  // `same` can contain two pairs of stores with different slots. Merge only one pair, or the items of both would get the same slot.
  const bySlots = groupBy(split ?? [], ({ key }) => String(config.slotsAsString[key]));
  const joined = Object.values(bySlots).find(({ length }) => length > 1) ?? [];
  const [first] = joined;
  if (split && first) {
    const products = joined.flatMap((entry) => entry.products);
    const entry = { ...first, products, itemCount: products.length, label: formatItemCount(products.length) };
    merged.splitOptions = [entry, ...split.filter((each) => !joined.includes(each))];
    if (merged.mergedConfig) merged.mergedConfig.split = { mergedToStore: first.key, mergedStores: joined.slice(1).map(({ key }) => key) };
    if (merged.splitOptions.length === 1 && common?.stores.length) merged.splitOptions = undefined;
  }
  return merged;
}
export const getMergedDeliveryOptions = (sources: DeliverySources): MergedDeliveryOptions =>
  mergeSameDeliverySlotStores(getDeliveryOptions(sources), sources.slots);

/**
 * Returns the slots of the main store. If an express store delivers other items of the cart, leaves out the slots that
 * the server hides in this case.
 */
function getVisibleStandardSlots(config: DeliverySlotsConfig, map: SplitMap | undefined): DeliverySlotsConfig['slots'][StoreKey] {
  const standard = config.slots[StoreKeys.STANDARD_STORE];
  const isSplit = Boolean(map?.standard_store?.length && (map.express_store?.length || map.mini_factory?.length));
  return isSplit ? standard.filter(({ value, name }) => config.configs.fasterSlotsToHide[value] !== name) : standard;
}

/** Returns the slots of `stores` that the customer can select, grouped by day. */
export function getSlotsToSelect(
  config: DeliverySlotsConfig,
  stores: readonly StoreKey[],
  option: DeliveryOptionKey,
  map: SplitMap | undefined,
): SlotSection[] {
  const standard =
    option === DeliveryOptionKeys.SPLIT_OPTIONS ? getVisibleStandardSlots(config, map) : config.slots[StoreKeys.STANDARD_STORE];
  return transformDeliverySlots(stores.flatMap((key) => (key === StoreKeys.STANDARD_STORE ? standard : config.slots[key])));
}

export const findInSections = (sections: SlotSection[], value: string | undefined): TimedSlot | undefined =>
  value ? sections.flatMap(({ data }) => data).find((slot) => slot.value === value) : undefined;
