import { useMemo, useRef } from 'react';

import {
  DEFAULT_ATTRIBUTION,
  DEFAULT_TILE_LAYER,
  useMapTileAttribution,
  useMapTileUrl,
  useMapZoomLevel,
  type MapCenter,
} from '@/features/location/map-provider-config';
import type { PageMessage, WebPageHandle } from '@/platform/web-page/types';

import { LeafletView, MOVE_END } from '../leaflet-view/leaflet-view';
import { useMapMoves, type MapProviderProps } from './use-map-moves';

/** Farther out, a pin names no place that could be delivered to. */
const MIN_ZOOM = 10;

interface TileMapProps extends MapProviderProps {
  url: string;
  attribution?: string;
}

function TileMap({ url, attribution, ...move }: TileMapProps) {
  const page = useRef<WebPageHandle>(null);
  const zoom = useMapZoomLevel();
  const layers = useMemo(() => [{ attribution, url }], [attribution, url]);
  const { handleReady, handleMove } = useMapMoves(move);

  function handleInitialized(): void {
    page.current?.call('map.setMinZoom', MIN_ZOOM);
    handleReady();
  }
  function handleMessage({ event, payload }: PageMessage): void {
    const center = (payload as { mapCenterPosition?: MapCenter } | undefined)?.mapCenterPosition;
    if (event === MOVE_END && center) handleMove({ lat: center.lat, lng: center.lng });
  }

  return (
    <LeafletView
      mapRef={page}
      mapCenterPosition={move.center}
      mapLayers={layers}
      zoom={zoom}
      doDebug={false}
      onInitialized={handleInitialized}
      onMessageReceived={handleMessage}
    />
  );
}

export function LeafletProvider(props: MapProviderProps) {
  return <TileMap url={useMapTileUrl()} attribution={useMapTileAttribution()} {...props} />;
}

/** For providers that this system cannot show. */
export function StandardTileMap(props: MapProviderProps) {
  return <TileMap url={DEFAULT_TILE_LAYER} attribution={DEFAULT_ATTRIBUTION} {...props} />;
}
