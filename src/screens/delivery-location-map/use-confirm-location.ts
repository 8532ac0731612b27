import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { useDeliverByMap } from '@/components/address-search/use-deliver-by-map';
import { useDeliverToPlace } from '@/components/address-search/use-deliver-to-place';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/cells';
import { ServiceabilityCheckEvents } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { ServiceablePlace } from '@/core/records/place';
import { to } from '@/core/result';
import { nullSafeToString } from '@/core/texts';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { toLocationOfAddress, withAreaOf, withPinAt } from '@/features/location/confirmed-place';
import { geolocationValidation, serviceabilityCheck } from '@/features/location/location-api';
import type { MapCenter } from '@/features/location/map-provider-config';
import { unsyncedAddressWriteAtom } from '@/state/addresses';
import { addressWithGeolocationResetWriteAtom } from '@/state/checkout-address';
import { runMutation } from '@/state/query-client';

const { map } = Analytics.onboarding;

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

interface ConfirmRequest {
  screenName: string;
  placeId: string;
  addressToEdit: AddressModel | null;
  place?: ServiceablePlace;
  /** Set when the server gives details of a place only now. */
  pointWithoutDetails?: MapCenter;
}

export function useConfirmLocation({ screenName, placeId, addressToEdit, place, pointWithoutDetails }: ConfirmRequest) {
  const deliverTo = useDeliverByMap();
  const deliverToPlace = useDeliverToPlace();
  const [question, setQuestion] = useState<Question | null>(null);

  async function getPlace(): Promise<ServiceablePlace | undefined> {
    if (!pointWithoutDetails) return place;
    const [, answer] = await to(
      runWithLoader(() =>
        runMutation(serviceabilityCheck, {
          lat: nullSafeToString(pointWithoutDetails.lat),
          lng: nullSafeToString(pointWithoutDetails.lng),
          event: ServiceabilityCheckEvents.ADDRESS_CONFIRM,
          screenName,
        }),
      ),
    );
    if (answer?.data) return { ...answer.data, placeId };
    showErrorToast({});
    return undefined;
  }

  async function deliverToAddress(address: AddressModel, found: ServiceablePlace): Promise<void> {
    await deliverTo({ address, location: toLocationOfAddress(address, found) });
    store.set(unsyncedAddressWriteAtom, { ...address, isSavedAddress: true });
  }

  async function deliver({ place: found, address }: Choice): Promise<void> {
    const [error] = await to(runWithLoader(() => (address ? deliverToAddress(address, found) : deliverToPlace(found))));
    if (error) showErrorToast({ error });
    else store.set(addressWithGeolocationResetWriteAtom, '');
  }

  async function confirm(): Promise<void> {
    map.trackMapContinueButton();
    const found = await getPlace();
    if (!found) return;
    if (!addressToEdit) return deliver({ place: found });

    const { city, street4, postcode } = addressToEdit;
    const address = withPinAt(addressToEdit, found);
    const [error, answer] = await to(
      runWithLoader(() =>
        runMutation(geolocationValidation, {
          lat: address.geo_lat,
          lng: address.geo_lng,
          city,
          locality: street4,
          pincode: postcode,
          screenName,
        }),
      ),
    );
    if (error) return showErrorToast({ error });
    if (answer.can_save_geolocation === true) return deliver({ place: found, address });

    const message = answer.message || AppStrings.localitySelection.CONFIRM_LOCALITY_CHANGE;
    setQuestion({ place: found, address, message });
    map.trackViewAddressValidationPopup(positionOf(address));
  }

  async function acceptQuestion(): Promise<void> {
    if (!question) return;
    setQuestion(null);
    const address = withAreaOf(question.address, question.place);
    map.trackAddressValidationPopupConfirm(positionOf(address));
    await deliver({ place: question.place, address });
  }

  function refuseQuestion(): void {
    if (!question) return;
    setQuestion(null);
    map.trackAddressValidationPopupReject(positionOf(question.address));
  }

  return { confirm, question, acceptQuestion, refuseQuestion };
}
