import { Analytics } from '@/analytics/analytics';
import { Api } from '@/core/api';
import { readWriteAtoms, store } from '@/core/atoms';
import { logSentry } from '@/core/crash-log';
import type { MapProviderConfig } from '@/core/records/onboarding';
import { to } from '@/core/result';

export const MapProvider = { OSM: 'osm', TWO_GIS: '2gis', GOOGLE: 'google', OLA: 'ola' } as const;

/** Checks whether the maps of a provider load their tiles from a tile server. */
export const isTileProvider = (provider: string | undefined): boolean => provider === MapProvider.OSM || provider === MapProvider.TWO_GIS;

/** The map configuration for the current country. */
export const [__mapProviderAtom, mapProviderReadAtom, mapProviderWriteAtom] = readWriteAtoms<MapProviderConfig | null>(null);

const PROBE_TIMEOUT_MS = 2000;

/** Checks whether a tile server returns a tile. Retries once. */
export async function checkTileServerHealth(template: string): Promise<boolean> {
  const request = { baseURL: template.replace(/\{[xyz]\}/g, '1'), timeout: PROBE_TIMEOUT_MS };
  const [firstError] = await to(Api.getExternal(request));
  if (!firstError) return true;
  const [secondError] = await to(Api.getExternal(request));
  return !secondError;
}

export function logTileServerFailure(primaryProvider: string, fallbackProvider: string, primaryUrl: string): void {
  const failure = { primaryProvider, fallbackProvider, primaryUrl };
  logSentry({
    message: `${primaryProvider} tile server health check failed, switching to fallback provider ${fallbackProvider}`,
    level: 'info',
    extra: failure,
  });
  Analytics.onboarding.map.trackTileServerFailure(failure);
}

/** Switches to the fallback map provider if the tile server of the configured provider fails. */
export async function performTileServerHealthCheck(config: MapProviderConfig): Promise<void> {
  const { provider = '', tile_config: tiles, fallback } = config;
  const next = fallback?.provider;
  if (!isTileProvider(provider) || !next || next === provider || !tiles?.tile_api_url) return;
  if (await checkTileServerHealth(tiles.tile_api_url)) return;

  logTileServerFailure(provider, next, tiles.tile_api_url);
  // The customer may have changed the country in the meantime. The map configuration of the new country must stay.
  if (store.get(mapProviderReadAtom) !== config) return;
  const fallbackTiles = isTileProvider(next) ? fallback.tile_config : undefined;
  store.set(mapProviderWriteAtom, { ...config, provider: next, tile_config: fallbackTiles ?? tiles });
}
