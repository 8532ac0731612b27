import { cloneDeep } from 'es-toolkit/object/cloneDeep';
import { mergeWith } from 'es-toolkit/object/mergeWith';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { getAppInfo, getAppid, saveAppInfo } from '@/core/app-info';
import { isGCCPincode } from '@/core/location-rules';
import type { AppInitData } from '@/core/records/app-init';
import { createAppInitReader } from '@/core/records/app-init-reader';
import { asRecord, type Reader } from '@/core/records/readers';
import { asExpressStoreUpdate, asExpressStore, type ExpressStoreConfig } from '@/core/records/slot';
import { to, withTimeout } from '@/core/result';
import { getSavedSelectedAddressIdFromStorage, saveSelectedAddressInStorage } from '@/core/storage';
import { filterAddressById } from '@/state/address-model';
import { getAddressesMutation } from '@/state/addresses';
import { runQuietly } from '@/state/query-client';

const TIMEOUT_MS = 5000;
const MAX_ETA_MINUTES = 30;

type StoreChange = Partial<ExpressStoreConfig>;
interface StoreConfig extends Pick<AppInitData, 'minifactory_as_factory'> {
  express_store_info?: StoreChange;
  mini_factory_info?: StoreChange;
}

const asStoreChanges = asRecord({ express_store_info: asExpressStoreUpdate, mini_factory_info: asExpressStoreUpdate });
/** For a store that the app already knows, the server may send only the new delivery times. */
const asStoreConfig: Reader<StoreConfig> = (value) => {
  const { express_store_info, mini_factory_info } = asStoreChanges(value) ?? {};
  const config = createAppInitReader([])(value);
  return config && { ...config, express_store_info, mini_factory_info };
};

interface StorePosition {
  city: string;
  locality: string;
  pincode: string;
  country: string;
  geoLat: string;
  geoLng: string;
}

/** Returns true if the express store is available and its estimated delivery time is at most `MAX_ETA_MINUTES`. */
export function canRunDynamicETAExperiment(store: StoreChange | undefined): boolean {
  if (!store || store.store_id === -1 || !store.date || !store.delivery || !store.slot_eta) return false;
  return Number(store.slot_eta) <= MAX_ETA_MINUTES;
}

export function updateStoreWithDynamicETA<Store extends StoreChange | undefined>(store: Store, isDynamicETA: boolean): Store {
  if (!store || store.store_id === -1) return store;
  if (isDynamicETA) {
    return {
      ...store,
      slot_window: store.slot_eta === undefined || store.slot_eta === null ? store.slot_window : String(store.slot_eta),
      delivery: store.slot_eta_text ?? store.delivery,
    };
  }
  const { slot_eta: _eta, slot_eta_heading: _heading, slot_eta_text: _text, ...rest } = store;
  return rest as Store;
}

export function getStoreConfig(position: StorePosition): Promise<StoreConfig> {
  return withTimeout(
    TIMEOUT_MS,
    Api.get({
      baseURL: apiEndpoints.getBaseUrl(),
      endpoint: '/utils/getStoreConfig',
      params: {
        country_id: position.country,
        city: position.city,
        locality: position.locality,
        pincode: position.pincode,
        geo_lat: position.geoLat,
        geo_lng: position.geoLng,
        appid: getAppid(),
        v: 2,
      },
      read: asStoreConfig,
    }),
  );
}

const storeConfigMutation = {
  mutationFn: getStoreConfig,
  onSuccess: (config: StoreConfig) => appData.setIsDynamicETAExpEnabled(canRunDynamicETAExperiment(config.express_store_info)),
};

/** Fetches the position of the selected address and stores it, because the device has stored only the ID of the address. */
async function applyPositionOfSavedAddress(): Promise<void> {
  const [, addresses] = await to(runQuietly(getAddressesMutation));
  const id = getSavedSelectedAddressIdFromStorage();
  const address = id && addresses && filterAddressById({ addresses, id: String(id) });
  const appInfo = getAppInfo();
  if (!address || !appInfo) return;

  const [latitude, longitude] = [String(address.geo_lat ?? ''), String(address.geo_lng ?? '')];
  saveAppInfo({ ...appInfo, geoLat: latitude, geoLng: longitude });
  saveSelectedAddressInStorage({ id: address.entity_id, latitude, longitude });
}

/**
 * Returns the init response with the stores that serve the exact position of the saved address.
 * Returns the init response unchanged if the position is unknown or the stores can't be loaded in time.
 */
export async function addStoreConfigOfSavedAddress(response: AppInitData): Promise<AppInitData> {
  await applyPositionOfSavedAddress();
  const appInfo = getAppInfo();
  if (!appInfo?.geoLat || !appInfo.geoLng) return response;

  const [error, config] = await to(
    runQuietly(storeConfigMutation, {
      city: isGCCPincode(appInfo.pincode) ? appInfo.subcity : (response.city ?? ''),
      locality: appInfo.locality,
      pincode: appInfo.pincode,
      country: response.country ?? appInfo.country,
      geoLat: appInfo.geoLat,
      geoLng: appInfo.geoLng,
    }),
  );
  if (error || !config) return response;

  const isDynamicETA = appData.getIsDynamicETAExpEnabled();
  const newStores = {
    ...config,
    express_store_info: updateStoreWithDynamicETA(config.express_store_info, isDynamicETA),
    mini_factory_info: updateStoreWithDynamicETA(config.mini_factory_info, isDynamicETA),
  };
  // Replace arrays instead of merging them. Otherwise, a shorter list would keep the end of the old one.
  const stores = mergeWith(cloneDeep(response), newStores, (_old, value) => (Array.isArray(value) ? value : undefined));
  // Remove stores that have delivery times but no ID.
  return {
    ...stores,
    express_store_info: asExpressStore(stores.express_store_info),
    mini_factory_info: asExpressStore(stores.mini_factory_info),
  };
}
