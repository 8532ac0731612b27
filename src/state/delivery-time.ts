import { atom } from 'jotai';

import { AppStrings } from '@/core/app-strings';
import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';
import type { Id } from '@/core/records/server-values';
import type { ExpressStoreConfig, KlvDailyStoreInfo, StandardSlotInfo } from '@/core/records/slot';
import { getExpressDeliveryTimeFromStorage } from '@/core/storage';

import { appDataReadAtom, useStandardSlotForKLVDaily } from './app-init';
import { getMillisecondsToClosing, isStoreOpen } from './store-hours';
import { factoryStandardSlotInfoReadAtom, standardSlotInfoReadAtom, useIsMiniFactoryAsFactory, useStandardSlotInfo } from './store-slots';
import {
  expressIdLabelMapReadAtom,
  expressReadAtom,
  isActiveStore,
  miniFactoryReadAtom,
  openStoresReadAtom,
  sortedExpressIdsReadAtom,
  useIsAnyExpressStoreActive,
} from './stores';

type DeliveryTime = string | undefined;

/** The KLV Daily store at the current location. */
export const [__klvDailyAtom, klvDailyReadAtom, klvDailyWriteAtom] = readWriteAtoms<KlvDailyStoreInfo | null>(null);
export const useGetKlvDailyStoreAtom = createValueHook(klvDailyReadAtom);
export const useSetKlvDailyStoreAtom = createSetterHook(klvDailyWriteAtom);
export const useIsKlvDailyStoreActive = createSelectorHook(klvDailyReadAtom, (daily) => Boolean(daily?.active));
export const useKlvDailyDeliveryType = createSelectorHook(klvDailyReadAtom, (daily) =>
  Number(daily?.active) === 1 ? daily?.slot_name || '' : '',
);
export const useKlvdCategoryLabel = createSelectorHook(klvDailyReadAtom, (daily) => (daily?.active ? daily.category_label || '' : ''));
export const useIsKlvdStandardSlot = createSelectorHook(klvDailyReadAtom, (daily) => Boolean(daily?.use_standard_slot));
export function useIsKlvdFromMiniFactoryAsFactoryStore(): boolean {
  const isInStandardSlot = useStandardSlotForKLVDaily();
  return useIsMiniFactoryAsFactory() && isInStandardSlot;
}

const mainStoreIdAtom = atom((get) => get(appDataReadAtom)?.store_id || '');
const useStoreId = createValueHook(mainStoreIdAtom);
/** Returns the ID of the main store. With `ignoreMainStore`, returns "-1" if the mini factory replaces the main store. */
export function useMainStoreId({ ignoreMainStore = false } = {}): Id {
  const storeId = useStoreId();
  return useIsMiniFactoryAsFactory() && ignoreMainStore ? '-1' : storeId;
}

/** Returns the next standard delivery slot if it is today. */
function useFactoryExpressSlotInfo(): StandardSlotInfo | null {
  const slot = useStandardSlotInfo();
  return slot?.day === AppStrings.deliveryTime.TODAY ? slot : null;
}
/** Returns today's standard delivery slot, but only if no express store is active, because express delivery is faster. */
export function useFactoryExpressInfo(): StandardSlotInfo | null {
  const slot = useFactoryExpressSlotInfo();
  const isExpressAvailable = useIsAnyExpressStoreActive();
  return slot?.slot && !isExpressAvailable ? slot : null;
}

function getDailyDeliveryTime(daily: KlvDailyStoreInfo | null, slot: StandardSlotInfo | null | undefined): string {
  if (Number(daily?.active) !== 1) return '';
  return (daily?.use_standard_slot ? slot?.deliveryTime : daily?.delivery) || '';
}

const isDailyInStandardSlotAtom = atom((get) => Boolean(get(appDataReadAtom)?.klv_daily_store_info?.use_standard_slot));

/** The values that delivery times depend on. */
const deliveryTimeSourcesAtom = atom((get) => {
  const factory = get(factoryStandardSlotInfoReadAtom);
  const isMiniFactoryAsFactory = Boolean(factory?.isMiniFactoryAsFactory);
  return {
    stores: [get(expressReadAtom), get(miniFactoryReadAtom)],
    sortedExpressIds: get(sortedExpressIdsReadAtom),
    labels: get(expressIdLabelMapReadAtom),
    isMiniFactoryAsFactory,
    slot: isMiniFactoryAsFactory ? factory?.slotInfo : get(standardSlotInfoReadAtom),
    daily: get(klvDailyReadAtom),
    isDailyInStandardSlot: get(isDailyInStandardSlotAtom),
    mainStoreId: get(mainStoreIdAtom),
    // Nothing reads this value. It updates the delivery times if a store counts as open after the device's clock was corrected.
    openStores: get(openStoresReadAtom),
  };
});
/** Components that use this hook re-render when a delivery time may have changed. */
export const useDeliveryTimeSources = createValueHook(deliveryTimeSourcesAtom);
type Sources = ReturnType<typeof useDeliveryTimeSources>;

