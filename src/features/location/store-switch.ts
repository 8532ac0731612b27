import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { cityDataModel } from '@/core/app-data-model';
import { getAppInfo, getAppid, updateCityInAppInfo, updateExpressLocationInfo } from '@/core/app-info';
import { API_SOURCE } from '@/core/constants';
import { isGCCPincode } from '@/core/location-rules';
import type { AppInitAnswer, AppInitData } from '@/core/records/app-init';
import type { LocationInfo } from '@/core/records/place';
import { to } from '@/core/result';
import { storeSwitchLoaderWriteAtom } from '@/design-system/loader';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { categoryMapWriteAtom } from '@/state/categories';
import { defaultAddressWriteAtom, lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { klvDailyWriteAtom } from '@/state/delivery-time';
import { locationInfoWriteAtom } from '@/state/location-info';
import { progressiveOfferWriteAtom } from '@/state/progressive-offers';
import { queryClient, runMutation } from '@/state/query-client';
import { writeStoresFromAnswer } from '@/state/store-answer';
import { store } from '@/state/store';
import { expressWriteAtom, miniFactoryWriteAtom, sortedExpressIdsWriteAtom } from '@/state/stores';
import { vipReSubscriptionPlanWriteAtom } from '@/state/subscription';

import { INIT_QUERY_KEY } from '../launch/app-init';
import { hasDailyStoreCategories, start, startCartSync, syncDailyStoreCategories } from '../launch/app-init-effects';
import { forceLocalitySelectionWriteAtom } from './app-info';

/** A place inside a city. In the Gulf `city` is the chosen one. */
export type SwitchLocation = Pick<LocationInfo, 'city' | 'locality' | 'pincode'> &
  Partial<Pick<LocationInfo, 'geoLat' | 'geoLng'>>;

const getCachedInit = () => queryClient.getQueryData<AppInitData | null>(INIT_QUERY_KEY);

function forgetAddresses(): void {
  store.set(lastUsedAddressWriteAtom, null);
  store.set(defaultAddressWriteAtom, null);
}

export async function setCity({ city }: { city: string }): Promise<AppInitData> {
  const answer = await Api.post<AppInitAnswer>({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/setCity',
    params: { v: 2 },
    postData: { city, appid: getAppid() },
  });
  if (answer.city) updateCityInAppInfo(answer.city);
  return cityDataModel(answer);
}

export const setCitySync = mutationOptions({
  mutationFn: setCity,
  onSuccess(data, { city }) {
    store.set(appDataWriteAtom, { data, merge: true });
    store.set(categoryMapWriteAtom, data.category_map ?? null);
    queryClient.setQueryData(INIT_QUERY_KEY, { ...getCachedInit(), ...data });
    store.set(vipReSubscriptionPlanWriteAtom, data.subscription_plans?.resubscription_plan ?? []);
    store.set(locationInfoWriteAtom, { city, locality: '', pincode: '', subcity: '', geoLat: '', geoLng: '' });
    // The place inside the new city brings its own stores.
    store.set(expressWriteAtom, { store: null });
    store.set(miniFactoryWriteAtom, { store: null, isMiniFactoryAsFactory: false });
    store.set(sortedExpressIdsWriteAtom, []);
    store.set(klvDailyWriteAtom, null);
    store.set(progressiveOfferWriteAtom, data.progressive_offers_v2 ?? null);
    forgetAddresses();
    startCartSync();
    appData.setStoreId(data.store_id);
    store.set(forceLocalitySelectionWriteAtom, false);
  },
});
export const useSetCityMutation = () => useMutation(setCitySync);

export async function setLocation(location: SwitchLocation): Promise<AppInitAnswer> {
  const { city, locality, pincode, geoLat = '', geoLng = '' } = location;
  const answer = await Api.post<AppInitAnswer & { express_store_id?: string }>({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/setLocation',
    params: { v: 4 },
    postData: { city, locality, pincode, geoLat, geoLng, source: API_SOURCE },
  });
  updateExpressLocationInfo({
    subcity: city,
    pincode,
    locality,
    geoLat,
    geoLng,
    express_store_id: String(answer.express_store_id ?? ''),
  });
  return answer;
}

export const setLocationSync = mutationOptions({
  mutationFn: setLocation,
  onSuccess(answer, { city, pincode, locality, geoLat = '', geoLng = '' }) {
    const init = getCachedInit();
    const mainCity = init?.city || getAppInfo()?.city || '';
    store.set(locationInfoWriteAtom, {
      pincode,
      locality,
      city: isGCCPincode(pincode) ? mainCity : city,
      subcity: city,
      geoLat,
      geoLng,
    });
    writeStoresFromAnswer({ ...answer, combined_express_category: init?.combined_express_category });
    forgetAddresses();
    store.set(forceLocalitySelectionWriteAtom, false);
  },
});
export const useSetLocationMutation = () => useMutation(setLocationSync);

async function switchStore(location: SwitchLocation): Promise<AppInitAnswer> {
  const { city, pincode } = location;
  const wasCountrySwitched = appData.getIsCountrySwitchInProgress();
  appData.setIsCountrySwitchInProgress(false);
  store.set(storeSwitchLoaderWriteAtom, true);
  try {
    const init = store.get(appDataReadAtom);
    // A Gulf country is one city to its store.
    const staysInCity = isGCCPincode(pincode) || city === init?.city;
    const [, newCity] = staysInCity ? [] : await to(runMutation(setCitySync, { city }));
    const answer = await runMutation(setLocationSync, location);

    const data = staysInCity ? (wasCountrySwitched ? init : null) : newCity;
    const stores = { ...answer, store_id: data?.store_id, catalog_service_config: init?.catalog_service_config };
    if (data && hasDailyStoreCategories(stores)) start(syncDailyStoreCategories(stores));
    return answer;
  } finally {
    store.set(storeSwitchLoaderWriteAtom, false);
  }
}

/** Brings the stores that serve a place. */
export const storeSwitch = mutationOptions({ mutationFn: switchStore });
export const useStoreSwitchMutation = () => useMutation(storeSwitch);
