import { useMemo, useRef } from 'react';

import {
  DEFAULT_ATTRIBUTION,
  DEFAULT_TILE_LAYER,
  DEFAULT_ZOOM,
  useMapTileAttribution,
  useMapTileUrl,
  useMapZoomLevel,
  type MapCenter,
} from '@/features/location/map-provider-config';
import type { PageMessage, HtmlWebViewHandle } from '@/platform/html-web-view/types';
import { useKlvMapOptions, useKlvMapTileLayerOptions } from '@/state/app-init';

import { LeafletView, MOVE_END } from '../leaflet-view/leaflet-view';
import { SETTLING_MS, useMapMoves, type MapProviderProps } from './use-map-moves';

/** Minimum zoom level. On a map that is zoomed out further, a pin would be too imprecise for a delivery. */
const MIN_ZOOM = 10;

interface TileMapProps extends MapProviderProps {
  url: string;
  attribution?: string;
  zoom: number;
  /** True if other elements cover the upper edge of the map. The attribution is then at the lower edge. */
  isTopCovered?: boolean;
}

function TileMap({ url, attribution, zoom, isTopCovered = false, ...move }: TileMapProps) {
  const page = useRef<HtmlWebViewHandle>(null);
  const layers = useMemo(() => [{ attribution, url }], [attribution, url]);
  const { mapCenter, handleReady, handleMove } = useMapMoves(move);

  function setUpMap(): void {
    setTimeout(() => page.current?.call('map.setMinZoom', MIN_ZOOM), SETTLING_MS);
    if (isTopCovered) page.current?.call('map.attributionControl.setPosition', 'bottomright');
    handleReady();
  }
  function handleMessage({ event, payload }: PageMessage): void {
    const center = (payload as { mapCenterPosition?: MapCenter } | undefined)?.mapCenterPosition;
    if (event === MOVE_END && center) handleMove({ lat: center.lat, lng: center.lng });
  }

  return (
    <LeafletView
      mapRef={page}
      mapCenterPosition={mapCenter}
      mapLayers={layers}
      zoom={zoom}
      doDebug={false}
      onInitialized={setUpMap}
      onMessageReceived={handleMessage}
    />
  );
}

export function LeafletProvider(props: MapProviderProps) {
  return <TileMap url={useMapTileUrl()} attribution={useMapTileAttribution()} zoom={useMapZoomLevel()} {...props} />;
}

/** Replaces the map of a provider that the platform doesn't support. */
export function StandardTileMap(props: MapProviderProps) {
  return <TileMap url={DEFAULT_TILE_LAYER} attribution={DEFAULT_ATTRIBUTION} zoom={useMapZoomLevel()} {...props} />;
}

/** Map with the tile server from the init response. Unlike `MapProviderFactory`, it doesn't need the onboarding configuration. */
export function KlvMap(props: MapProviderProps) {
  const layer = useKlvMapTileLayerOptions();
  const zoom = useKlvMapOptions()?.zoom || DEFAULT_ZOOM;
  const attribution = layer?.options?.attribution || DEFAULT_ATTRIBUTION;
  return <TileMap url={layer?.url || DEFAULT_TILE_LAYER} attribution={attribution} zoom={zoom} isTopCovered {...props} />;
}
