/*
 * Reads and writes the app's persistent values through `keyValueStore`. A value is stored either
 * as plain text, by the string functions, or as JSON, by the object functions, and must be read in
 * the format in which it was written. Most JSON goes through `readStored`, which hands the parsed
 * value to a reader from `records`, so that data of an older or damaged shape is checked before
 * callers get it. In the basic functions, a failed read gives an empty string or null, and a
 * failed write gives false.
 */
import { keyValueStore } from '@/platform/storage';

import { StorageKeys } from './constants';
import { asAddress, asSelectedAddress, type AddressModel, type SelectedAddress } from './records/address';
import { asCustomer, type CustomerInfo } from './records/customer';
import {
  asAddressSearchResult,
  asLocationInfo,
  asServedCountry,
  asGeocodedLocation,
  type AddressSearchResult,
  type LocationInfo,
  type NonServiceableLocation,
} from './records/location';
import { asId, asListOf, asMapOf, asRecord, asText, type Reader } from './records/readers';
import type { Id } from './records/server-values';

// Data that is kept when the app closes. Most keys have their own getter and setter here, so that other code doesn't depend on keys
// and formats. None of these functions throws: data that can't be read counts as missing.

type Key = (typeof StorageKeys)[keyof typeof StorageKeys];

/**
 * A missing key, a stored empty text and a failed read all give an empty string, so callers can't
 * tell them apart.
 */
export function getStringFromStorage(key: Key): string {
  try {
    return keyValueStore.get(key) ?? '';
  } catch {
    return '';
  }
}

/**
 * Text that isn't valid JSON gives null, like a missing key. The result is unchecked, so callers
 * must validate it or convert it themselves.
 */
export function getObjectFromStorage(key: Key): unknown {
  try {
    const text = keyValueStore.get(key);
    return text ? (JSON.parse(text) as unknown) : null;
  } catch {
    return null;
  }
}

/**
 * Stores the text without quotes, so `getObjectFromStorage` can't read it in general: for `yes`,
 * `JSON.parse` throws and the result is null.
 */
export function saveStringToStorage(key: Key, text: string): boolean {
  try {
    keyValueStore.set(key, text);
    return true;
  } catch {
    return false;
  }
}

/**
 * Null is stored as the text `null`, which reads back as null. This is how the setters that accept
 * null erase a value without removing its key. A value that `JSON.stringify` can't convert, such
 * as a cyclic object, gives false.
 */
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

/**
 * The `??` turns an undefined result of the reader into null, but keeps results such as 0 or an
 * empty string.
 */
const readStored = <Value>(key: Key, read: Reader<Value>): Value | null => read(getObjectFromStorage(key)) ?? null;
const readIds = (key: Key) => readStored(key, asListOf(asId));

