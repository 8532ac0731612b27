import { useMemo } from 'react';

import { useGoogleMapConfig } from '@/features/location/map-provider-config';
import { NativeMap } from '@/platform/native-map';

import { StandardTileMap } from './leaflet-provider';
import { useMapMoves, type MapProviderProps } from './use-map-moves';

export function GoogleMapsProvider({ center, onMapDrag }: MapProviderProps) {
  const { latitudeDelta, longitudeDelta, ...options } = useGoogleMapConfig();
  const { handleReady, handleMove } = useMapMoves({ center, onMapDrag });
  const region = useMemo(
    () => ({ latitude: center.lat, longitude: center.lng, latitudeDelta, longitudeDelta }),
    [center, latitudeDelta, longitudeDelta],
  );

  if (!NativeMap) return <StandardTileMap center={center} onMapDrag={onMapDrag} />;
  return (
    <NativeMap
      region={region}
      options={options}
      onReady={handleReady}
      onMoveEnd={({ latitude, longitude }) => handleMove({ lat: latitude, lng: longitude })}
    />
  );
}
