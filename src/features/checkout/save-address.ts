import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { store } from '@/core/atoms';
import { isUnanswered } from '@/core/errors';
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
import { whileSameShopper } from '@/state/customer';
import { areSlotsOfFormerDay, markSlotsRefused } from '@/state/delivery-slots';
import { isAtLocation, locationInfoReadAtom } from '@/state/location-info';
import { runQuietly } from '@/state/query-client';

import { refetchAppData } from '../launch/refetch-app-data';
import { showStoredPlace, storePlace } from '../location/place-state';
import { getLocationOfSavedAddress } from '../location/saved-address-location';

export interface SaveConfig {
  /** Changes an address that the server has. */
  oldAddressSave?: boolean;
  newAddress?: boolean;
  saveInAddressBook?: boolean;
  isInitiateCheckout?: boolean;
  dontSaveAsLastUsedAddress?: boolean;
  /** The place from a search that the address completes. */
  partialAddress?: Pick<Address, 'placeId'>;
}

export interface SavedAddress {
  address_id: string;
  /** The save has moved the delivery place: stores, prices and the cart may differ. */
  hasMoved: boolean;
}

interface SaveAnswer {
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

const asSaveAnswer = asRecord<SaveAnswer>(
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
    read: asSaveAnswer,
  });

export const saveLatLngToAddress = ({ addressId, latLngFromMap }: { addressId: string; latLngFromMap: { lat: string; long: string } }) =>
  Api.post({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: '/saveAddressLatLong',
    postData: { geo_lat: latLngFromMap.lat || '', geo_lng: latLngFromMap.long || '', billing_address_id: addressId || '' },
    read: asAnyRecord,
  });

/** Whether the server already sends the next order to this address, and the phone shows it. */
export function isCheckoutAddress(address: Address): boolean {
  const id = address.entity_id;
  return Boolean(id) && getCheckoutAddressIdFromStorage() === id && store.get(lastUsedAddressReadAtom)?.entity_id === id;
}

interface Save {
  address: Address;
  config?: SaveConfig;
  /** It was typed or changed just now: what only the phone held of it is at the shop then. */
  isAddressUpdate?: boolean;
}

async function save({ address, config = {}, isAddressUpdate = false }: Save): Promise<SavedAddress> {
  // The answer also tells when each store comes next: since midnight, that is another day.
  if (isCheckoutAddress(address) && !areSlotsOfFormerDay() && !config.oldAddressSave && !config.newAddress) {
    return { address_id: address.entity_id, hasMoved: false };
  }
  const formerPlace = store.get(locationInfoReadAtom);
  const lastUsed = store.get(lastUsedAddressReadAtom);
  const { partialAddress, isInitiateCheckout } = config;

  // Until its answer is known nobody can say where an order would go.
  saveCheckoutAddressIdToStorage(null);
  const [error, answer] = await to(
    whileSameShopper(saveAddressApi(address, config, Boolean(address.correct_geolocation) && !isInitiateCheckout)),
  );
  if (error) {
    // The shop may have gone there all the same, with the cart: the next look at a home tab tells it who has stayed.
    if (isUnanswered(error)) appData.setLocationChangedOnCheckout();
    throw error;
  }
  const addressId = String(answer.address_id);
  const hasNewPin = Boolean(lastUsed) && (lastUsed?.geo_lat !== address.geo_lat || lastUsed.geo_lng !== address.geo_lng);
  const hasMoved = !isAtLocation(address, formerPlace) || (isOn(answer.is_enable_dynamic_delivery) && hasNewPin);
  store.set(selectedAddressWriteAtom, { id: addressId, latitude: address.geo_lat, longitude: address.geo_lng });
  storePlace(getLocationOfSavedAddress(address), answer.express_store_id);
  if (hasMoved) {
    // Other windows start anew at once, and read the address then. The stores follow when a home tab shows.
    showStoredPlace();
    appData.setLocationChangedOnCheckout();
  }
  appData.setIsVoskServiceAvailable(isOn(answer.vosk_available_flag));

  const [, saved] = await to(runQuietly(getAddressesMutation));
  const { placeId: _placeId, ...sent } = address;
  const result = saved?.findLast(({ entity_id }) => entity_id === addressId) ?? { ...sent, entity_id: addressId };

  saveCheckoutAddressIdToStorage(addressId);
  markSlotsRefused();
  updateAddress(result, address.entity_id);
  if (isAddressUpdate || address.isSavedAddress) store.set(removeUnsyncedAddressWriteAtom, partialAddress?.placeId || address.entity_id);
  if (!config.dontSaveAsLastUsedAddress) store.set(lastUsedAddressWriteAtom, result);
  store.set(checkoutStoreConfigWriteAtom, {
    express: answer.express_config,
    miniFactory: answer.mini_factory_config,
    klvd: answer.klv_daily_config,
  });
  store.set(isCaptureLocationForceWriteAtom, isOn(answer.capture_location_force));
  if (address.correct_geolocation && !partialAddress && !isInitiateCheckout) {
    store.set(correctedAddressIdsWriteAtom, { action: 'add', addressId });
  }
  return { address_id: addressId, hasMoved };
}

/** Tells the server where the order goes, and keeps the phone's delivery place in step. */
export const saveAddressMutation = mutationOptions({
  async mutationFn(given: Save) {
    try {
      return await save(given);
    } finally {
      // Whoever has left the checkout meanwhile looks at a home tab already.
      if (store.get(canRefreshLocationReadAtom)) void refetchAppData();
    }
  },
});
export const useSaveAddressMutation = () => useMutation(saveAddressMutation);
