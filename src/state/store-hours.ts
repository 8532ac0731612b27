import { AppStrings } from '@/core/app-strings';
import { isValidStore, type ExpressStoreConfig } from '@/core/records/slot';
import { formatTime, getMomentToday } from '@/core/time-format';

type Store = ExpressStoreConfig | null | undefined;

/** A quick-delivery store closes at the end of its hours, on the day of the shop's answer. */
export const getClosingTime = ({ end_time }: ExpressStoreConfig, countryCode: string) => ({
  closeTime: formatTime(end_time),
  closesAt: getMomentToday(end_time, countryCode),
});

/** Whether the shop has named a next delivery of the store. */
export const delivers = (store: ExpressStoreConfig): boolean => Boolean(store.date || store.delivery);

export const getMillisecondsToClosing = ({ closesAt = NaN }: ExpressStoreConfig): number => closesAt - Date.now();

/** Whether a store still delivers on the day for which the shop named it. */
export const isStoreOpen = (store: Store): boolean => isValidStore(store) && delivers(store) && getMillisecondsToClosing(store) > 0;

/** A store that has closed since the shop's answer names no delivery time until the next one. */
export const withoutOldDeliveryTime = (store: ExpressStoreConfig): ExpressStoreConfig =>
  store.wasOpen && !isStoreOpen(store) ? { ...store, message: '', date: '', delivery: '', slot_eta: '' } : store;

const { EXPRESS_STORE_IS_CLOSED, EXPRESS_STORE_IS_OPEN_FROM } = AppStrings.expressStore;

/** What is said of a closed store. */
export function getCloseMessage(store: Store): string {
  if (!store) return EXPRESS_STORE_IS_CLOSED;
  if (store.express_close_message) return store.express_close_message;
  if (!delivers(store) && store.message) return store.message;
  return store.timing ? `${EXPRESS_STORE_IS_OPEN_FROM} ${store.timing.replace('-', 'to')}` : EXPRESS_STORE_IS_CLOSED;
}
