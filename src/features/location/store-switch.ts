import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { cityDataModel } from '@/core/app-data-model';
import { getAppInfo, getAppid, getGcmId, saveAppInfo, updateCityInAppInfo, updateExpressLocationInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { API_SOURCE } from '@/core/constants';
import { isGCCPincode } from '@/core/location-rules';
import type { AppInitAnswer, AppInitData } from '@/core/records/app-init';
import { asAppInitNeeding } from '@/core/records/app-init-reader';
import type { LocationInfo } from '@/core/records/place';
import type { Reader } from '@/core/records/readers';
import { isRecord, type Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { storeSwitchLoaderWriteAtom } from '@/design-system/loader';
import { appDataReadAtom } from '@/state/app-init';
import { forgetCheckoutAddresses } from '@/state/checkout-address';
import { forgetCheckoutMove, getPlaceOfStores } from '@/state/checkout-move';
import { klvDailyWriteAtom } from '@/state/delivery-time';
import { locationInfoWriteAtom } from '@/state/location-info';
import { queryClient, runMutation } from '@/state/query-client';
import { writeStoresFromAnswer } from '@/state/store-answer';
import { expressWriteAtom, miniFactoryWriteAtom, sortedExpressIdsWriteAtom } from '@/state/stores';

import { INIT_QUERY_KEY } from '../launch/app-init';
import { writeCityCells } from '../launch/app-init-cells';
import { hasDailyStoreCategories, start, startCartSync, syncDailyStoreCategories } from '../launch/app-init-effects';
import { movingShop } from '../launch/refresh-app';
import { reinitialiseApp } from '../launch/reinitialise';
import { forceLocalitySelectionWriteAtom } from './app-info';

interface SetLocationAnswer extends AppInitAnswer {
  express_store_id?: Id;
}
const readStores: Reader<SetLocationAnswer> = asAppInitNeeding([]);
const STORES: readonly (keyof SetLocationAnswer)[] = [
  'express_store_id',
  'express_store_info',
  'mini_factory_info',
  'klv_daily_store_info',
  'standard_slot_info',
  'factory_standard_slot_info',
];
/** A place may have none of the stores, but the shop says so. */
const asStores: Reader<SetLocationAnswer> = (value) =>
  isRecord(value) && STORES.some((field) => field in value) ? readStores(value) : undefined;

/** Moves the shopper to another city: its store, categories and offers. */
export async function setCity({ city }: { city: string }): Promise<AppInitData> {
  const answer = await Api.post({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/setCity',
    params: { v: 2 },
    postData: { city, appid: getAppid() },
    // One that names no city would empty the home page.
    read: asAppInitNeeding(['city']),
  });
  return cityDataModel(answer);
}

function adoptCity(data: AppInitData, city: string): void {
  updateCityInAppInfo(data.city || city);
  writeCityCells(data, { merge: true });
  queryClient.setQueryData<AppInitData | null>(INIT_QUERY_KEY, (cached) => ({ ...cached, ...data }));
  store.set(expressWriteAtom, { store: null });
  store.set(miniFactoryWriteAtom, { store: null, isMiniFactoryAsFactory: false });
  store.set(sortedExpressIdsWriteAtom, []);
  store.set(klvDailyWriteAtom, null);
  forgetCheckoutAddresses();
  startCartSync();
  appData.setStoreId(data.store_id);
  store.set(forceLocalitySelectionWriteAtom, false);
}

const setCitySync = mutationOptions({
  mutationFn: setCity,
  onSuccess(data, { city }) {
    adoptCity(data, city);
    store.set(locationInfoWriteAtom, { city, locality: '', pincode: '', subcity: '', geoLat: '', geoLng: '' });
  },
});
export const useSetCityMutation = () => useMutation(setCitySync);

/** The stores of a Gulf country go by the chosen city, which stands as `subcity`. */
const getStoreCity = ({ city, subcity, pincode }: LocationInfo): string => (isGCCPincode(pincode) ? subcity : city);

/** Asks which stores of the city serve this very place. */
export async function setLocation(location: LocationInfo): Promise<SetLocationAnswer> {
  const { locality, pincode, geoLat, geoLng } = location;
  const city = getStoreCity(location);
  const answer = await movingShop(
    Api.post({
      baseURL: apiEndpoints.getBaseUrl(),
      endpoint: '/utils/setLocation',
      params: { v: 4 },
      postData: { city, locality, pincode, geoLat, geoLng, source: API_SOURCE },
      read: asStores,
    }),
  );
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

function adoptLocation(answer: SetLocationAnswer, location: LocationInfo): void {
  const { pincode, locality, geoLat, geoLng } = location;
  const initData = queryClient.getQueryData<AppInitData | null>(INIT_QUERY_KEY);
  const initCity = initData?.city || getAppInfo()?.city || '';
  store.set(locationInfoWriteAtom, {
    pincode,
    locality,
    city: isGCCPincode(pincode) ? initCity : location.city,
    subcity: getStoreCity(location),
    geoLat,
    geoLng,
  });
  // How quick deliveries are combined is the city's matter; this answer does not know it.
  writeStoresFromAnswer({ ...answer, combined_express_category: initData?.combined_express_category });
  forgetCheckoutAddresses();
  store.set(forceLocalitySelectionWriteAtom, false);
}

const setLocationSync = mutationOptions({ mutationFn: setLocation, onSuccess: adoptLocation });
export const useSetLocationMutation = () => useMutation(setLocationSync);

/** The daily-essentials store has categories of its own, which belong to the city's store. */
function startDailyStoreCategories(storeId: Id | undefined, answer: SetLocationAnswer): void {
  const stores: AppInitData = {
    ...answer,
    store_id: storeId,
    catalog_service_config: store.get(appDataReadAtom)?.catalog_service_config,
  };
  if (hasDailyStoreCategories(stores)) start(syncDailyStoreCategories(stores));
}

/** The old place stands, here and at the shop, until the new one is known as a whole: the app may be closed on the way. */
async function moveToCity(location: LocationInfo): Promise<SetLocationAnswer> {
  const { city } = location;
  const former = getPlaceOfStores().appInfo;
  try {
    const [cityError, cityData] = await to(setCity({ city }));
    const answer = await setLocation(location);
    if (cityError) {
      // Its stores alone are not the city's shop: the whole app is configured for it.
      const country = location.country || former?.country;
      await reinitialiseApp({ location: { ...location, country, subcity: city, express_store_id: '-1' } });
      store.set(forceLocalitySelectionWriteAtom, false);
    } else {
      adoptCity(cityData, city);
      adoptLocation(answer, location);
      startDailyStoreCategories(cityData.store_id, answer);
    }
    return answer;
  } catch (error) {
    if (former?.city) {
      await to(setCity({ city: former.city }));
      await to(setLocation(former));
      saveAppInfo({ ...former, gcmid: getGcmId() });
    }
    throw error;
  }
}

async function switchStores(location: LocationInfo): Promise<SetLocationAnswer> {
  const isCountrySwitched = appData.getIsCountrySwitchInProgress();
  appData.setIsCountrySwitchInProgress(false);

  const present = store.get(appDataReadAtom);
  // A Gulf country has one store for all its cities.
  if (!isGCCPincode(location.pincode) && location.city !== (present?.city ?? '')) return moveToCity(location);

  const answer = await runMutation(setLocationSync, location);
  if (present && isCountrySwitched) startDailyStoreCategories(present.store_id, answer);
  return answer;
}

/** Turns a delivery location into the stores that serve it. */
export const storeSwitchSync = mutationOptions({
  async mutationFn(location: LocationInfo) {
    store.set(storeSwitchLoaderWriteAtom, true);
    try {
      const answer = await switchStores(location);
      forgetCheckoutMove();
      return answer;
    } finally {
      store.set(storeSwitchLoaderWriteAtom, false);
    }
  },
});
export const useStoreSwitchMutation = () => useMutation(storeSwitchSync);