const {
  ADDRESS_ID,
  ATT_LOCK,
  CHECKOUT_ADDRESS,
  CUSTOMER_INFO,
  DELIVERED_ORDERS,
  EXPRESS_AVAILABILITY_CHANGES,
  FAVORITES,
  FIRST_TIME_APP_SETUP,
  PREVIOUS_FAVORITES,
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

export const getLocationInfo = () => readStored(LOCATION_INFO, asLocationInfo);
export const saveLocationInfo = (location: LocationInfo) => saveObjectToStorage(LOCATION_INFO, location);

/**
 * The fallback to an empty list hides whether favourites were ever saved.
 * `getDeliveredOrderFromStorage` has no such fallback, so its callers must handle null.
 */
export const getFavoritesFromStorage = () => readIds(FAVORITES) ?? [];
export const updateFavoritesInStorage = (ids: Id[]) => saveObjectToStorage(FAVORITES, ids);

/** The favourites of the customer who last signed out. */
interface PreviousFavorites {
  /**
   * Stored with the products, so that they can be matched to the customer they belong to.
   */
  customerId: string;
  productIds: Id[];
}
const asPreviousFavorites = asRecord<PreviousFavorites>({ customerId: asText, productIds: asListOf(asId) }, ['customerId', 'productIds']);
export const getPreviousFavoritesFromStorage = () => readStored(PREVIOUS_FAVORITES, asPreviousFavorites);
export const setPreviousFavoritesToStorage = (favorites: PreviousFavorites | null) => saveObjectToStorage(PREVIOUS_FAVORITES, favorites);

interface ExpressDeliveryTime {
  entityId: string;
  /** The delivery time that the app has shown for the cart item. */
  deliveryTime: string;
  isExpress: boolean;
}
/**
 * Only the boolean `true` counts as express. A missing value, 1 or the text "true" becomes false.
 */
const asExpressDeliveryTime = asRecord<ExpressDeliveryTime>(
  { entityId: asText, deliveryTime: asText, isExpress: (value) => value === true },
  ['deliveryTime'],
);
/**
 * Falls back to an empty object, so callers can look up an entry without checking for null first.
 */
export const getExpressDeliveryTimeFromStorage = () => readStored(EXPRESS_AVAILABILITY_CHANGES, asMapOf(asExpressDeliveryTime)) ?? {};
export const saveExpressDeliveryTimeToStorage = (times: Record<string, ExpressDeliveryTime>) =>
  saveObjectToStorage(EXPRESS_AVAILABILITY_CHANGES, times);

/**
 * The cast checks nothing at run time. The `||` also turns 0 and an empty string into null, so
 * that they never count as an address ID.
 */
export const getSavedSelectedAddressIdFromStorage = () => (getObjectFromStorage(ADDRESS_ID) as Id | null) || null;
export const saveSelectedAddressIdInStorage = (id: Id) => saveObjectToStorage(ADDRESS_ID, id);

export const getSelectedAddressFromStorage = () => readStored(SELECTED_ADDRESS, asSelectedAddress);
export const saveSelectedAddressInStorage = (address: SelectedAddress | null) => saveObjectToStorage(SELECTED_ADDRESS, address);

/** The ID of the address that the server uses for the next order. Not cached, because another browser tab may change it. */
export const getCheckoutAddressIdFromStorage = () => (getObjectFromStorage(CHECKOUT_ADDRESS) as string | null) || null;
/**
 * Passing null overwrites the earlier ID, and the getter then returns null.
 */
export const saveCheckoutAddressIdToStorage = (id: string | null) => saveObjectToStorage(CHECKOUT_ADDRESS, id);

/**
 * Tests only whether something truthy is stored. The saved value "NO" is a non-empty string, so it
 * makes this function return false. If the storage can't be read, the app counts as newly
 * installed.
 */
export const getIsNewInstall = (): boolean => !getObjectFromStorage(FIRST_TIME_APP_SETUP);
export const setAppOpenedAfterInstall = () => saveObjectToStorage(FIRST_TIME_APP_SETUP, 'NO');

/**
 * `Number` turns an empty text into 0 and other text that isn't numeric into NaN, and the `||`
 * makes both null. A stored "3" gives 3, while "0" gives null.
 */
export const getAttLockFromStorage = (): number | null => Number(getStringFromStorage(ATT_LOCK)) || null;
export const setAttLockToStorage = (status: unknown): void => void saveStringToStorage(ATT_LOCK, String(status));

export const getRecentSearchFromStorage = () => readStored(RECENT_SEARCH, asListOf(asText));
export const saveRecentSearchToStorage = (searches: unknown[]) => saveObjectToStorage(RECENT_SEARCH, searches);

export const getShownRatingOrderId = () => getObjectFromStorage(RATING_ORDER_ID) as Id | null;
export const setShownRatingOrderId = (id: Id) => saveObjectToStorage(RATING_ORDER_ID, id);

export const getShownPromotionIds = () => readStored(PROMOTION_IDS, asListOf(asText)) ?? [];
/**
 * Adds the ID to the list that is already stored. It is converted to text first, because a `Set`
 * would keep 7 and "7" as two entries. With ["5", "7"] stored, adding 7 leaves the list as it is.
 */
export const setShownPromotionOrderId = (id: Id) =>
  saveObjectToStorage(PROMOTION_IDS, [...new Set([...getShownPromotionIds(), String(id)])]);

export const getDeliveredOrderFromStorage = () => readIds(DELIVERED_ORDERS);
export const saveDeliveredOrderToStorage = (ids: Id[]) => saveObjectToStorage(DELIVERED_ORDERS, ids);

/**
 * The code is stored as plain text, not as JSON. Checking it on each read means that a stored
 * country that isn't served gives an empty string.
 */
export const getSelectedCountryFromStorage = (): string => asServedCountry(getStringFromStorage(SELECTED_COUNTRY));
export const saveSelectedCountryToStorage = (code: string): void => void saveStringToStorage(SELECTED_COUNTRY, code);

/**
 * Returns null until the flag is set. Only `true` is written here, so there is no stored value for
 * "not skipped".
 */
export const getIsLandingLoginSkipped = () => getObjectFromStorage(IS_LANDING_LOGIN_SKIPPED) as true | null;
export const setIsLandingLoginSkipped = (): void => void saveObjectToStorage(IS_LANDING_LOGIN_SKIPPED, true);

/**
 * An address without an `entity_id` is left out and the others are kept, so one damaged entry
 * doesn't lose the whole list.
 */
export const getUnsyncedAddressesFromStorage = () => readStored(UNSYNCED_ADDRESSES, asListOf(asAddress));
export const setUnsyncedAddressesToStorage = (addresses: AddressModel[] | null) => saveObjectToStorage(UNSYNCED_ADDRESSES, addresses);

export const getRecentAddressesFromStorage = () => readStored(RECENT_SEARCH_ADDRESSES, asListOf(asAddressSearchResult));
export const setRecentAddressesToStorage = (addresses: AddressSearchResult[] | null) =>
  saveObjectToStorage(RECENT_SEARCH_ADDRESSES, addresses);

export const getNonServiceableLocationFromStorage = () => readStored(NON_SERVICEABLE_LOCATION, asGeocodedLocation);
export const setNonServiceableLocationToStorage = (location: NonServiceableLocation | null) =>
  saveObjectToStorage(NON_SERVICEABLE_LOCATION, location);

export const getCustomerInfoFromStorage = () => readStored(CUSTOMER_INFO, asCustomer);
export const setCustomerInfoToStorage = (customer: CustomerInfo | null): void => void saveObjectToStorage(CUSTOMER_INFO, customer);

/**
 * A missing key or a failed read gives an empty string, so the popup then counts as not shown.
 */
export const hasOrvaneUpgradePopupBeenShown = () => getStringFromStorage(ORVANE_UPGRADE_POPUP) === 'true';
export const setOrvaneUpgradePopupShown = () => saveStringToStorage(ORVANE_UPGRADE_POPUP, 'true');

/**
 * The text must match the one in the setter exactly. If only one of them changed, a finished
 * cleanup would count as not done.
 */
export const getSubscriptionCartCleanupDone = () => getStringFromStorage(SUBSCRIPTION_CLEANUP_DONE) === 'yes';
export const setSubscriptionCartCleanupDone = () => saveStringToStorage(SUBSCRIPTION_CLEANUP_DONE, 'yes');
