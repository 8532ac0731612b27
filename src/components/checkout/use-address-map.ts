import { useRef, useState } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { GeolocationError } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { useReverseGeocodeLocation } from '@/features/location/location-api';
import type { MapCenter } from '@/features/location/map-provider-config';
import { useCountryCode } from '@/state/app-init';

/** What the map over a page asks about, and where it opens. */
interface MapRequest {
  address: AddressModel;
  start: MapCenter;
}

/** The map on which the shopper marks the door of an address. */
export function useAddressMap(addressStatus: 'create' | 'edit') {
  const findPhone = useReverseGeocodeLocation({ countryCode: useCountryCode() ?? '' });
  const [map, setMap] = useState<MapRequest | null>(null);
  const isRefused = useRef(false);

  function openMap(request: MapRequest): void {
    AdjustAnalytics.trackAddressMapView({ addressStatus });
    setMap(request);
  }
  return {
    map,
    openMap,
    /** Opens it where the phone is, and tells of that before. Gives what has kept it away, if anything has. */
    async openMapAtPhone(address: AddressModel, onFound?: () => void): Promise<Error | null> {
      const [error, here] = await to(runWithLoader(findPhone));
      if (error instanceof GeolocationError && error.permissionDenied) isRefused.current = true;
      if (error) return error;
      onFound?.();
      openMap({ address, start: { lat: Number(here.lat), lng: Number(here.lng) } });
      return null;
    },
    /** Who keeps his position to himself isn't asked for it a second time. */
    isPositionRefused: () => isRefused.current,
    removeMap: () => setMap(null),
  };
}
