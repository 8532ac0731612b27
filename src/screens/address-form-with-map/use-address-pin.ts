import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import type { AddressModel } from '@/core/records/address';
import type { GeocodedLocation } from '@/core/records/location';
import type { RouteParams } from '@/core/routes';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { hasVerifiedPin } from '@/features/checkout/confirm-address';
import { useMapInteractions } from '@/features/location/map-interactions';
import type { MapCenter } from '@/features/location/map-provider-config';
import { mapReverseGeocodeForEditAddress, mapReverseGeocodeToAddress } from '@/state/address-model';

/** Marks the analytics events of the checkout, because the onboarding logs the same events. */
export const FLOW = { flow: 'checkout' } as const;
const { map } = Analytics.onboarding;

type Params = RouteParams['AddressFormWithMapScreen'];

function getInitialCenter(params: Params): MapCenter | null {
  const [lat, lng] = params.isEdit ? [params.address.geo_lat, params.address.geo_lng] : [params.lat, params.lng];
  return Number(lat) && Number(lng) ? { lat: Number(lat), lng: Number(lng) } : null;
}

/**
 * Returns the address under the pin. If the customer moves the pin of a saved or already entered address, its flat and building
 * are replaced, too, but not its contact and label.
 */
function getAddress(known: AddressModel | null, place: GeocodedLocation | undefined, savedLabel: string): AddressModel | null {
  if (!known) return place ? mapReverseGeocodeToAddress(place) : null;
  return place ? { ...known, ...mapReverseGeocodeForEditAddress(place), address_label: known.address_label || savedLabel } : known;
}

/** Manages the map pin of a new or saved address: its position, the check of this position, and the address that results from it. */
export function useAddressPin(params: Params) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const placeId = params.isEdit ? '' : (params.placeId ?? '');
  const [center, setCenter] = useState(() => getInitialCenter(params));
  // Keep the text of a saved address until the customer moves the pin.
  const [isMoved, setMoved] = useState(!params.isEdit);
  // Don't check a verified pin again. If that check failed, the customer couldn't continue to the address form.
  const [knownPoint] = useState(() => (params.isEdit && center && hasVerifiedPin(params.address) ? center : undefined));
  const point = useMapInteractions({ placeId, screenName: 'AddressFormWithMap', knownPoint });

  useEffectOnce(() => {
    map.trackViewPage(FLOW);
    // A saved address could be confirmed before its pin is checked, so show a loader that blocks the confirm button.
    // A new address needs no loader: its confirm button is disabled until the check has finished.
    if (center && !knownPoint) void point.fetchLocationDetails({ ...center, placeId, showLoaderDuringFetch: params.isEdit });
  });

  const known = params.enteredAddress ?? (params.isEdit ? params.address : null);
  const savedLabel = params.isEdit ? params.address.address_label : '';
  const address = getAddress(known, isMoved || !known ? point.reverseGeocodedData : undefined, savedLabel);

  function move(to: MapCenter): void {
    if (point.onMapDrag(to)) setMoved(true);
  }

  function confirm(): void {
    map.trackMapContinueButton(FLOW);
    setMoved(false);
    if (!address) return;
    const hasSeenForm = params.isEdit || Boolean(params.enteredAddress);
    navigation.navigate('AddressFormSubmitScreen', { address, isEdit: params.isEdit, placeId: placeId || address.placeId, hasSeenForm });
  }

  return {
    ...point,
    center,
    setCenter,
    address,
    /**
     * The last serviceable location under the pin. For a saved address, undefined at first: the screen then shows the text of
     * the address.
     */
    shownLocation: isMoved || params.enteredAddress || !params.isEdit ? point.reverseGeocodedData : undefined,
    move,
    confirm,
  };
}
