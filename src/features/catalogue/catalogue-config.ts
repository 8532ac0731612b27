import { createSelectorHook } from '@/core/atoms';
import { EnvConfig } from '@/core/env-config';
import type { CatalogServiceConfig } from '@/core/records/app-init';
import { appDataReadAtom } from '@/state/app-init';

const PAGE_SIZE = 30;
const CACHE_SECONDS = 60;
const SERVICE_PLACEHOLDER = '<service_name>';

type Service = 'catalog' | 'search';

/** Returns the base URL of the catalogue service. `updateServiceName` replaces the placeholder for the service name in it. */
export function getCatalogServiceURL(config: CatalogServiceConfig | null | undefined): string {
  const standard = config?.catalog_v2_url || `${EnvConfig.API_URL}api/${SERVICE_PLACEHOLDER}/v2`;
  const base = config?.disable_catalog_v2 ? config.url || standard : standard;
  return base.replace(/\/$/, '');
}

export function updateServiceName({ url, serviceName }: { url: string; serviceName: Service }): string {
  return url.replace(SERVICE_PLACEHOLDER, () => serviceName);
}

export const useCatalogConfig = createSelectorHook(appDataReadAtom, (data) => data?.catalog_service_config);
export const useCatalogBaseURL = createSelectorHook(appDataReadAtom, (data) => getCatalogServiceURL(data?.catalog_service_config));

const useServiceURL = (serviceName: Service, path: string): string => updateServiceName({ url: useCatalogBaseURL(), serviceName }) + path;

export const useCatalogApiURL = () => useServiceURL('catalog', '/products');
export const useKlvDailyCatalogURL = () => useServiceURL('catalog', '/klvd/products');
export const useHasProductsApiURL = () => useServiceURL('catalog', '/');
export const useSearchApiURL = () => useServiceURL('search', '/products');

/** The configured cache time for products, in seconds. */
export const useCatalogCacheTime = createSelectorHook(appDataReadAtom, (data) => data?.catalog_service_config?.cache_time || CACHE_SECONDS);

export const useCatalogPageSize = createSelectorHook(appDataReadAtom, (data) => {
  const config = data?.catalog_service_config;
  return (config?.disable_catalog_v2 ? config.page_size : config?.catalog_page_size_v2) || PAGE_SIZE;
});

export const useSearchPageSize = createSelectorHook(appDataReadAtom, (data) => {
  const config = data?.catalog_service_config;
  return config?.disable_catalog_v2 ? undefined : config?.search_page_size_v2 || PAGE_SIZE;
});

/** The route name of the search screen. The previous catalogue service has its own search screen. */
export const useSearchScreenVersion = createSelectorHook(appDataReadAtom, (data) =>
  data?.catalog_service_config?.disable_catalog_v2 ? 'SearchOld' : 'Search',
);
