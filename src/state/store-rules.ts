import dayjs from 'dayjs';

import { AppStrings } from '@/core/app-strings';
import type { Id } from '@/core/records/server-values';
import type { ExpressStoreConfig } from '@/core/records/slot';
import { parseTimeAsDateObject } from '@/core/time-format';

type Store = ExpressStoreConfig | null | undefined;

interface StorePair {
  expressStore?: Store;
  miniFactory?: Store;
}

export const NO_STORE: ExpressStoreConfig = { store_id: -1 };

export const isValidStore = (store: Store): store is ExpressStoreConfig => Boolean(store) && store?.store_id !== -1;

// An absent date reads as now, an empty one as no date.
const dateOf = (store: ExpressStoreConfig) => dayjs(store.date === '' ? NaN : store.date);

function deliverOnSameDay(a: ExpressStoreConfig, b: ExpressStoreConfig): boolean {
  const [first, second] = [dateOf(a), dateOf(b)];
  return first.isValid() || second.isValid() ? first.isSame(second, 'day') : true;
}

const idsInOrder = (isExpressFirst: boolean, express: ExpressStoreConfig, mini: ExpressStoreConfig): Id[] =>
  isExpressFirst ? [express.store_id, mini.store_id] : [mini.store_id, express.store_id];

const idsOfValid = ({ expressStore, miniFactory }: StorePair): Id[] =>
  [expressStore, miniFactory].filter(isValidStore).map((store) => store.store_id);

/** The quick-delivery stores, fastest delivery first. */
export function getSortedExpressStoreIdByTime({ expressStore, miniFactory }: StorePair): Id[] {
  if (!isValidStore(expressStore) || !isValidStore(miniFactory)) return idsOfValid({ expressStore, miniFactory });
  const [expressWindow, miniWindow] = [expressStore.slot_window, miniFactory.slot_window];
  const haveWindows = Boolean(expressWindow || miniWindow);
  if (deliverOnSameDay(expressStore, miniFactory) && haveWindows) {
    const isExpressFirst = Boolean(expressWindow) && (!miniWindow || Number(expressWindow) <= Number(miniWindow));
    return idsInOrder(isExpressFirst, expressStore, miniFactory);
  }
  return idsInOrder(dateOf(expressStore).valueOf() <= dateOf(miniFactory).valueOf(), expressStore, miniFactory);
}

const delivers = (store: ExpressStoreConfig): boolean => Boolean(store.date || store.delivery);

/** The quick-delivery stores, earliest closing first. */
export function getStoresSortedAscendingByClosingTime({
  expressStore,
  miniFactory,
  countryCode = '',
}: StorePair & { countryCode?: string }): Id[] {
  if (!isValidStore(expressStore) || !delivers(expressStore)) return idsOfValid({ miniFactory });
  if (!isValidStore(miniFactory) || !delivers(miniFactory)) return idsOfValid({ expressStore });
  const [express, mini] = [expressStore, miniFactory];
  const closing = (store: ExpressStoreConfig) => parseTimeAsDateObject(store.end_time, countryCode).getTime();
  const isExpressFirst = deliverOnSameDay(express, mini)
    ? closing(express) < closing(mini)
    : dateOf(express).valueOf() <= dateOf(mini).valueOf();
  return idsInOrder(isExpressFirst, express, mini);
}

export function checkSameExpressDeliveryTime({ expressStore, miniFactory }: StorePair): boolean {
  if (!isValidStore(expressStore) || !isValidStore(miniFactory)) return false;
  const window = expressStore.slot_window;
  return Boolean(window) && window === miniFactory.slot_window && deliverOnSameDay(expressStore, miniFactory);
}

export interface CombinedExpressConfig {
  active?: unknown;
  label?: string;
  hasSameDeliveryTime?: boolean;
}

/** Two stores that deliver alike stand as one tile. */
export function combineExpressStores(
  given: CombinedExpressConfig | null | undefined,
  { expressStore, miniFactory }: StorePair,
): CombinedExpressConfig | null {
  if (!isValidStore(expressStore) || !isValidStore(miniFactory)) return given ?? null;
  const [express, mini] = [expressStore, miniFactory];
  const areScheduled = [express, mini].map((store) => Boolean(store.use_scheduled_delivery_slot));
  const deliverAlike = express.delivery === mini.delivery;
  const isSameSlot = areScheduled.every(Boolean) && express.scheduled_slot_id === mini.scheduled_slot_id;
  const isSameTime = !areScheduled.some(Boolean) && checkSameExpressDeliveryTime({ expressStore, miniFactory });
  if (!deliverAlike || !(isSameSlot || isSameTime)) return given ?? null;
  return { active: 1, label: express.delivery || express.category_label, hasSameDeliveryTime: true };
}

export const getMillisecondsToClosing = ({ closesAt = NaN }: ExpressStoreConfig): number => closesAt - Date.now();

/** Whether a store still delivers on the day for which the shop named it. */
export const isStoreOpen = (store: Store): boolean =>
  isValidStore(store) && delivers(store) && getMillisecondsToClosing(store) > 0;

/** A store that has closed since the shop's answer promises nothing until the next one. */
export const withoutOldPromise = (store: ExpressStoreConfig): ExpressStoreConfig =>
  store.wasOpen && !isStoreOpen(store) ? { ...store, message: '', date: '', delivery: '' } : store;

const { EXPRESS_STORE_IS_CLOSED, EXPRESS_STORE_IS_OPEN_FROM } = AppStrings.expressStore;

export function getCloseMessage(store: Store): string {
  if (!store) return EXPRESS_STORE_IS_CLOSED;
  if (store.express_close_message) return store.express_close_message;
  if (!delivers(store) && store.message) return store.message;
  return store.timing
    ? `${EXPRESS_STORE_IS_OPEN_FROM} ${store.timing.replace('-', 'to')}`
    : EXPRESS_STORE_IS_CLOSED;
}
