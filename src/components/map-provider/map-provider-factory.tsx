import { useEffect } from 'react';

import type { MapProviderConfig } from '@/core/records/onboarding';
import {
  isGoogleMapsProvider,
  isOlaMapProvider,
  isTileMapProvider,
  useMapProviderConfig,
  type MapCenter,
} from '@/features/location/map-provider-config';
import { performTileServerHealthCheck } from '@/state/map-provider';

import { GoogleMapsProvider } from './google-maps-provider';
import { LeafletProvider } from './leaflet-provider';
import { OlaMapProvider } from './ola-map-provider';
import type { MapProviderProps } from './use-map-moves';

/** Checks the tile server of the map. If the check fails, switches to the fallback map of the country. */
export function useMapProviderHealthCheck(config: MapProviderConfig | null): void {
  useEffect(() => {
    if (config) void performTileServerHealthCheck(config);
  }, [config]);
}

interface MapProviderFactoryProps extends Omit<MapProviderProps, 'center'> {
  center?: MapCenter | null;
}

/** Draggable map of the provider that is configured for the country. It fills its parent. */
export function MapProviderFactory({ center, onMapDrag }: MapProviderFactoryProps) {
  const config = useMapProviderConfig();
  useMapProviderHealthCheck(config);

  if (!config || !center) return null;
  if (isTileMapProvider(config)) return <LeafletProvider center={center} onMapDrag={onMapDrag} />;
  if (isGoogleMapsProvider(config)) return <GoogleMapsProvider center={center} onMapDrag={onMapDrag} />;
  if (isOlaMapProvider(config)) return <OlaMapProvider center={center} onMapDrag={onMapDrag} />;
  return null;
}
