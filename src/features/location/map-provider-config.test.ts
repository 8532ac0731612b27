/*
 * Stores a google configuration and reads it back through useGoogleMapConfig. Usable values are
 * converted, such as 1 to true and '0.01' to 0.01. The unknown map type, the object and the zero
 * delta leave the defaults in place, and minZoomLevel is dropped because the defaults have no such
 * option.
 */
import { renderHook } from '@testing-library/react';

import { store } from '@/core/atoms';
import { mapProviderWriteAtom } from '@/state/map-provider';

import { DEFAULT_GOOGLE_MAP_CONFIG, useGoogleMapConfig } from './map-provider-config';

test('the configuration of a country can replace options of the native map, but invalid values are ignored', () => {
  const configured = {
    mapType: 'normal',
    showsTraffic: 1,
    rotateEnabled: true,
    zoomEnabled: 0,
    showsCompass: {},
    latitudeDelta: '0.01',
    longitudeDelta: 0,
    minZoomLevel: '3',
  };
  store.set(mapProviderWriteAtom, { provider: 'google', google_map_config: configured });
  const { result } = renderHook(useGoogleMapConfig);
  const validOptions = { showsTraffic: true, rotateEnabled: true, zoomEnabled: false, latitudeDelta: 0.01 };
  expect(result.current).toEqual({ ...DEFAULT_GOOGLE_MAP_CONFIG, ...validOptions });
});
