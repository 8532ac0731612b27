import type { ComponentType } from 'react';

interface MapRegion {
  latitude: number;
  longitude: number;
  latitudeDelta: number;
  longitudeDelta: number;
}

interface NativeMapProps {
  /** The map moves here whenever this is a new object, even with the same numbers. */
  region: MapRegion;
  /** Further props of MapView from react-native-maps. */
  options: Record<string, unknown>;
  onReady: () => void;
  /** Called each time the map stops moving, not only after a drag. */
  onMoveEnd: (region: MapRegion) => void;
}

/** Undefined on the web, which has no native map. */
export type NativeMapView = ComponentType<NativeMapProps> | undefined;
