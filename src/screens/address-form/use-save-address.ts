import { StackActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { useAddressMap } from '@/components/checkout/use-address-map';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import { openRoute } from '@/components/open-route';
import { store } from '@/core/atoms';
import { GeolocationError } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import type { GeoPoint } from '@/core/records/location';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { createAddressId, hasAreaChanged } from '@/features/checkout/address-draft';
import { getDeliverySlotsMutation } from '@/features/checkout/delivery-slots-mutation';
import { clearReview } from '@/features/checkout/review-check';
import { submitAddress } from '@/features/checkout/submit-address';
import { hasMapPin, isAddressBasicDetailsEdited } from '@/state/address-model';
import { useIsMapFeatureActive } from '@/state/app-init';
import { defaultAddressWriteAtom } from '@/state/checkout-address';
import { customerNameAndEmailWriteAtom, useAccountName } from '@/state/customer';
import { useIsGCC } from '@/state/location-info';
import { runMutation } from '@/state/query-client';

interface Form {
  saved: AddressModel | null;
  partialAddress?: AddressModel;
}

/** Saves a valid address form and opens the next screen. With the map feature on, may first open a map to mark the exact position. */
export function useSaveAddress({ saved, partialAddress }: Form) {
  const navigation = useNavigation();
  const { reopenDeliveryOptions } = useCheckoutSteps();
  const isGCC = useIsGCC();
  const isMapOn = useIsMapFeatureActive();
  const [newId] = useState(createAddressId);
  const isNew = !saved;
  const { map, openMap, openMapAtDevice, isPermissionDenied, removeMap } = useAddressMap(isNew ? 'create' : 'edit');
  const hasNoName = useAccountName() === '';
  const { checkout } = Analytics.onboarding;

  /** If the customer has no name yet, copies the name and email of the completed partial address to the customer data. */
  function saveCustomerName({ firstname: name, email }: AddressModel): void {
    if (partialAddress && hasNoName) store.set(customerNameAndEmailWriteAtom, { name, ...(email && { email }) });
  }

  async function continueWithPartialAddress(address: AddressModel, addressId: string): Promise<void> {
    store.set(defaultAddressWriteAtom, { ...address, entity_id: addressId });
    const [error, slots] = await to(runWithLoader(() => runMutation(getDeliverySlotsMutation)));
    if (error) return showErrorToast({ error });
    checkout.trackSubmitAddressFormViaGeolocation({ address });
    if (!navigation.isFocused()) return;
    if (!slots.skipDeliverySlot) return reopenDeliveryOptions();
    clearReview();
    navigation.dispatch(StackActions.replace('Review'));
  }

  async function send(address: AddressModel): Promise<void> {
    const config = {
      newAddress: isNew,
      saveInAddressBook: isNew,
      oldAddressSave: !isNew,
      dontSaveAsLastUsedAddress: isNew && !partialAddress,
      partialAddress,
    };
    const result = await runWithLoader(() => submitAddress(address, config, newId, () => saveCustomerName(address)));
    if (result.status === 'cartProblem' && navigation.isFocused()) openRoute(navigation, 'Cart');
    if (result.status !== 'saved') return;
    if (saved) checkout.trackCheckoutEditAddress({ currentAddress: address, previousAddress: saved });
    else checkout.trackCheckoutAddNewAddress({ address });
    if (partialAddress) return continueWithPartialAddress(address, result.addressId);
    if (navigation.isFocused()) navigation.navigate('AddressList');
  }

  /** Opens the map at the location of the device. If the location or its address can't be loaded, saves the address without a pin. */
  async function openMapForNewAddress(address: AddressModel): Promise<void> {
    const error = await openMapAtDevice(address, () => checkout.trackCheckoutGeoLocationSuccess({ address }));
    if (!error) return undefined;
    if (error instanceof GeolocationError) checkout.trackCheckoutGeoLocationFailed({ address });
    return send(address);
  }

  async function save(typed: AddressModel): Promise<void> {
    const address = { ...typed, entity_id: typed.entity_id || newId };
    if (partialAddress) return send(address);
    // The old pin is wrong if the customer has changed the area. Clear the pin only in this copy: the form keeps it, in
    // case the save fails and the customer undoes the change.
    const unpinned = hasAreaChanged(saved, address, isGCC) ? { ...address, geo_lat: '', geo_lng: '' } : address;
    if (isMapOn && !hasMapPin(unpinned) && !isPermissionDenied()) return openMapForNewAddress(unpinned);
    if (isMapOn && hasMapPin(unpinned) && isAddressBasicDetailsEdited({ oldAddress: saved, newAddress: address })) {
      return openMap({ address, start: { lat: Number(address.geo_lat), lng: Number(address.geo_lng) } });
    }
    return send(unpinned);
  }

  return {
    save: useOneAtATime(save),
    map,
    /** Closes the map and saves the address, with the new pin if the customer has confirmed one. */
    closeMap(pin?: GeoPoint): void {
      removeMap();
      if (map) void send(pin ? { ...map.address, geo_lat: String(pin.lat), geo_lng: String(pin.lng) } : map.address);
    },
  };
}
