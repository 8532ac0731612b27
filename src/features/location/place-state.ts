import { atom } from 'jotai';
import { useEffect } from 'react';

import { Analytics } from '@/analytics/analytics';
import { getAppInfo, initAppInfo, updateAppInfoItems, type AppInfo } from '@/core/app-info';
import { appData } from '@/core/app-data';
import { createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { setSentryTag } from '@/core/crash-log';
import { isGCCPincode } from '@/core/location-rules';
import type { LocationInfo, NonServiceableLocation } from '@/core/records/place';
import type { Id } from '@/core/records/server-values';
import { getNonServiceableLocationFromStorage, setNonServiceableLocationToStorage } from '@/core/storage';
import { getStoreCity, locationInfoReadAtom, locationInfoWriteAtom } from '@/state/location-info';

/** The place that the shopper tried last and that no store serves; the non-serviceable screens stand while it is set. */
export const [__nonServiceableLocationAtom, nonServiceableLocationReadAtom, nonServiceableLocationWriteAtom] =
  readWriteAtoms<NonServiceableLocation | null>(getNonServiceableLocationFromStorage(), (location, _get, set, baseAtom) => {
    set(baseAtom, location);
    setNonServiceableLocationToStorage(location);
  });
export const useGetNonServiceableLocationAtom = createValueHook(nonServiceableLocationReadAtom);
export const useSetNonServiceableLocationAtom = createSetterHook(nonServiceableLocationWriteAtom);

/** What the phone remembers of this installation. Onboarding lasts until it holds a city. */
export const [__appInfoAtom, appInfoReadAtom, appInfoWriteAtom] = readWriteAtoms<AppInfo | null>(initAppInfo());
export const useGetAppInfoAtom = createValueHook(appInfoReadAtom);
export const useSetAppInfoAtom = createSetterHook(appInfoWriteAtom);

/** While set, the home tabs wait for the shopper to choose a locality. */
export const [__forceLocalitySelectionAtom, forceLocalitySelectionReadAtom, forceLocalitySelectionWriteAtom] = readWriteAtoms(false);
export const useShouldForceLocalitySelection = createValueHook(forceLocalitySelectionReadAtom);
export const useSetForceLocalitySelection = createSetterHook(forceLocalitySelectionWriteAtom);

/** The shop is open to whoever has a place to deliver to. */
export const isShopOpenReadAtom = atom((get) =>
  Boolean(get(appInfoReadAtom)?.city && get(locationInfoReadAtom).city && !get(forceLocalitySelectionReadAtom)),
);
export const useIsShopOpen = createValueHook(isShopOpenReadAtom);
/** Settles at once, but for a shopper who has yet to choose a place. */
export function untilShopIsOpen(): Promise<void> {
  if (store.get(isShopOpenReadAtom)) return Promise.resolve();
  return new Promise((resolve) => {
    const stop = store.sub(isShopOpenReadAtom, () => {
      if (!store.get(isShopOpenReadAtom)) return;
      stop();
      resolve();
    });
  });
}

/** Lays a location over the stored app info, and keeps the delivery location in step. */
export function setAppInfo(location: Partial<LocationInfo> | null | undefined): void {
  if (!location) return;
  updateAppInfoItems(location);
  store.set(appInfoWriteAtom, getAppInfo());
  store.set(locationInfoWriteAtom, location);
}

/** Notes where the shop delivers to from now on. A Gulf country keeps its main city. */
export function storePlace(location: LocationInfo, expressStoreId: Id | undefined): void {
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

/** The place that shows is the one whose stores do: whoever fills these in for the stored place calls this. */
export function showStoredPlace(): void {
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
