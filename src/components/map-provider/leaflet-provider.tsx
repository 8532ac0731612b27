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
import type { PageMessage, WebPageHandle } from '@/platform/web-page/types';
import { useKlvMapOptions, useKlvMapTileLayerOptions } from '@/state/app-init';

import { LeafletView, MOVE_END } from '../leaflet-view/leaflet-view';
import { SETTLING_MS, useMapMoves, type MapProviderProps } from './use-map-moves';

/** Farther out, a pin names no place that could be delivered to. */
const MIN_ZOOM = 10;

interface TileMapProps extends MapProviderProps {
  url: string;
  attribution?: string;
  zoom: number;
  /** What the page draws over the map covers the upper edge, and not the lower one. */
  isTopCovered?: boolean;
}

function TileMap({ url, attribution, zoom, isTopCovered = false, ...move }: TileMapProps) {
  const page = useRef<WebPageHandle>(null);
  const layers = useMemo(() => [{ attribution, url }], [attribution, url]);
  const { place, handleReady, handleMove } = useMapMoves(move);

  function handleInitialized(): void {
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
      mapCenterPosition={place}
      mapLayers={layers}
      zoom={zoom}
      doDebug={false}
      onInitialized={handleInitialized}
      onMessageReceived={handleMessage}
    />
  );
}

export function LeafletProvider(props: MapProviderProps) {
  return <TileMap url={useMapTileUrl()} attribution={useMapTileAttribution()} zoom={useMapZoomLevel()} {...props} />;
}

/** For providers that this system cannot show. */
export function StandardTileMap(props: MapProviderProps) {
  return <TileMap url={DEFAULT_TILE_LAYER} attribution={DEFAULT_ATTRIBUTION} zoom={useMapZoomLevel()} {...props} />;
}

/** The shop's own map; it needs nothing of what a country may lack during the onboarding. */
export function ShopMap(props: MapProviderProps) {
  const layer = useKlvMapTileLayerOptions();
  const zoom = useKlvMapOptions()?.zoom || DEFAULT_ZOOM;
  const attribution = layer?.options?.attribution || DEFAULT_ATTRIBUTION;
  return <TileMap url={layer?.url || DEFAULT_TILE_LAYER} attribution={attribution} zoom={zoom} isTopCovered {...props} />;
}
