import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { cityDataModel } from '@/core/app-data-model';
import { getAppInfo, getAppid, getGcmId, updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import { API_SOURCE } from '@/core/constants';
import { isGCCPincode } from '@/core/location-rules';
import type { AppInitResponse, AppInitData } from '@/core/records/app-init';
import { createAppInitReader } from '@/core/records/app-init-reader';
import type { LocationInfo } from '@/core/records/location';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { storeSwitchLoaderWriteAtom } from '@/design-system/loader';
import { getCartMutation } from '@/features/cart/cart-api';
import { appDataReadAtom } from '@/state/app-init';
import { clearCheckoutAddresses } from '@/state/checkout-address';
import { getStoreCity } from '@/state/location-info';
import { queryClient, runQuietly } from '@/state/query-client';
import { updateStoreAtoms } from '@/state/update-store-atoms';

import { forceLocalitySelectionWriteAtom, showSavedDeliveryLocation, saveDeliveryLocation } from '../location/location-state';
import { applyConfiguration } from './apply-configuration';
import { INIT_QUERY_KEY, init } from './app-init';
import { offerPreviousPlan, writeCityAtoms } from './app-init-atoms';
import { hasDailyStoreCategories, syncDailyStoreCategories } from './app-init-effects';
import { resendLocation } from './refresh-configuration';

interface SetLocationResponse extends AppInitResponse {
  express_store_id?: Id;
}

/** Switches to another city and returns its store, categories and offers. */
async function setCity({ city }: { city: string }): Promise<AppInitData> {
  const response = await Api.post({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/setCity',
    params: { v: 2 },
    postData: { city, appid: getAppid() },
    // Treat a response without a city as an error. `switchCity` then loads the whole configuration.
    read: createAppInitReader(['city']),
  });
  return cityDataModel(response);
}

function applyCity(data: AppInitData, city: string): void {
  updateAppInfoItems({ city: data.city || city });
  writeCityAtoms(data, { merge: true });
  offerPreviousPlan(data);
  queryClient.setQueryData<AppInitData | null>(INIT_QUERY_KEY, (cached) => ({ ...cached, ...data }));
  void to(runQuietly(getCartMutation));
}

/** Sets the exact location. Returns the stores that serve it in addition to the main store. */
async function setLocation(location: LocationInfo): Promise<SetLocationResponse> {
  const { locality, pincode, geoLat, geoLng } = location;
  const response: SetLocationResponse = await Api.post({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/setLocation',
    params: { v: 4 },
    postData: { city: getStoreCity(location), locality, pincode, geoLat, geoLng, source: API_SOURCE },
    // No field is required: the response can be empty if a location has only the main store.
    read: createAppInitReader([]),
  });
  saveDeliveryLocation(location, response.express_store_id);
  return response;
}

function applyLocation(response: SetLocationResponse): void {
  showSavedDeliveryLocation();
  // The set-location response doesn't contain `combined_express_category`. Pass the known value, so that it isn't cleared.
  const { combined_express_category } = store.get(appDataReadAtom) ?? {};
  updateStoreAtoms({ ...response, combined_express_category });
  clearCheckoutAddresses();
  store.set(forceLocalitySelectionWriteAtom, false);
}

/** Fetches the categories of the KLV Daily store. `storeId` is the main store of the city. */
function fetchDailyStoreCategories(storeId: Id | undefined, response: SetLocationResponse): void {
  const stores: AppInitData = {
    ...response,
    store_id: storeId,
    catalog_service_config: store.get(appDataReadAtom)?.catalog_service_config,
  };
  if (hasDailyStoreCategories(stores)) void to(syncDailyStoreCategories(stores));
}

/**
 * Switches to a location in another city. Stores the new city only after the server has accepted the location. If the app
 * is closed before that, it reopens with the old location. Restores the old location if the switch fails.
 */
async function switchCity(location: LocationInfo): Promise<void> {
  const { city } = location;
  const previous = getAppInfo();
  try {
    const [cityError, cityData] = await to(setCity({ city }));
    const response = await setLocation(location);
    // Without the set-city response, the categories and offers of the new city are missing. Load the whole configuration.
    if (cityError) applyConfiguration(await init());
    else applyCity(cityData, city);
    applyLocation(response);
    if (!cityError) fetchDailyStoreCategories(cityData.store_id, response);
  } catch (error) {
    updateAppInfoItems({ ...previous, gcmid: getGcmId() });
    throw error;
  }
}

async function switchStores(location: LocationInfo): Promise<void> {
  const isCountrySwitched = appData.getIsCountrySwitchInProgress();
  appData.setIsCountrySwitchInProgress(false);

  const current = store.get(appDataReadAtom);
  // In a GCC country, all cities have the same main store, so a switch to another city needs only a set-location request.
  if (!isGCCPincode(location.pincode) && location.city !== (current?.city ?? '')) return switchCity(location);

  const response = await setLocation(location);
  applyLocation(response);
  if (current && isCountrySwitched) fetchDailyStoreCategories(current.store_id, response);
}

/** Switches to the stores that serve a delivery location. */
export const switchStoresMutation = mutationOptions({
  async mutationFn(location: LocationInfo) {
    store.set(storeSwitchLoaderWriteAtom, true);
    try {
      await switchStores(location);
    } catch (error) {
      // The server may have switched despite the error, and would add new cart items to the wrong store. Send it the location
      // that the app still uses.
      void resendLocation();
      throw error;
    } finally {
      store.set(storeSwitchLoaderWriteAtom, false);
    }
  },
});
