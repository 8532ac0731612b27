import { useEffect, useState } from 'react';

import { DEFAULT_ATTRIBUTION, DEFAULT_TILE_LAYER, DEFAULT_ZOOM, type MapCenter } from '@/features/location/map-provider-config';
import type { PageMessage } from '@/platform/html-web-view/types';

import page from '../../../assets/maps/tile-map.json';
import { MapPage, useMapPage, type MapPageProps } from './map-page';

interface TileLayer {
  /** URL with the placeholders `{x}` (column), `{y}` (row) and `{z}` (zoom). */
  url: string;
  /** Copyright notice of the map tiles, as HTML. */
  attribution?: string;
  baseLayerName?: string;
  baseLayerIsChecked?: boolean;
}

interface LeafletViewProps extends MapPageProps {
  mapLayers?: TileLayer[];
  /** Markers in GeoJSON format. `mapShapes` has the same format. */
  mapMarkers?: object[];
  mapShapes?: object[];
  mapCenterPosition?: MapCenter;
  zoom?: number;
}

const MAP_READY = 'MAP_READY';
export const MOVE_END = 'onMoveEnd';

const DEFAULT_LAYERS: TileLayer[] = [
  {
    attribution: DEFAULT_ATTRIBUTION,
    baseLayerIsChecked: true,
    baseLayerName: 'OpenStreetMap.Mapnik',
    url: DEFAULT_TILE_LAYER,
  },
];

/** Sends a single prop to the map page when it changes, instead of all props. */
function useSendOnChange(isReady: boolean, send: (message: PageMessage) => void, name: string, value: unknown) {
  useEffect(() => {
    if (isReady) send(value === undefined ? {} : { [name]: value });
  }, [isReady, send, name, value]);
}

/** Map that renders image tiles with Leaflet, in a web page. It fills its parent. */
export function LeafletView({
  mapLayers = DEFAULT_LAYERS,
  mapMarkers,
  mapShapes,
  mapCenterPosition,
  zoom = DEFAULT_ZOOM,
  mapRef,
  doDebug,
  onMessageReceived,
  onInitialized,
  ...loading
}: LeafletViewProps) {
  const [isReady, setIsReady] = useState(false);
  const { ref, log, send } = useMapPage({ mapRef, doDebug });

  useSendOnChange(isReady, send, 'mapLayers', mapLayers);
  useSendOnChange(isReady, send, 'mapMarkers', mapMarkers);
  useSendOnChange(isReady, send, 'mapShapes', mapShapes);
  useSendOnChange(isReady, send, 'mapCenterPosition', mapCenterPosition);
  useSendOnChange(isReady, send, 'zoom', zoom);

  function handleMessage(message: PageMessage): void {
    log('received:', message);
    if (message.msg === MAP_READY) {
      send({ mapLayers, mapMarkers, mapCenterPosition, mapShapes, zoom });
      setIsReady(true);
      onInitialized?.();
    }
    onMessageReceived?.(message);
  }

  return <MapPage ref={ref} html={page} onMessage={handleMessage} {...loading} />;
}
