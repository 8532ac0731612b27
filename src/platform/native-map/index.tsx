import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import MapView, { PROVIDER_GOOGLE } from 'react-native-maps';

import type { NativeMapView } from './types';

/** The map takes a region only when its numbers change, so that it would not come back from a drag. */
export const NativeMap: NativeMapView = ({ region, options, onReady, onMoveEnd }) => {
  const map = useRef<MapView>(null);
  const [opening] = useState(region);
  // Until then the map forgets what it is told.
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    if (isReady && region !== opening) map.current?.animateToRegion(region, 0);
  }, [isReady, region, opening]);
  return (
    <MapView
      ref={map}
      {...options}
      provider={PROVIDER_GOOGLE}
      style={StyleSheet.absoluteFill}
      initialRegion={opening}
      onMapReady={() => {
        setReady(true);
        onReady();
      }}
      onRegionChangeComplete={onMoveEnd}
    />
  );
};
