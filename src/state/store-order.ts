import dayjs from 'dayjs';

import type { Id } from '@/core/records/server-values';
import { isValidStore, type ExpressStoreConfig } from '@/core/records/slot';
import { parseTimeAsDateObject } from '@/core/time-format';

import { hasDeliveryTime } from './store-hours';

type Store = ExpressStoreConfig | null | undefined;

export interface StorePair {
  expressStore?: Store;
  miniFactory?: Store;
}

// An empty `date` means that the store has no next delivery. A missing `date` counts as today.
const dateOf = (store: ExpressStoreConfig) => dayjs(store.date === '' ? NaN : store.date);

export function deliverOnSameDay(a: ExpressStoreConfig, b: ExpressStoreConfig): boolean {
  const [first, second] = [dateOf(a), dateOf(b)];
  return first.isValid() || second.isValid() ? first.isSame(second, 'day') : true;
}

const idsInOrder = (isExpressFirst: boolean, express: ExpressStoreConfig, mini: ExpressStoreConfig): Id[] =>
  isExpressFirst ? [express.store_id, mini.store_id] : [mini.store_id, express.store_id];

const idsOfValid = ({ expressStore, miniFactory }: StorePair): Id[] =>
  [expressStore, miniFactory].filter(isValidStore).map((store) => store.store_id);

/** Returns the IDs of the express stores, fastest delivery first. */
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

/**
 * Returns the IDs of the express stores, sorted by delivery day and then by closing time. Stores without a delivery time may be
 * missing.
 */
export function getStoresSortedAscendingByClosingTime({
  expressStore,
  miniFactory,
  countryCode = '',
}: StorePair & { countryCode?: string }): Id[] {
  if (!isValidStore(expressStore) || !hasDeliveryTime(expressStore)) return idsOfValid({ miniFactory });
  if (!isValidStore(miniFactory) || !hasDeliveryTime(miniFactory)) return idsOfValid({ expressStore });
  const [express, mini] = [expressStore, miniFactory];
  const closing = (store: ExpressStoreConfig) => parseTimeAsDateObject(store.end_time, countryCode).getTime();
  const isExpressFirst = deliverOnSameDay(express, mini)
    ? closing(express) < closing(mini)
    : dateOf(express).valueOf() <= dateOf(mini).valueOf();
  return idsInOrder(isExpressFirst, express, mini);
}