const getOpenStores = ({ sortedExpressIds, stores }: Sources): ExpressStoreConfig[] =>
  sortedExpressIds.flatMap((id) => stores.find((record) => record.store_id === id) ?? []).filter(isStoreOpen);

/**
 * Returns true if KLV Daily products show no delivery time of their own: KLV Daily delivers in the slots of the main store, the
 * next of these slots is today, and no express store or mini factory is active.
 */
const isDailyHidden = ({ slot, stores, isDailyInStandardSlot }: Sources): boolean =>
  isDailyInStandardSlot && slot?.day === AppStrings.deliveryTime.TODAY && Boolean(slot.slot) && !stores.some(isActiveStore);
export const useShouldHideSlotForKlvd = createSelectorHook(deliveryTimeSourcesAtom, isDailyHidden);
export const useKLVDailyDeliveryTime = createSelectorHook(deliveryTimeSourcesAtom, ({ daily, slot }) => getDailyDeliveryTime(daily, slot));

const has = (ids: Id[] | null | undefined, id: Id): boolean => ids?.some((known) => String(known) === String(id)) ?? false;

/** Returns the delivery time of a product at the moment of the call. */
function getDeliveryTime(product: Pick<ProductModel, 'is_klvd' | 'availabilities'>): DeliveryTime {
  const sources = store.get(deliveryTimeSourcesAtom);
  const { daily, slot, labels, mainStoreId, isMiniFactoryAsFactory } = sources;
  if (product.is_klvd) return isDailyHidden(sources) ? undefined : getDailyDeliveryTime(daily, slot);
  const fastest = getOpenStores(sources).find((record) => has(product.availabilities, record.store_id));
  if (fastest) return labels[String(fastest.store_id)];
  return has(product.availabilities, mainStoreId) || isMiniFactoryAsFactory ? (slot?.deliveryTime ?? '') : undefined;
}
/** Returns `getDeliveryTime`, and re-renders the component when a delivery time may have changed. */
export function useGetDeliveryTimeFn(): typeof getDeliveryTime {
  useDeliveryTimeSources();
  return getDeliveryTime;
}

/** The flags of a cart item for the stores that can deliver it. */
type CartItemStores = Pick<CartItemModel, 'klv_daily_only' | 'express_store' | 'mini_factory' | 'standard_store'>;

/** Returns the fastest open express store that can deliver a cart item. */
const findFastestStore = (sources: Sources, item: CartItemStores): ExpressStoreConfig | undefined =>
  getOpenStores(sources).find(({ type }) => type && item[type as keyof CartItemStores]);

export function useDeliveryTimeForCartItem(item: CartItemStores): DeliveryTime {
  const sources = useDeliveryTimeSources();
  const { daily, slot, labels, isMiniFactoryAsFactory } = sources;
  if (item.klv_daily_only) return isDailyHidden(sources) ? undefined : getDailyDeliveryTime(daily, slot);
  const fastest = findFastestStore(sources, item);
  if (fastest) return labels[String(fastest.store_id)];
  return item.standard_store || isMiniFactoryAsFactory ? (slot?.deliveryTime ?? '') : undefined;
}

/**
 * Returns the delivery time of a cart item, to store it on the device. Unlike `useDeliveryTimeForCartItem`, considers only the
 * open express stores and the main store.
 */
export function getDeliveryTimeToRemember(item: CartItemStores): string {
  const sources = store.get(deliveryTimeSourcesAtom);
  const fastest = findFastestStore(sources, item);
  if (fastest) return sources.labels[String(fastest.store_id)] ?? '';
  const isPromised = item.standard_store && !(item.klv_daily_only && isDailyHidden(sources));
  return isPromised ? (sources.slot?.deliveryTime ?? '') : '';
}
export const useDeliveryTimeForCartItemCallBack = () => getDeliveryTimeToRemember;

const MINUTE_MS = 60_000;

/** Returns a text like "Order before 9:30 PM for 30 mins delivery" if the fastest immediate delivery of a product ends soon. */
export function useExpressCloseAlertText(product: Pick<ProductModel, 'availabilities'>, isOff: boolean): string | undefined {
  const sources = useDeliveryTimeSources();
  if (isOff) return undefined;
  const record = getOpenStores(sources).find((open) => has(product.availabilities, open.store_id) && !open.use_scheduled_delivery_slot);
  if (!record) return undefined;
  const minutesLeft = Math.floor(getMillisecondsToClosing(record) / MINUTE_MS);
  if (minutesLeft > Number(record.notice_before_min ?? -1)) return undefined;
  return `Order before ${record.closeTime} for ${record.delivery ?? ''} delivery`;
}

/** Returns the delivery time that was shown for a cart item before its express delivery became unavailable. */
export function usePreviousDeliveryTime(item: CartItemStores & Pick<CartItemModel, 'entity_id'>): DeliveryTime {
  if (!useDeliveryTimeForCartItem(item)) return undefined;
  const remembered = getExpressDeliveryTimeFromStorage()[item.entity_id];
  const isExpress = item.express_store || item.mini_factory;
  return remembered && remembered.isExpress !== isExpress ? remembered.deliveryTime : undefined;
}
