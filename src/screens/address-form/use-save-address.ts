import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import { openRoute } from '@/components/open-route';
import { store } from '@/core/cells';
import type { AddressModel } from '@/core/records/address';
import type { GeoPoint } from '@/core/records/place';
import { GeolocationError } from '@/core/errors';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { createAddressId, isMoved } from '@/features/checkout/address-draft';
import { deliverySlotsSync } from '@/features/checkout/delivery-slots-sync';
import { submitAddress } from '@/features/checkout/submit-address';
import { useReverseGeocodeLocation } from '@/features/location/location-api';
import type { MapCenter } from '@/features/location/map-provider-config';
import { isAddressBasicDetailsEdited } from '@/state/address-model';
import { useCountryCode, useIsMapFeatureActive } from '@/state/app-init';
import { defaultAddressWriteAtom } from '@/state/checkout-address';
import { customerNameAndEmailWriteAtom, useAccountName } from '@/state/customer';
import { useIsGCC } from '@/state/location-info';
import { runMutation } from '@/state/query-client';

interface Form {
  saved: AddressModel | null;
  partialAddress?: AddressModel;
}

/** The map, over the form: what it asks about, and where it opens. */
interface MapRequest {
  address: AddressModel;
  start: MapCenter;
}

const toCenter = ({ geo_lat, geo_lng }: AddressModel): MapCenter => ({ lat: Number(geo_lat), lng: Number(geo_lng) });

/** From a form without mistakes to a saved address: where the shop wants it, with a pin that the shopper has set. */
export function useSaveAddress({ saved, partialAddress }: Form) {
  const navigation = useNavigation();
  const { openDeliveryAnew } = useCheckoutSteps();
  const isGCC = useIsGCC();
  const isMapOn = useIsMapFeatureActive();
  const findPhone = useReverseGeocodeLocation({ countryCode: useCountryCode() ?? '' });
  const [map, setMap] = useState<MapRequest | null>(null);
  const isRefused = useRef(false);
  const newId = useRef('');
  const isNew = !saved;
  const isNameless = useAccountName() === '';
  const { checkout } = Analytics.onboarding;

  async function goOnWithPartial(address: AddressModel, addressId: string): Promise<void> {
    const { firstname: name, email } = address;
    if (isNameless) store.set(customerNameAndEmailWriteAtom, { name, ...(email && { email }) });
    store.set(defaultAddressWriteAtom, { ...address, entity_id: addressId });
    checkout.trackSubmitAddressFormViaGeolocation({ address });
    // The delivery options ask again for slots that could not be had.
    await to(runWithLoader(() => runMutation(deliverySlotsSync, undefined)));
    if (navigation.isFocused()) openDeliveryAnew();
  }

  async function send(address: AddressModel): Promise<void> {
    const result = await runWithLoader(() =>
      submitAddress(address, {
        newAddress: isNew,
        saveInAddressBook: isNew,
        oldAddressSave: !isNew,
        dontSaveAsLastUsedAddress: isNew && !partialAddress,
        partialAddress,
      }),
    );
    if (result.status === 'cartProblem') return openRoute(navigation, 'Cart');
    if (result.status === 'failed') return;
    if (saved) checkout.trackCheckoutEditAddress({ currentAddress: address, previousAddress: saved });
    else checkout.trackCheckoutAddNewAddress({ address });
    if (partialAddress) return goOnWithPartial(address, result.addressId);
    if (navigation.isFocused()) navigation.navigate('AddressList');
  }

  function showMap(request: MapRequest): void {
    AdjustAnalytics.trackAddressMapView({ addressStatus: isNew ? 'create' : 'edit' });
    setMap(request);
  }

  /** The map opens where the phone is. Without a position the address is saved without a pin. */
  async function markNewPlace(address: AddressModel): Promise<void> {
    const [error, here] = await to(runWithLoader(findPhone));
    if (here?.lat && here.lng) {
      checkout.trackCheckoutGeoLocationSuccess({ address });
      return showMap({ address, start: { lat: Number(here.lat), lng: Number(here.lng) } });
    }
    checkout.trackCheckoutGeoLocationFailed({ address });
    if (error instanceof GeolocationError && error.permissionDenied) isRefused.current = true;
    return send(address);
  }

  async function save(typed: AddressModel): Promise<void> {
    newId.current ||= createAddressId();
    const address = { ...typed, entity_id: typed.entity_id || newId.current };
    if (partialAddress) return send(address);
    const unpinned = isMoved(saved, address, isGCC) ? { ...address, geo_lat: '', geo_lng: '' } : address;
    const hasPin = Boolean(unpinned.geo_lat && unpinned.geo_lng);
    if (isMapOn && !hasPin && !isRefused.current) return markNewPlace(unpinned);
    if (isMapOn && hasPin && isAddressBasicDetailsEdited({ oldAddress: saved, newAddress: address })) {
      return showMap({ address, start: toCenter(address) });
    }
    return send(unpinned);
  }

  return {
    save,
    map,
    /** Every way of leaving the map saves the address: with the new pin, or with its own. */
    closeMap(pin?: GeoPoint): void {
      setMap(null);
      if (map) void send(pin ? { ...map.address, geo_lat: String(pin.lat), geo_lng: String(pin.lng) } : map.address);
    },
  };
}
