import { atom } from 'jotai';
import { useEffect } from 'react';

import { Analytics } from '@/analytics/analytics';
import { getAppInfo, initAppInfo, updateAppInfoItems, type AppInfo } from '@/core/app-info';
import { appData } from '@/core/app-data';
import { createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { setSentryTag } from '@/core/crash-log';
import { isGCCPincode } from '@/core/location-rules';
import type { LocationInfo, NonServiceableLocation } from '@/core/records/location';
import type { Id } from '@/core/records/server-values';
import { getNonServiceableLocationFromStorage, setNonServiceableLocationToStorage } from '@/core/storage';
import { getStoreCity, locationInfoReadAtom, locationInfoWriteAtom } from '@/state/location-info';

/**
 * The customer's latest location if it isn't serviceable, otherwise null. The `NonServiceable…` screens are registered only while
 * this is set.
 */
export const [__nonServiceableLocationAtom, nonServiceableLocationReadAtom, nonServiceableLocationWriteAtom] =
  readWriteAtoms<NonServiceableLocation | null>(getNonServiceableLocationFromStorage(), (location, _get, set, baseAtom) => {
    set(baseAtom, location);
    setNonServiceableLocationToStorage(location);
  });
export const useGetNonServiceableLocationAtom = createValueHook(nonServiceableLocationReadAtom);
export const useSetNonServiceableLocationAtom = createSetterHook(nonServiceableLocationWriteAtom);

/** The stored app info, as of the launch or the last `setAppInfo` call. The onboarding lasts until it contains a city. */
export const [__appInfoAtom, appInfoReadAtom, appInfoWriteAtom] = readWriteAtoms<AppInfo | null>(initAppInfo());
export const useGetAppInfoAtom = createValueHook(appInfoReadAtom);
export const useSetAppInfoAtom = createSetterHook(appInfoWriteAtom);

/** True if the customer has to select a locality before the home tabs can open. */
export const [__forceLocalitySelectionAtom, forceLocalitySelectionReadAtom, forceLocalitySelectionWriteAtom] = readWriteAtoms(false);
export const useShouldForceLocalitySelection = createValueHook(forceLocalitySelectionReadAtom);
export const useSetForceLocalitySelection = createSetterHook(forceLocalitySelectionWriteAtom);

/** True if the home tabs can open: the customer has a delivery location and doesn't have to select another locality. */
export const canOpenHomeTabsReadAtom = atom((get) =>
  Boolean(get(appInfoReadAtom)?.city && get(locationInfoReadAtom).city && !get(forceLocalitySelectionReadAtom)),
);
export const useCanOpenHomeTabs = createValueHook(canOpenHomeTabsReadAtom);
/** Resolves when the home tabs can open: immediately, unless the customer still has to select a location. */
export function waitUntilHomeTabsCanOpen(): Promise<void> {
  if (store.get(canOpenHomeTabsReadAtom)) return Promise.resolve();
  return new Promise((resolve) => {
    const unsubscribe = store.sub(canOpenHomeTabsReadAtom, () => {
      if (!store.get(canOpenHomeTabsReadAtom)) return;
      unsubscribe();
      resolve();
    });
  });
}

/** Merges a location into the stored app info, and updates the delivery location. */
export function setAppInfo(location: Partial<LocationInfo> | null | undefined): void {
  if (!location) return;
  updateAppInfoItems(location);
  store.set(appInfoWriteAtom, getAppInfo());
  store.set(locationInfoWriteAtom, location);
}

/** Stores the new delivery location. In GCC countries, `subcity` is the selected city, and `city` stays the same. */
export function saveDeliveryLocation(location: LocationInfo, expressStoreId: Id | undefined): void {
  const { city, locality, pincode, geoLat, geoLng } = location;
  updateAppInfoItems({
    ...(!isGCCPincode(pincode) && { city }),
    subcity: getStoreCity(location),
    locality,
    pincode,
    geoLat,
    geoLng,
    express_store_id: String(expressStoreId ?? ''),
  });
}

/**
 * Shows the stored delivery location in the app, and marks the stores as up to date. If the stores of this location still have
 * to load, call `appData.setLocationChangedOnCheckout()` afterwards.
 */
export function showSavedDeliveryLocation(): void {
  const { country = '', city = '', subcity = '', locality = '', pincode = '', geoLat = '', geoLng = '' } = getAppInfo() ?? {};
  store.set(locationInfoWriteAtom, { country, city, subcity, locality, pincode, geoLat, geoLng });
  appData.resetLocationChangedOnCheckout();
}

export function useAppInfo(): { appInfo: AppInfo | null; setAppInfo: typeof setAppInfo } {
  const appInfo = useGetAppInfoAtom();
  const appId = appInfo?.appid ?? '';

  useEffect(() => Analytics.setAppInfo(), []);
  useEffect(() => setSentryTag('app-id', appId), [appId]);

  return { appInfo, setAppInfo };
}
