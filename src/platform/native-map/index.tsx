import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import MapView, { PROVIDER_GOOGLE } from 'react-native-maps';

import type { NativeMapView } from './types';

/**
 * Moves the map with animateToRegion(). MapView's own `region` prop only has an effect when its numbers change, so with it the
 * map could not return to the same region after a drag.
 */
export const NativeMap: NativeMapView = ({ region, options, onReady, onMoveEnd }) => {
  const map = useRef<MapView>(null);
  const [initialRegion] = useState(region);
  // Before the map is ready, it ignores animateToRegion().
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    if (isReady && region !== initialRegion) map.current?.animateToRegion(region, 0);
  }, [isReady, region, initialRegion]);
  return (
    <MapView
      ref={map}
      {...options}
      provider={PROVIDER_GOOGLE}
      style={StyleSheet.absoluteFill}
      initialRegion={initialRegion}
      onMapReady={() => {
        setReady(true);
        onReady();
      }}
      onRegionChangeComplete={onMoveEnd}
    />
  );
};
