import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import MapView, { PROVIDER_GOOGLE } from 'react-native-maps';

import type { NativeMapView } from './types';

/** The map takes a region only when its numbers change, so that it would not come back from a drag. */
export const NativeMap: NativeMapView = ({ region, options, onReady, onMoveEnd }) => {
  const map = useRef<MapView>(null);
  const [opening] = useState(region);
  useEffect(() => {
    if (region !== opening) map.current?.animateToRegion(region, 0);
  }, [region, opening]);
  return (
    <MapView
      ref={map}
      {...options}
      provider={PROVIDER_GOOGLE}
      style={StyleSheet.absoluteFill}
      initialRegion={opening}
      onMapReady={onReady}
      onRegionChangeComplete={onMoveEnd}
    />
  );
};
