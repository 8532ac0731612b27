import { StyleSheet } from 'react-native';
import MapView, { PROVIDER_GOOGLE } from 'react-native-maps';

import type { NativeMapView } from './types';

export const NativeMap: NativeMapView = ({ region, options, onReady, onMoveEnd }) => (
  <MapView
    {...options}
    provider={PROVIDER_GOOGLE}
    style={StyleSheet.absoluteFill}
    region={region}
    onMapReady={onReady}
    onRegionChangeComplete={onMoveEnd}
  />
);
