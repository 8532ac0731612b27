import { useEffect, useState } from 'react';

import type { MapCenter } from '@/features/location/map-provider-config';
import type { PageMessage } from '@/platform/html-web-view/types';

import { MapPage, useMapPage, type MapPageProps } from '../leaflet-view/map-page';
import { olaMapPage } from './ola-map-page';

/** Values of `event` in messages of the map page, which sends only `MAP_READY`, `ON_DRAG_END` and `ON_ERROR`. */
export const OlaMapEvents = {
  MAP_READY: 'MAP_READY',
  ON_DRAG_START: 'ON_DRAG_START',
  ON_DRAG_END: 'ON_DRAG_END',
  ON_DRAG: 'ON_DRAG',
  ON_ZOOM_END: 'ON_ZOOM_END',
  ON_ZOOM_START: 'ON_ZOOM_START',
  ON_ZOOM: 'ON_ZOOM',
  ON_CLICK: 'ON_CLICK',
  ON_ERROR: 'ON_ERROR',
} as const;

interface OlaMapViewProps extends MapPageProps {
  mapCenterPosition?: MapCenter;
  zoom?: number;
  apiKey?: string;
  styleUrl?: string;
}

const DEFAULT_OLA_ZOOM = 15;

/** Ola map in a bundled web page. It fills its parent. */
export function OlaMapView({
  mapCenterPosition,
  zoom = DEFAULT_OLA_ZOOM,
  apiKey,
  styleUrl = '',
  mapRef,
  doDebug,
  onMessageReceived,
  onInitialized,
  ...loading
}: OlaMapViewProps) {
  const [isReady, setIsReady] = useState(false);
  const { ref, log, send } = useMapPage({ mapRef, doDebug });

  useEffect(() => {
    if (isReady && mapCenterPosition) send({ type: 'SET_CENTER', center: mapCenterPosition });
  }, [isReady, send, mapCenterPosition]);
  useEffect(() => {
    if (isReady && zoom) send({ type: 'SET_ZOOM', zoom });
  }, [isReady, send, zoom]);

  function sendInit(): void {
    const config = { styleUrl, center: mapCenterPosition ?? { lat: 0, lng: 0 }, zoom: zoom || DEFAULT_OLA_ZOOM };
    send({ type: 'INIT', config: { apiKey, ...config } }, { type: 'INIT', config });
  }

  function handleMessage(message: PageMessage): void {
    log('received:', message);
    if (message.event === OlaMapEvents.MAP_READY) {
      sendInit();
      setIsReady(true);
      onInitialized?.();
    }
    onMessageReceived?.(message);
  }

  return <MapPage ref={ref} html={olaMapPage} onMessage={handleMessage} prefersCache {...loading} />;
}
