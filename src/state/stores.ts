import { atom } from 'jotai';
import { useCallback, useMemo } from 'react';

import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { Queries } from '@/core/constants';
import type { AppExpressConfig } from '@/core/records/app-init';
import type { Id } from '@/core/records/server-values';
import { NO_STORE, EXPRESS_STORE_KEYS, StoreKeys, isValidStore, type ExpressStoreConfig, type StoreKey } from '@/core/records/slot';

import { appDataReadAtom, useCountryCode } from './app-init';
import { combineExpressStores, type CombinedExpressConfig } from './combined-stores';
import { queryClient } from './query-client';
import { getCloseMessage, getClosingTime, isStoreOpen, withoutOldDeliveryTime } from './store-hours';
import { getSortedExpressStoreIdByTime, getStoresSortedAscendingByClosingTime } from './store-order';
import { getDayLabel, getExpressStoreDeliveryTime, useStandardSlotInfo } from './store-slots';

type Store = ExpressStoreConfig;

/** Delivery times as texts, by store ID. They are not removed when a store no longer serves the location. */
export const [__expressIdLabelMapAtom, expressIdLabelMapReadAtom, expressIdLabelMapWriteAtom] = readWriteAtoms<Record<string, string>>(
  {},
  (labels, get, set, baseAtom) => set(baseAtom, { ...get(baseAtom), ...labels }),
);
export const useExpressIdLabelMapAtom = createValueHook(expressIdLabelMapReadAtom);

/**
 * Contains whether the express store and the mini factory were open at the last check, for example "true,false". Empty until the
 * first check after a response that contains one of them.
 */
export const [, openStoresReadAtom, openStoresWriteAtom] = readWriteAtoms('');

interface StoreWrite {
  store?: Store | null;
  isMiniFactoryAsFactory?: boolean;
}

function storeAtoms(type: StoreKey) {
  const [baseAtom, , write] = readWriteAtoms<Store, StoreWrite>(
    NO_STORE,
    ({ store: newStore, isMiniFactoryAsFactory }, get, set, baseAtom) => {
      if (!newStore || newStore.store_id === -1) return set(baseAtom, NO_STORE);
      const deliveryLabel = getExpressStoreDeliveryTime(newStore);
      const record: Store = {
        ...newStore,
        type,
        deliveryLabel,
        ...getClosingTime(newStore, get(appDataReadAtom)?.country ?? ''),
        ...(type === StoreKeys.MINI_FACTORY && { isMiniFactoryAsFactory }),
      };
      set(baseAtom, { ...record, wasOpen: isStoreOpen(record) });
      set(openStoresWriteAtom, '');
      set(expressIdLabelMapWriteAtom, { [String(record.store_id)]: deliveryLabel });
    },
  );
  const read = atom((get) => {
    // The value isn't used. Reading it makes this atom run again when a store closes.
    get(openStoresReadAtom);
    return withoutOldDeliveryTime(get(baseAtom));
  });
  return [baseAtom, read, write] as const;
}

export const [__expressAtom, expressReadAtom, expressWriteAtom] = storeAtoms(StoreKeys.EXPRESS_STORE);
export const [__miniFactoryAtom, miniFactoryReadAtom, miniFactoryWriteAtom] = storeAtoms(StoreKeys.MINI_FACTORY);
export const useSetExpressAtom = createSetterHook(expressWriteAtom);
export const useSetMiniFactoryAtom = createSetterHook(miniFactoryWriteAtom);

/**
 * Checks the opening hours again, so that the app hides the delivery times of stores that have closed. If the clock of the
 * device was wrong and is corrected, the delivery times reappear.
 */
export function refreshOpenStores(): void {
  const open = [__expressAtom, __miniFactoryAtom].map((baseAtom) => isStoreOpen(store.get(baseAtom))).join();
  if (open !== store.get(openStoresReadAtom)) store.set(openStoresWriteAtom, open);
}

/** IDs of the express stores, fastest delivery first. */
export const [__sortedExpressIdsAtom, sortedExpressIdsReadAtom, sortedExpressIdsWriteAtom] = readWriteAtoms<Id[]>([]);
export const useGetSortedExpressStoreIdsAtom = createValueHook(sortedExpressIdsReadAtom);
export const useSetSortedExpressStoreIdsAtom = createSetterHook(sortedExpressIdsWriteAtom);

/**
 * The configuration of the single tile that represents the express store and the mini factory. Write `expressWriteAtom` and
 * `miniFactoryWriteAtom` first, because this atom uses their values.
 */
