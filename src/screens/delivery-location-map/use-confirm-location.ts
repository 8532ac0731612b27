/*
 * Turns the pin position into a delivery, with an extra check if a saved address is being edited.
 * `confirm` gets the place, moves the address to it, has the server compare the pin with the
 * address text, and delivers. If the two don't fit, it stops and opens a popup: `accept` runs
 * `confirm` again without the check, and `reject` just closes the popup. Failed requests end in a
 * toast.
 */
import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { useDeliverWithTracking } from '@/components/address-search/use-deliver-with-tracking';
import { useDeliverToGeocodedLocation } from '@/components/address-search/use-deliver-to-geocoded-location';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { ServiceabilityCheckEvents } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { GeocodedLocation } from '@/core/records/location';
import { to } from '@/core/result';
import { nullSafeToString } from '@/core/texts';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { toLocationOfAddress, withAreaOf, withPinAt } from '@/features/location/geocoded-location';
import { checkServiceabilityMutation, validateGeolocationMutation } from '@/features/location/location-api';
import type { MapCenter } from '@/features/location/map-provider-config';
import { unsyncedAddressWriteAtom } from '@/state/addresses';
import { addressWithGeolocationResetWriteAtom } from '@/state/checkout-address';
import { runMutation } from '@/state/query-client';

const { map } = Analytics.onboarding;

/**
 * Renames address fields for the analytics events: `postcode` 560038 with `street4` Indiranagar
 * becomes `pincode` 560038 with `locality` Indiranagar.
 */
const positionOf = ({ postcode, street4, geo_lat, geo_lng }: AddressModel) => ({
  pincode: postcode,
  locality: street4,
  lat: geo_lat,
  lng: geo_lng,
});

interface ConfirmRequest {
  screenName: string;
  placeId: string;
  addressToEdit: AddressModel | null;
  place?: GeocodedLocation;
  /** Location under the pin. Set only if its address details have to be requested on confirmation. */
  pointWithoutDetails?: MapCenter;
}

export function useConfirmLocation({ screenName, placeId, addressToEdit, place, pointWithoutDetails }: ConfirmRequest) {
  const deliverTo = useDeliverWithTracking();
  const deliverToPlace = useDeliverToGeocodedLocation();
  /** The saved address whose new pin doesn't match its text. The confirmation popup is open while this is set. */
  const [addressWithDistantPin, setAddressWithDistantPin] = useState<AddressModel | null>(null);
  const [question, setQuestion] = useState<string>(AppStrings.localitySelection.CONFIRM_LOCALITY_CHANGE);

  /** Returns the place under the pin. If its address details can't be fetched, shows an error and returns undefined. */
  async function fetchPlaceOrShowError(): Promise<GeocodedLocation | undefined> {
    // Without a bare point there is nothing to request. `place` can still be undefined here, and
    // `confirm` then stops.
    if (!pointWithoutDetails) return place;
    const [, response] = await to(
      runWithLoader(() =>
        runMutation(checkServiceabilityMutation, {
          lat: nullSafeToString(pointWithoutDetails.lat),
          lng: nullSafeToString(pointWithoutDetails.lng),
          event: ServiceabilityCheckEvents.ADDRESS_CONFIRM,
          screenName,
        }),
      ),
    );
    // The response lacks the ID of the place, so it is added here. A failed request and a response
    // without data both fall through to the toast.
    if (response?.data) return { ...response.data, placeId };
    showErrorToast({});
    return undefined;
  }

  async function deliverToAddress(address: AddressModel, found: GeocodedLocation): Promise<void> {
    await deliverTo({ address, location: toLocationOfAddress(address, found) });
    // Runs after the delivery call has succeeded. If that call rejects, the stored address stays
    // as it was.
    store.set(unsyncedAddressWriteAtom, { ...address, isSavedAddress: true });
  }

  async function deliver(found: GeocodedLocation, address?: AddressModel): Promise<void> {
    // An address means that a saved one is being edited. Without it, the place itself becomes the
    // delivery location.
    const [error] = await to(runWithLoader(() => (address ? deliverToAddress(address, found) : deliverToPlace(found))));
    if (error) showErrorToast({ error });
    else store.set(addressWithGeolocationResetWriteAtom, '');
  }

  /** Returns whether the new pin fits the text of the address. If not, shows an error or a popup. */
  async function checkPin(address: AddressModel): Promise<boolean> {
    const { geo_lat: lat, geo_lng: lng, city, street4: locality, postcode: pincode } = address;
    const [error, response] = await to(
      runWithLoader(() => runMutation(validateGeolocationMutation, { lat, lng, city, locality, pincode, screenName })),
    );
    if (error) {
      showErrorToast({ error });
      return false;
    }
    // Strict comparison: a missing value or the text "true" isn't an approval and leads to the
    // popup.
    if (response.can_save_geolocation === true) return true;

    // Keep this message for later popups, in case the server sends none with them.
    if (response.message) setQuestion(response.message);
    setAddressWithDistantPin(address);
    map.trackViewAddressValidationPopup(positionOf(address));
    return false;
  }

  async function confirm(isAreaAccepted = false): Promise<void> {
    map.trackMapContinueButton();
    const found = await fetchPlaceOrShowError();
    if (!found) return;
    // A new location has no saved text that could contradict the pin, so it skips the check.
    if (!addressToEdit) return deliver(found);

    const address = withPinAt(addressToEdit, found);
    // After acceptance the address also takes over the area of the place, so that its text matches
    // the pin. Asking the server again could reopen the same popup.
    if (isAreaAccepted) {
      const moved = withAreaOf(address, found);
      map.trackAddressValidationPopupConfirm(positionOf(moved));
      return deliver(found, moved);
    }
    if (await checkPin(address)) return deliver(found, address);
  }

  function accept(): Promise<void> {
    // Clearing this state closes the popup. `confirm` doesn't read it, but builds the address
    // again from `addressToEdit`.
    setAddressWithDistantPin(null);
    return confirm(true);
  }

  function reject(): void {
    // A close call without an open popup is ignored, so it isn't tracked as a rejection.
    if (!addressWithDistantPin) return;
    setAddressWithDistantPin(null);
    map.trackAddressValidationPopupReject(positionOf(addressWithDistantPin));
  }

  return { confirm, question, isPopupOpen: Boolean(addressWithDistantPin), accept, reject };
}
