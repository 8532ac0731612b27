import { keyValueStore } from '@/platform/storage';

import { StorageKeys } from './constants';
import type { AddressModel, SelectedAddress } from './records/address';
import type { CustomerInfo } from './records/customer';
import type { AddressSearchResult, LocationInfo, NonServiceableLocation } from './records/place';
import { isRecord, type Id } from './records/server-values';

/**
 * What outlives the app. Each key has its own pair of accessors, so that nobody else names a key or
 * chooses a form. No accessor fails: a text that cannot be read counts as nothing stored.
 */

type Key = (typeof StorageKeys)[keyof typeof StorageKeys];

export function getStringFromStorage(key: Key): string {
  try {
    return keyValueStore.get(key) ?? '';
  } catch {
    return '';
  }
}

export function getObjectFromStorage(key: Key): unknown {
  try {
    const text = keyValueStore.get(key);
    return text ? (JSON.parse(text) as unknown) : null;
  } catch {
    return null;
  }
}

export function saveStringToStorage(key: Key, text: string): boolean {
  try {
    keyValueStore.set(key, text);
    return true;
  } catch {
    return false;
  }
}

export function saveObjectToStorage(key: Key, value: unknown): boolean {
  try {
    keyValueStore.set(key, JSON.stringify(value));
    return true;
  } catch {
    return false;
  }
}

export function removeFromStorage(key: Key): boolean {
  try {
    keyValueStore.remove(key);
    return true;
  } catch {
    return false;
  }
}

export function clearStorage(): boolean {
  try {
    keyValueStore.clear();
    return true;
  } catch {
    return false;
  }
}

function readRecord<T extends object>(key: Key): T | null {
  const value = getObjectFromStorage(key);
  return isRecord(value) ? (value as T) : null;
}

function readList<T>(key: Key): T[] | null {
  const value = getObjectFromStorage(key);
  return Array.isArray(value) ? (value as T[]) : null;
}

const {
  ADDRESS_ID,
  ATT_LOCK,
  CHECKOUT_ADDRESS,
  CUSTOMER_INFO,
  DELIVERED_ORDERS,
  EXPRESS_AVAILABILITY_CHANGES,
  FAVORITES,
  FIRST_TIME_APP_SETUP,
  FORMER_FAVORITES,
  IS_LANDING_LOGIN_SKIPPED,
  LOCATION_INFO,
  NON_SERVICEABLE_LOCATION,
  ORVANE_UPGRADE_POPUP,
  PROMOTION_IDS,
  RATING_ORDER_ID,
  RECENT_SEARCH,
  RECENT_SEARCH_ADDRESSES,
  SELECTED_ADDRESS,
  SELECTED_COUNTRY,
  SUBSCRIPTION_CLEANUP_DONE,
  UNSYNCED_ADDRESSES,
} = StorageKeys;

export const getLocationInfo = () => readRecord<LocationInfo>(LOCATION_INFO);
export const saveLocationInfo = (location: LocationInfo) => saveObjectToStorage(LOCATION_INFO, location);

export const getFavoritesFromStorage = () => readList<Id>(FAVORITES) ?? [];
export const updateFavoritesInStorage = (ids: Id[]) => saveObjectToStorage(FAVORITES, ids);

/** The favourites that a customer left on the phone. */
export interface FormerFavorites {
  customerId: string;
  productIds: Id[];
}
export const getFormerFavoritesFromStorage = () => readRecord<FormerFavorites>(FORMER_FAVORITES);
export const setFormerFavoritesToStorage = (left: FormerFavorites | null) => saveObjectToStorage(FORMER_FAVORITES, left);

export interface ExpressDeliveryTime {
  entityId: string;
  /** The promise that the line was given when it was remembered. */
  deliveryTime: string;
  isExpress: boolean;
}
export const getExpressDeliveryTimeFromStorage = () =>
  readRecord<Record<string, ExpressDeliveryTime>>(EXPRESS_AVAILABILITY_CHANGES) ?? {};
export const saveExpressDeliveryTimeToStorage = (times: Record<string, ExpressDeliveryTime>) =>
  saveObjectToStorage(EXPRESS_AVAILABILITY_CHANGES, times);

export const getSavedSelectedAddressIdFromStorage = () => (getObjectFromStorage(ADDRESS_ID) as Id | null) || null;
export const saveSelectedAddressIdInStorage = (id: Id) => saveObjectToStorage(ADDRESS_ID, id);

