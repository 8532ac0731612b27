import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { getAppInfo } from '@/core/app-info';
import { AppStrings } from '@/core/app-strings';
import { ServiceabilityCheckEvents } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo, ServiceablePlace } from '@/core/records/place';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { nullSafeToString } from '@/core/texts';
import { useLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { nonServiceableLocationWriteAtom, setAppInfo } from '@/features/location/app-info';
import { geolocationValidation, serviceabilityCheck } from '@/features/location/location-api';
import type { MapCenter } from '@/features/location/map-provider-config';
import { storeSwitchSync } from '@/features/location/store-switch';
import { mapReverseGeocodeToAddress } from '@/state/address-model';
import { selectedAddressWriteAtom, unsyncedAddressWriteAtom, useSelectedAddress } from '@/state/addresses';
import { addressWithGeolocationResetWriteAtom } from '@/state/checkout-address';
import { runMutation } from '@/state/query-client';
import { store } from '@/state/store';

import { toLocation, toLocationOfAddress, toStoreLocation, withAreaOf, withPinAt } from '@/features/location/confirmed-place';

const { map, checkpoint } = Analytics.onboarding;

interface Choice {
  place: ServiceablePlace;
  /** The saved address whose pin this is. */
  address?: AddressModel;
}

/** A new pin that does not fit its address, until the shopper has answered. */
interface Question extends Required<Choice> {
  message: string;
}

const positionOf = ({ postcode, street4, geo_lat, geo_lng }: AddressModel) => ({
  pincode: postcode,
  locality: street4,
  lat: geo_lat,
  lng: geo_lng,
});

/** Makes this the address that the app delivers to. */
function select({ place, address }: Choice): void {
  store.set(unsyncedAddressWriteAtom, address ? { ...address, isSavedAddress: true } : place);
  store.set(
    selectedAddressWriteAtom,
    address
      ? { id: address.entity_id, latitude: address.geo_lat, longitude: address.geo_lng }
      : {
          id: place.placeId ?? '',
          latitude: nullSafeToString(place.lat),
          longitude: nullSafeToString(place.lng),
        },
  );
  store.set(addressWithGeolocationResetWriteAtom, '');
  store.set(nonServiceableLocationWriteAtom, null);
}

interface ConfirmRequest {
  screenName: string;
  placeId: string;
  addressToEdit: AddressModel | null;
  place?: ServiceablePlace;
  /** Set when the server gives details of a place only now. */
  pointWithoutDetails?: MapCenter;
}

export function useConfirmLocation({ screenName, placeId, addressToEdit, place, pointWithoutDetails }: ConfirmRequest) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const oldAddress = useSelectedAddress();
  const { showLoader, hideLoader } = useLoader();
  const [question, setQuestion] = useState<Question | null>(null);

  async function whileLoading<Value>(work: Promise<Value>) {
    showLoader();
    const result = await to(work);
    hideLoader();
    return result;
  }

  async function getPlace(): Promise<ServiceablePlace | undefined> {
    if (!pointWithoutDetails) return place;
    const [, answer] = await whileLoading(
      runMutation(serviceabilityCheck, {
        lat: nullSafeToString(pointWithoutDetails.lat),
        lng: nullSafeToString(pointWithoutDetails.lng),
        event: ServiceabilityCheckEvents.ADDRESS_CONFIRM,
        screenName,
      }),
    );
    if (answer?.data) return { ...answer.data, placeId };
    showErrorToast({});
    return undefined;
  }

  async function deliverTo(choice: Choice): Promise<void> {
    const { place: found, address } = choice;
    const location: LocationInfo = address ? toLocationOfAddress(address, found) : toLocation(found);

    if (getAppInfo()?.city) {
      const [error] = await whileLoading(runMutation(storeSwitchSync, toStoreLocation(location)));
      if (error) return showErrorToast({ error });
      select(choice);
      // Back to the home page where it is open, so that it is not stacked twice.
      navigation.popTo('HomeTab', { screen: 'Home' });
    } else {
      select(choice);
      // The city ends the onboarding, and the root stack goes home by itself.
      setAppInfo(location);
    }
    checkpoint.trackNavigateToHome({ address: address ?? mapReverseGeocodeToAddress(found), oldAddress });
  }

  async function confirm(): Promise<void> {
    map.trackMapContinueButton();
    const found = await getPlace();
    if (!found) return;
    if (!addressToEdit) return deliverTo({ place: found });

    const { city, street4, postcode } = addressToEdit;
    const address = withPinAt(addressToEdit, found);
    const [error, answer] = await whileLoading(
      runMutation(geolocationValidation, {
        lat: address.geo_lat,
        lng: address.geo_lng,
        city,
        locality: street4,
        pincode: postcode,
        screenName,
      }),
    );
    if (error) return showErrorToast({ error });
    if (answer.can_save_geolocation === true) return deliverTo({ place: found, address });

    const message = answer.message || AppStrings.localitySelection.CONFIRM_LOCALITY_CHANGE;
    setQuestion({ place: found, address, message });
    map.trackViewAddressValidationPopup(positionOf(address));
  }

  async function acceptQuestion(): Promise<void> {
    if (!question) return;
    setQuestion(null);
    const address = withAreaOf(question.address, question.place);
    map.trackAddressValidationPopupConfirm(positionOf(address));
    await deliverTo({ place: question.place, address });
  }

  function refuseQuestion(): void {
    if (!question) return;
    setQuestion(null);
    map.trackAddressValidationPopupReject(positionOf(question.address));
  }

  return { confirm, question, acceptQuestion, refuseQuestion };
}
