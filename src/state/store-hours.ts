import { AppStrings } from '@/core/app-strings';
import { isValidStore, type ExpressStoreConfig } from '@/core/records/slot';
import { formatTime, getTimestampToday } from '@/core/time-format';

type Store = ExpressStoreConfig | null | undefined;

/** Returns when an express store closes today. Call this only when a response arrives: after midnight, the day would be wrong. */
export const getClosingTime = ({ end_time }: ExpressStoreConfig, countryCode: string) => ({
  closeTime: formatTime(end_time),
  closesAt: getTimestampToday(end_time, countryCode),
});

/** Checks whether the next delivery time of the store is known. */
export const hasDeliveryTime = (store: ExpressStoreConfig): boolean => Boolean(store.date || store.delivery);

export const getMillisecondsToClosing = ({ closesAt = NaN }: ExpressStoreConfig): number => closesAt - Date.now();

/**
 * Checks whether a store has a delivery time and hasn't closed yet. `closesAt` is on the day of the server's response, so the
 * store stays closed after midnight until the next response.
 */
export const isStoreOpen = (store: Store): boolean => isValidStore(store) && hasDeliveryTime(store) && getMillisecondsToClosing(store) > 0;

/** Removes the delivery time of a store that has closed since the server's response, because it is outdated. */
export const withoutOldDeliveryTime = (store: ExpressStoreConfig): ExpressStoreConfig =>
  store.wasOpen && !isStoreOpen(store) ? { ...store, message: '', date: '', delivery: '', slot_eta: '' } : store;

const { EXPRESS_STORE_IS_CLOSED, EXPRESS_STORE_IS_OPEN_FROM } = AppStrings.expressStore;

/** Returns the message of a closed store. */
export function getCloseMessage(store: Store): string {
  if (!store) return EXPRESS_STORE_IS_CLOSED;
  if (store.express_close_message) return store.express_close_message;
  if (!hasDeliveryTime(store) && store.message) return store.message;
  return store.timing ? `${EXPRESS_STORE_IS_OPEN_FROM} ${store.timing.replace('-', 'to')}` : EXPRESS_STORE_IS_CLOSED;
}
