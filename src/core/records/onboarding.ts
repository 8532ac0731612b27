import { asCountry, type Country } from './location';
import { asAnything, asListOf, asMapOf, asNumber, asRecord, asFlag, asText } from './readers';
import type { Flag } from './server-values';

interface TileConfig {
  /** `{x}`, `{y}` and `{z}` are replaced with column, row and zoom level. */
  tile_api_url?: string;
  attribution?: string;
}

/** The map configuration of a country. */
export interface MapProviderConfig {
  provider?: string;
  tile_config?: TileConfig;
  fallback?: { provider?: string; tile_config?: TileConfig };
  zoom?: number;
  google_map_config?: Record<string, unknown>;
  ola_map_config?: { api_key?: string; style_url?: string };
}

const asTiles = asRecord<TileConfig>({ tile_api_url: asText, attribution: asText });
const asMapProvider = asRecord<MapProviderConfig>({
  provider: asText,
  tile_config: asTiles,
  fallback: asRecord({ provider: asText, tile_config: asTiles }),
  zoom: asNumber,
  google_map_config: asMapOf(asAnything),
  ola_map_config: asRecord({ api_key: asText, style_url: asText }),
});

/** The server's configuration for a country. At launch, the first screen waits for it. */
export interface OnboardingConfigResponse {
  /** On if customers can select their location on a map. An A/B test decides which customers. */
  is_geo_location_enabled?: Flag;
  country?: string;
  countries?: Country[];
  phone_country_code?: string;
  can_switch_country?: Flag;
  /** The guest token for Tarvik, the service for locations and riders. */
  token?: string;
  statusbar_color?: string;
  landing_image?: string;
  map_provider_config?: MapProviderConfig;
}
export const asOnboardingConfig = asRecord<OnboardingConfigResponse>({
  is_geo_location_enabled: asFlag,
  country: asText,
  countries: asListOf(asCountry),
  phone_country_code: asText,
  can_switch_country: asFlag,
  token: asText,
  statusbar_color: asText,
  landing_image: asText,
  map_provider_config: asMapProvider,
});

export interface OnboardingConfig {
  isGeolocationBasedOnboardingEnabled?: Flag;
  country?: string;
  countries?: Country[];
  phoneCountryCode?: string;
  canSwitchCountry?: Flag;
  authToken?: string;
  statusBarColor: string;
  landingImage?: string;
  mapProviderConfig?: MapProviderConfig;
}
