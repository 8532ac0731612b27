import type { ComponentType } from 'react';

interface MapRegion {
  latitude: number;
  longitude: number;
  latitudeDelta: number;
  longitudeDelta: number;
}

interface NativeMapProps {
  /** The map moves whenever a new region is given. */
  region: MapRegion;
  /** Switches of the map view by their own names. */
  options: Record<string, unknown>;
  onReady: () => void;
  /** Told after each drag and each move to a given region. */
  onMoveEnd: (region: MapRegion) => void;
}

/** Absent where the system has no map view of its own. */
export type NativeMapView = ComponentType<NativeMapProps> | undefined;