export const [__combinedConfigAtom, combinedExpressConfigReadAtom, combinedExpressConfigWriteAtom] = readWriteAtoms<
  CombinedExpressConfig | null,
  CombinedExpressConfig | null | undefined
>(null, (configured, get, set, baseAtom) =>
  set(baseAtom, combineExpressStores(configured, { expressStore: get(expressReadAtom), miniFactory: get(miniFactoryReadAtom) })),
);
export const useSetCombinedExpressConfigAtom = createSetterHook(combinedExpressConfigWriteAtom);
export const useIsExpressStoresCombined = createSelectorHook(combinedExpressConfigReadAtom, (config) => Boolean(Number(config?.active)));
export const useCombinedExpressLabel = createSelectorHook(combinedExpressConfigReadAtom, (config) => config?.label);
export const useIsCombinedExpressHasSameDelivery = createSelectorHook(
  combinedExpressConfigReadAtom,
  (config) => config?.hasSameDeliveryTime,
);

export const isActiveStore = (record: Store): boolean => isValidStore(record) && Boolean(record.active);

export const useExpressStoreConfig = createValueHook(expressReadAtom);
export const useMiniFactoryConfig = createValueHook(miniFactoryReadAtom);
export const useExpressStoreId = createSelectorHook(expressReadAtom, (record) => record.store_id);
export const useMiniFactoryId = createSelectorHook(miniFactoryReadAtom, (record) => record.store_id);
export const useIsExpressStoreActive = createSelectorHook(expressReadAtom, isActiveStore);
export const useIsMiniFactoryActive = createSelectorHook(miniFactoryReadAtom, isActiveStore);
export const useGetActiveExpressStore = createSelectorHook(expressReadAtom, (record) => (isActiveStore(record) ? record : null));
export const useGetActiveMiniFactory = createSelectorHook(miniFactoryReadAtom, (record) => (isActiveStore(record) ? record : null));
export function useIsAnyExpressStoreActive(): boolean {
  const isExpressActive = useIsExpressStoreActive();
  return useIsMiniFactoryActive() || isExpressActive;
}

/** Returns the express stores that serve the location, open or closed. */
export function useExpressStores(): Store[] {
  const [express, mini] = [useExpressStoreConfig(), useMiniFactoryConfig()];
  return useMemo(() => [express, mini].filter(isValidStore), [express, mini]);
}
export function useExpressStoresIds(): Id[] {
  const stores = useExpressStores();
  return useMemo(() => stores.map((record) => record.store_id), [stores]);
}
export function useActiveExpressStores(): Store[] {
  const stores = useExpressStores();
  return useMemo(() => stores.filter(isActiveStore), [stores]);
}
export function useActiveExpressStoreIds(): Id[] {
  const stores = useActiveExpressStores();
  return useMemo(() => stores.map((record) => record.store_id), [stores]);
}

export function useExpressStoreByIdCallback(): (id: Id) => Store | undefined {
  const [express, mini] = [useExpressStoreConfig(), useMiniFactoryConfig()];
  return useCallback((id) => [express, mini].find((record) => record.store_id === id), [express, mini]);
}
export const useExpressStoreById = (id: Id): Store | undefined => useExpressStoreByIdCallback()(id);

export function useGetDefaultExpressStoreId(): Id {
  const [expressId, miniId] = [useExpressStoreId(), useMiniFactoryId()];
  return expressId && expressId !== -1 ? expressId : miniId;
}
export function useExpressStoreIcon(): string {
  const [first] = useExpressStores();
  return first?.category_icon || first?.category_tile || '';
}
/**
 * The type of the store that is preferred if the express store and the mini factory have the same delivery time. Null if the
 * server has no preference.
 */
export const priorityExpressStoreAtom = atom((get): StoreKey | null => {
  const key = get(appDataReadAtom)?.priority_express_store;
  return key ? (EXPRESS_STORE_KEYS.find((each) => each === key) ?? StoreKeys.EXPRESS_STORE) : null;
});
export const usePriorityExpressStore = createValueHook(priorityExpressStoreAtom);

/** Returns the active express store with the shortest estimated delivery time for the customer's exact location. */
export function useGetSmallestSlotStoreInfo(): Store | undefined {
  const [first, second] = useActiveExpressStores().filter((record) => record.slot_eta);
  return first && second && Number(second.slot_eta) < Number(first.slot_eta) ? second : first;
}