export const getSelectedAddressFromStorage = () => readRecord<SelectedAddress>(SELECTED_ADDRESS);
export const saveSelectedAddressInStorage = (address: SelectedAddress | null) =>
  saveObjectToStorage(SELECTED_ADDRESS, address);

/** The address that the server sends the next order to. Tabs of a browser share it, so it is read at each use. */
export const getCheckoutAddressIdFromStorage = () => (getObjectFromStorage(CHECKOUT_ADDRESS) as string | null) || null;
export const saveCheckoutAddressIdToStorage = (id: string | null) => saveObjectToStorage(CHECKOUT_ADDRESS, id);

export const getIsNewInstall = (): boolean => !getObjectFromStorage(FIRST_TIME_APP_SETUP);
export const setAppOpenedAfterInstall = () => saveObjectToStorage(FIRST_TIME_APP_SETUP, 'NO');

export const getAttLockFromStorage = (): number | null => Number(getStringFromStorage(ATT_LOCK)) || null;
export const setAttLockToStorage = (status: unknown): void => void saveStringToStorage(ATT_LOCK, String(status));

export const getRecentSearchFromStorage = () => readList<unknown>(RECENT_SEARCH);
export const saveRecentSearchToStorage = (searches: unknown[]) => saveObjectToStorage(RECENT_SEARCH, searches);

export const getShownRatingOrderId = () => getObjectFromStorage(RATING_ORDER_ID) as Id | null;
export const setShownRatingOrderId = (id: Id) => saveObjectToStorage(RATING_ORDER_ID, id);

export const getShownPromotionIds = () => readList<string>(PROMOTION_IDS) ?? [];
export const setShownPromotionOrderId = (id: Id) =>
  saveObjectToStorage(PROMOTION_IDS, [...new Set([...getShownPromotionIds(), String(id)])]);

export const getDeliveredOrderFromStorage = () => readList<Id>(DELIVERED_ORDERS);
export const saveDeliveredOrderToStorage = (ids: Id[]) => saveObjectToStorage(DELIVERED_ORDERS, ids);

export const getSelectedCountryFromStorage = (): string => getStringFromStorage(SELECTED_COUNTRY);
export const saveSelectedCountryToStorage = (code: string): void => void saveStringToStorage(SELECTED_COUNTRY, code);

export const getIsLandingLoginSkipped = () => getObjectFromStorage(IS_LANDING_LOGIN_SKIPPED) as true | null;
export const setIsLandingLoginSkipped = (): void => void saveObjectToStorage(IS_LANDING_LOGIN_SKIPPED, true);

export const getUnsyncedAddressesFromStorage = () => readList<AddressModel>(UNSYNCED_ADDRESSES);
export const setUnsyncedAddressesToStorage = (addresses: AddressModel[] | null) =>
  saveObjectToStorage(UNSYNCED_ADDRESSES, addresses);

export const getRecentAddressesFromStorage = () => readList<AddressSearchResult>(RECENT_SEARCH_ADDRESSES);
export const setRecentAddressesToStorage = (addresses: AddressSearchResult[] | null) =>
  saveObjectToStorage(RECENT_SEARCH_ADDRESSES, addresses);

export const getNonServiceableLocationFromStorage = () => readRecord<NonServiceableLocation>(NON_SERVICEABLE_LOCATION);
export const setNonServiceableLocationToStorage = (location: NonServiceableLocation | null) =>
  saveObjectToStorage(NON_SERVICEABLE_LOCATION, location);

export const getCustomerInfoFromStorage = () => readRecord<CustomerInfo>(CUSTOMER_INFO);
export const setCustomerInfoToStorage = (customer: CustomerInfo | null): void =>
  void saveObjectToStorage(CUSTOMER_INFO, customer);

export const hasOrvaneUpgradePopupBeenShown = () => getStringFromStorage(ORVANE_UPGRADE_POPUP) === 'true';
export const setOrvaneUpgradePopupShown = () => saveStringToStorage(ORVANE_UPGRADE_POPUP, 'true');

export const getSubscriptionCartCleanupDone = () => getStringFromStorage(SUBSCRIPTION_CLEANUP_DONE) === 'yes';
export const setSubscriptionCartCleanupDone = () => saveStringToStorage(SUBSCRIPTION_CLEANUP_DONE, 'yes');
