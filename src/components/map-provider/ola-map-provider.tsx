import { useMapZoomLevel, useOlaMapConfig, type MapCenter } from '@/features/location/map-provider-config';
import type { PageMessage } from '@/platform/html-web-view/types';

import { OlaMapEvents, OlaMapView } from '../ola-map-view/ola-map-view';
import { useMapMoves, type MapProviderProps } from './use-map-moves';

export function OlaMapProvider({ center, onMapDrag }: MapProviderProps) {
  const zoom = useMapZoomLevel();
  const config = useOlaMapConfig();
  const { mapCenter, handleReady, handleMove } = useMapMoves({ center, onMapDrag });
  if (!config) return null;

  function handleMessage({ event, payload }: PageMessage): void {
    if (event !== OlaMapEvents.ON_DRAG_END) return;
    const point = (payload as { center?: Partial<MapCenter> } | undefined)?.center;
    handleMove({ lat: point?.lat ?? 0, lng: point?.lng ?? 0 });
  }

  return (
    <OlaMapView
      mapCenterPosition={mapCenter}
      zoom={zoom}
      apiKey={config.api_key}
      styleUrl={config.style_url}
      doDebug={false}
      onInitialized={handleReady}
      onMessageReceived={handleMessage}
    />
  );
}