/** Types of the express stores, fastest delivery first. */
export const sortedExpressKeysAtom = atom((get): StoreKey[] => {
  const stores = [get(expressReadAtom), get(miniFactoryReadAtom)];
  return get(sortedExpressIdsReadAtom).flatMap((id) => stores.find((record) => record.store_id === id)?.type ?? []);
});
export const useSortedExpressStoreKeysByDeliveryTime = createValueHook(sortedExpressKeysAtom);
export function useSortedActiveExpressStoreByDeliveryTime(): Store | undefined {
  const records = [useExpressStoreConfig(), useMiniFactoryConfig()];
  const [expressStore, miniFactory] = records.map((record) => (record.store_id === '-1' ? undefined : record));
  return getSortedExpressStoreIdByTime({ expressStore, miniFactory })
    .flatMap((id) => records.find((record) => record.store_id === id) ?? [])
    .find((record) => record.active && record.date && !record.use_scheduled_delivery_slot && !record.isMiniFactoryAsFactory);
}
export function useStoresSortedAscendingByClosingTime(): Id[] {
  const [expressStore, miniFactory] = [useExpressStoreConfig(), useMiniFactoryConfig()];
  return getStoresSortedAscendingByClosingTime({ expressStore, miniFactory, countryCode: useCountryCode() });
}

const useOpenStores = createValueHook(openStoresReadAtom);
export function useIsExpressStoreOpenByIdCallback(): (id: Id) => boolean {
  const findStore = useExpressStoreByIdCallback();
  useOpenStores();
  return (id) => isStoreOpen(findStore(id));
}
export const useIsExpressStoreOpenById = (id: Id): boolean => useIsExpressStoreOpenByIdCallback()(id);
export const useExpressCloseMessageById = (id: Id): string => getCloseMessage(useExpressStoreById(id));

/** True while the express tab of `DeliveryTimeTabs` is selected, false for scheduled delivery. */
export const [__isExpressModeAtom, isExpressModeReadAtom, isExpressModeWriteAtom] = readWriteAtoms(false);
export const useIsExpressMode = createValueHook(isExpressModeReadAtom);
export const useGetIsExpressMode = useIsExpressMode;
export const useSetIsExpressMode = createSetterHook(isExpressModeWriteAtom);

function setMode(isExpress: boolean): void {
  store.set(isExpressModeWriteAtom, isExpress);
  void queryClient.invalidateQueries({ queryKey: [Queries.HAS_PRODUCTS] });
}
const deliveryMode = {
  setExpressDeliveryMode: () => setMode(true),
  setScheduledExpressMode: () => setMode(false),
};
export const useSetDeliveryMode = () => deliveryMode;

export const [appExpressConfigAtom, appExpressConfigReadAtom, appExpressConfigWriteAtom] = readWriteAtoms<AppExpressConfig | null>(null);
export const useAppExpressConfig = createValueHook(appExpressConfigReadAtom);
export const useGetAppExpressConfig = useAppExpressConfig;
export const useSetAppExpressConfig = createSetterHook(appExpressConfigWriteAtom);
export function useInAppExpressActive(): boolean {
  const config = useAppExpressConfig();
  const fastest = useSortedActiveExpressStoreByDeliveryTime();
  return Boolean(config?.active && fastest && config.express_store_ids?.length && config.scheduled_store_id?.length);
}
export const useGetSmallestSlotWindow = (): string => String(useSortedActiveExpressStoreByDeliveryTime()?.slot_window || '');

interface DeliveryMessage {
  prefix: string;
  text: string;
  suffix?: string;
}

/** Returns the parts of a text like "Get it in 20 minutes" or "Get it Today ( 30 mins )". */
export function useExpressStoreDeliveryTimeMessage(): DeliveryMessage | null {
  const fastest = useSortedActiveExpressStoreByDeliveryTime();
  if (fastest?.slot_window) return { prefix: 'Get it in ', text: `${fastest.slot_window} minutes` };
  if (!fastest?.date) return null;
  return {
    prefix: 'Get it ',
    text: getDayLabel(fastest.date),
    suffix: fastest.delivery ? `( ${fastest.delivery} )` : '',
  };
}
/** Returns the parts of a text like "Get it Tomorrow". */
export function useStandardStoreDeliveryTimeMessage(): DeliveryMessage | null {
  const slot = useStandardSlotInfo();
  const text = slot?.day || slot?.slot_short;
  return text ? { prefix: 'Get it ', text } : null;
}
