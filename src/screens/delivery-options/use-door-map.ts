import { useRef, useState } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Experiment } from '@/analytics/remote-config-switches';
import { appData } from '@/core/app-data';
import { GeolocationError } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import type { GeoPoint } from '@/core/records/place';
import { to } from '@/core/result';
import { ClarityTracking } from '@/core/session-recording';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { saveLatLngToAddress } from '@/features/checkout/save-address';
import { useReverseGeocodeLocation } from '@/features/location/location-api';
import type { MapCenter } from '@/features/location/map-provider-config';
import { useCountryCode, useIsMapFeatureActive } from '@/state/app-init';
import { useGetCaptureLocationForceAtom } from '@/state/checkout-stores';

interface DoorMap {
  address: AddressModel;
  start: MapCenter;
}

/** Has the shopper mark the door of an address without a pin, once, where the shop wants it. */
export function useDoorMap(goOn: () => Promise<void>) {
  const isMapActive = useIsMapFeatureActive();
  const isPinWanted = useGetCaptureLocationForceAtom();
  const findPhone = useReverseGeocodeLocation({ countryCode: useCountryCode() ?? '' });
  const isRefused = useRef(false);
  const [map, setMap] = useState<DoorMap | null>(null);

  return {
    map,

    /** Whether the map has opened. It opens where the phone is, so without a position it stays away. */
    async askForDoor(address: AddressModel): Promise<boolean> {
      const hasPin = Boolean(address.geo_lat && address.geo_lng);
      const wasAsked = isRefused.current || appData.checkAddressIdForRecentlyShownMap(address.entity_id);
      if (!isMapActive || !isPinWanted || hasPin || wasAsked) return false;
      const isOnTrial = Experiment.mapExperiment.isNewVariant();
      Experiment.mapExperiment.trackMapExperiment();
      ClarityTracking.setCustomTag('capture_location_force', isOnTrial ? '1' : '0');
      if (!isOnTrial) return false;

      const [error, here] = await to(runWithLoader(findPhone));
      if (error instanceof GeolocationError && error.permissionDenied) isRefused.current = true;
      if (!here?.lat || !here.lng) return false;
      AdjustAnalytics.trackAddressMapView({ addressStatus: 'edit' });
      setMap({ address, start: { lat: Number(here.lat), lng: Number(here.lng) } });
      return true;
    },

    /** Every way of leaving the map leads on; a door that was marked is kept. */
    async closeMap(pin?: GeoPoint): Promise<void> {
      setMap(null);
      if (map && pin) {
        const latLngFromMap = { lat: String(pin.lat), long: String(pin.lng) };
        const [error] = await to(runWithLoader(() => saveLatLngToAddress({ addressId: map.address.entity_id, latLngFromMap })));
        if (error) showErrorToast({ error });
      }
      await goOn();
    },
  };
}
