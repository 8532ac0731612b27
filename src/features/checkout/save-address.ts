import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { store } from '@/core/atoms';
import { hasNoResponse } from '@/core/errors';
import type { AddressModel as Address } from '@/core/records/address';
import { asAnyRecord, asAnything, asId, asRecord } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { getCheckoutAddressIdFromStorage, saveCheckoutAddressIdToStorage } from '@/core/storage';
import { AddressPostDataModel } from '@/state/address-model';
import { getAddressesMutation, removeUnsyncedAddressWriteAtom, selectedAddressWriteAtom, updateAddress } from '@/state/addresses';
import { canRefreshLocationReadAtom } from '@/state/can-refresh';
import { correctedAddressIdsWriteAtom, lastUsedAddressReadAtom, lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { checkoutStoreConfigWriteAtom, isCaptureLocationForceWriteAtom } from '@/state/checkout-stores';
import { rejectIfCustomerChanged } from '@/state/customer';
import { areSlotsFromPreviousDay, markSlotsOutdated } from '@/state/delivery-slots';
import { isAtLocation, locationInfoReadAtom } from '@/state/location-info';
import { runQuietly } from '@/state/query-client';

import { refetchAppData } from '../launch/refetch-app-data';
import { showSavedDeliveryLocation, saveDeliveryLocation } from '../location/location-state';
import { getLocationOfSavedAddress } from '../location/saved-address-location';

export interface SaveConfig {
  /** True to update an address that the server already has. */
  oldAddressSave?: boolean;
  newAddress?: boolean;
  saveInAddressBook?: boolean;
  isInitiateCheckout?: boolean;
  dontSaveAsLastUsedAddress?: boolean;
  /** The location that the customer selected before entering the other details of the address. */
  partialAddress?: Pick<Address, 'placeId'>;
}

export interface SavedAddress {
  address_id: string;
  /** True if saving has changed the delivery location, so that stores, prices and the cart may differ. */
  hasLocationChanged: boolean;
}

interface SaveResponse {
  address_id: Id;
  express_store_id?: Id;
  express_config?: unknown;
  mini_factory_config?: unknown;
  klv_daily_config?: unknown;
  capture_location_force?: unknown;
  is_enable_dynamic_delivery?: unknown;
  vosk_available_flag?: unknown;
}

const isOn = (flag: unknown): boolean => Boolean(Number(flag));

const asSaveResponse = asRecord<SaveResponse>(
  {
    address_id: asId,
    express_store_id: asId,
    express_config: asAnything,
    mini_factory_config: asAnything,
    klv_daily_config: asAnything,
    capture_location_force: asAnything,
    is_enable_dynamic_delivery: asAnything,
    vosk_available_flag: asAnything,
  },
  ['address_id'],
);

const saveAddressApi = (address: Address, config: SaveConfig, isGeolocationCorrection: boolean) =>
  Api.post({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: '/saveBillingAddress',
    params: {
      v: 2,
      ...(appData.getIsDynamicETAExpEnabled() && { use_dynamic_eta: 1 }),
      ...(isGeolocationCorrection && { is_geolocation_correction: 1 }),
    },
    postData: AddressPostDataModel(address, config),
    read: asSaveResponse,
  });

export const saveLatLngToAddress = ({ addressId, latLngFromMap }: { addressId: string; latLngFromMap: { lat: string; long: string } }) =>
  Api.post({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: '/saveAddressLatLong',
    postData: { geo_lat: latLngFromMap.lat || '', geo_lng: latLngFromMap.long || '', billing_address_id: addressId || '' },
    read: asAnyRecord,
  });

/** Returns true if the server and the app already use this address for the next order. */
export function isCheckoutAddress(address: Address): boolean {
  const id = address.entity_id;
  return Boolean(id) && getCheckoutAddressIdFromStorage() === id && store.get(lastUsedAddressReadAtom)?.entity_id === id;
}

interface Save {
  address: Address;
  config?: SaveConfig;
  /** True if the customer has just entered or edited the address. Once saved, it is removed from the unsynced addresses. */
  isAddressUpdate?: boolean;
}

async function sendAddress(address: Address, config: SaveConfig): Promise<SaveResponse> {
  const isGeolocationCorrection = Boolean(address.correct_geolocation) && !config.isInitiateCheckout;
  // Until the response arrives, it is unknown which address the server uses.
  saveCheckoutAddressIdToStorage(null);
  const [error, response] = await to(rejectIfCustomerChanged(saveAddressApi(address, config, isGeolocationCorrection)));
  if (!error) return response;
  // The server may have switched to the new address, although the app still shows the previous location. The app
  // therefore sends its location again on the next visit to a home tab.
  if (hasNoResponse(error)) appData.setLocationChangedOnCheckout();
  throw error;
}

function updateDeliveryLocation(address: Address, response: SaveResponse, hasLocationChanged: boolean): void {
  const { address_id, express_store_id, vosk_available_flag } = response;
  store.set(selectedAddressWriteAtom, { id: String(address_id), latitude: address.geo_lat, longitude: address.geo_lng });
  saveDeliveryLocation(getLocationOfSavedAddress(address), express_store_id);
  if (hasLocationChanged) {
    // If the locality has changed, other browser windows restart with the new location. This window loads the new stores on the
    // next visit to a home tab.
    showSavedDeliveryLocation();
    appData.setLocationChangedOnCheckout();
  }
  appData.setIsVoskServiceAvailable(isOn(vosk_available_flag));
}

/** Refetches the saved addresses and returns the one with this ID. If that fails, returns the sent address with this ID. */
async function fetchSavedAddress(addressId: string, { placeId: _placeId, ...sent }: Address): Promise<Address> {
  const [, addresses] = await to(runQuietly(getAddressesMutation));
  return addresses?.findLast(({ entity_id }) => entity_id === addressId) ?? { ...sent, entity_id: addressId };
}

/** Updates the app after the server has saved an address. Unless `dontSaveAsLastUsedAddress` is set, it becomes the last used address. */
function setCheckoutAddress(saved: Address, { address, config = {}, isAddressUpdate = false }: Save): void {
  const { partialAddress, isInitiateCheckout, dontSaveAsLastUsedAddress } = config;
  saveCheckoutAddressIdToStorage(saved.entity_id);
  markSlotsOutdated();
  updateAddress(saved, address.entity_id);
  if (isAddressUpdate || address.isSavedAddress) store.set(removeUnsyncedAddressWriteAtom, partialAddress?.placeId || address.entity_id);
  if (!dontSaveAsLastUsedAddress) store.set(lastUsedAddressWriteAtom, saved);
  if (address.correct_geolocation && !partialAddress && !isInitiateCheckout) {
    store.set(correctedAddressIdsWriteAtom, { action: 'add', addressId: saved.entity_id });
  }
}

function setCheckoutStores(response: SaveResponse): void {
  store.set(checkoutStoreConfigWriteAtom, {
    express: response.express_config,
    miniFactory: response.mini_factory_config,
    klvd: response.klv_daily_config,
  });
  store.set(isCaptureLocationForceWriteAtom, isOn(response.capture_location_force));
}

async function save(request: Save): Promise<SavedAddress> {
  const { address, config = {} } = request;
  // Skip the request if the server already has this address. After midnight, send it anyway, because the response also
  // contains the new delivery times.
  if (isCheckoutAddress(address) && !areSlotsFromPreviousDay() && !config.oldAddressSave && !config.newAddress) {
    return { address_id: address.entity_id, hasLocationChanged: false };
  }
  const previousLocation = store.get(locationInfoReadAtom);
  const lastUsed = store.get(lastUsedAddressReadAtom);

  const response = await sendAddress(address, config);
  const addressId = String(response.address_id);
  const hasNewPin = Boolean(lastUsed) && (lastUsed?.geo_lat !== address.geo_lat || lastUsed.geo_lng !== address.geo_lng);
  const hasLocationChanged = !isAtLocation(address, previousLocation) || (isOn(response.is_enable_dynamic_delivery) && hasNewPin);
  updateDeliveryLocation(address, response, hasLocationChanged);

  setCheckoutAddress(await fetchSavedAddress(addressId, address), request);
  setCheckoutStores(response);
  return { address_id: addressId, hasLocationChanged };
}

/** Sends the delivery address to the server and updates the delivery location of the app. */
export const saveAddressMutation = mutationOptions({
  async mutationFn(given: Save) {
    try {
      return await save(given);
    } finally {
      // If the customer has left the checkout in the meantime, a home tab is already open and needs the new stores now.
      if (store.get(canRefreshLocationReadAtom)) void refetchAppData();
    }
  },
});
export const useSaveAddressMutation = () => useMutation(saveAddressMutation);
