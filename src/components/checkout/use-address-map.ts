import { useRef, useState } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { GeolocationError } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { useReverseGeocodeLocation } from '@/features/location/location-api';
import type { MapCenter } from '@/features/location/map-provider-config';
import { useCountryCode } from '@/state/app-init';

/** The address whose position the customer marks, and where the map opens. */
interface MapRequest {
  address: AddressModel;
  start: MapCenter;
}

/** Opens and closes the AddressMap of a screen, on which the customer marks the exact position of an address. */
export function useAddressMap(addressStatus: 'create' | 'edit') {
  const locateDevice = useReverseGeocodeLocation({ countryCode: useCountryCode() ?? '' });
  const [map, setMap] = useState<MapRequest | null>(null);
  const isDenied = useRef(false);

  function openMap(request: MapRequest): void {
    AdjustAnalytics.trackAddressMapView({ addressStatus });
    setMap(request);
  }
  return {
    map,
    openMap,
    /**
     * Looks up the device's location, then calls `onFound` and opens the map there. Resolves to an error if that fails,
     * otherwise to null.
     */
    async openMapAtDevice(address: AddressModel, onFound?: () => void): Promise<Error | null> {
      const [error, here] = await to(runWithLoader(locateDevice));
      if (error instanceof GeolocationError && error.permissionDenied) isDenied.current = true;
      if (error) return error;
      onFound?.();
      openMap({ address, start: { lat: Number(here.lat), lng: Number(here.lng) } });
      return null;
    },
    /** Whether `openMapAtDevice` has been denied the location permission. The screen then no longer asks for a missing map pin. */
    isPermissionDenied: () => isDenied.current,
    removeMap: () => setMap(null),
  };
}
