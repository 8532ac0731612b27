/*
 * Turns the stored map provider configuration into values that a map can use directly. The
 * selector hooks read mapProviderReadAtom, and the predicates decide whether a part of the
 * configuration applies to the provider that is set. Where it doesn't, or a value is missing, the
 * hooks fall back to a default or an empty value.
 */
import { mapValues } from 'es-toolkit/object/mapValues';

import { createSelectorHook, createValueHook } from '@/core/atoms';
import { EnvConfig } from '@/core/env-config';
import type { MapProviderConfig } from '@/core/records/onboarding';
import { asNumber, asFlag, type Reader } from '@/core/records/readers';
import { MapProvider, isTileProvider, mapProviderReadAtom } from '@/state/map-provider';

type Config = MapProviderConfig | null | undefined;

export const DEFAULT_ZOOM = 17;
/**
 * The path is appended directly, so API_URL has to end with a slash. The map fills in zoom level,
 * column and row for {z}, {x} and {y}.
 */
export const DEFAULT_TILE_LAYER = `${EnvConfig.API_URL}map/tile/{z}/{x}/{y}.png`;
export const DEFAULT_ATTRIBUTION = '&copy; <a href="https://www.openstreetmap.org/copyright">OpenStreetMap</a> contributors';

/** Options of the native map view. The configuration of a country can replace each of them. */
export const DEFAULT_GOOGLE_MAP_CONFIG = {
  mapType: 'standard',
  showsBuildings: true,
  showsIndoors: true,
  showsTraffic: false,
  showsCompass: false,
  zoomEnabled: true,
  zoomTapEnabled: true,
  zoomControlEnabled: false,
  showsMyLocationButton: false,
  showsUserLocation: false,
  toolbarEnabled: false,
  rotateEnabled: false,
  pitchEnabled: false,
  latitudeDelta: 0.002,
  longitudeDelta: 0.002,
};

const MAP_TYPES = ['standard', 'satellite', 'hybrid', 'terrain', 'none'];

/** Readers that return only values of the right type. The native map view crashes the app on a wrong type, even on 1 instead of true. */
const OPTION_READERS: Record<string, Reader<unknown>> = {
  // Converts 1 to true and 0 to false. If the value is no flag, undefined lets the default apply.
  boolean: (value) => (asFlag(value) === undefined ? undefined : Boolean(value)),
  // If a delta is 0, a map on iOS opens at the equator.
  number: (value) => asNumber(value) || undefined,
  string: (value) => MAP_TYPES.find((type) => type === value),
};

/**
 * Goes through the names of the defaults, so unknown options are dropped. The type of each default
 * selects the reader, and ?? instead of || keeps a configured false.
 */
const withDefaults = (options: Record<string, unknown> = {}) =>
  mapValues(
    DEFAULT_GOOGLE_MAP_CONFIG,
    (defaultValue, name) => OPTION_READERS[typeof defaultValue]?.(options[name]) ?? defaultValue,
  ) as typeof DEFAULT_GOOGLE_MAP_CONFIG;

/** The centre of a map, in degrees. */
export interface MapCenter {
  lat: number;
  lng: number;
}

export const isTileMapProvider = (config: Config): boolean => isTileProvider(config?.provider) && Boolean(config?.tile_config);
export const isGoogleMapsProvider = (config: Config): boolean => config?.provider === MapProvider.GOOGLE;
/**
 * Both the key and the style are required; if one is missing, useOlaMapConfig returns null.
 */
export const isOlaMapProvider = (config: Config): boolean =>
  config?.provider === MapProvider.OLA && Boolean(config.ola_map_config?.api_key && config.ola_map_config.style_url);
/**
 * Looks only at the provider, so a configured zoom applies even if tile_config or the Ola settings
 * are missing.
 */
export const isProviderWithZoom = (config: Config): boolean => isTileProvider(config?.provider) || config?.provider === MapProvider.OLA;

export const useMapProviderConfig = createValueHook(mapProviderReadAtom);
export const useGoogleMapConfig = createSelectorHook(mapProviderReadAtom, (config) =>
  isGoogleMapsProvider(config) ? withDefaults(config?.google_map_config) : DEFAULT_GOOGLE_MAP_CONFIG,
);
export const useMapTileUrl = createSelectorHook(mapProviderReadAtom, (config) =>
  isTileMapProvider(config) ? config?.tile_config?.tile_api_url || '' : '',
);
export const useMapTileAttribution = createSelectorHook(mapProviderReadAtom, (config) =>
  isTileMapProvider(config) ? config?.tile_config?.attribution : '',
);
/**
 * A zoom of 0 counts as not configured and gives 17.
 */
export const useMapZoomLevel = createSelectorHook(
  mapProviderReadAtom,
  (config) => (isProviderWithZoom(config) && config?.zoom) || DEFAULT_ZOOM,
);
export const useOlaMapConfig = createSelectorHook(mapProviderReadAtom, (config) =>
  isOlaMapProvider(config) ? (config?.ola_map_config ?? null) : null,
);
