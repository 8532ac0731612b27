import type { PriceRange } from '@/core/records/app-init';
import type { Id } from '@/core/records/server-values';
import { useCanSupportAllLocalities, useIsPriceInclusiveOfTax } from '@/state/app-init';
import { useMainStoreId } from '@/state/delivery-time';
import { useIsGCC, useLocality, usePincode, useSubcity } from '@/state/location-info';
import { useIsMiniFactoryAsFactory } from '@/state/store-slots';
import { useActiveExpressStoreIds, useAppExpressConfig, useInAppExpressActive, useIsExpressMode, useMiniFactoryId } from '@/state/stores';

/** The products that a list requests. */
export interface CatalogQueryIds {
  categoryIds?: readonly Id[] | null;
  productIds?: readonly Id[] | null;
  urlKeys?: readonly string[] | null;
}

export interface CatalogQueryConfig {
  /** `useCatalogQuery` runs unless this is false, `useCatalogInfiniteQuery` only if this is true. */
  isQueryEnabled?: boolean;
  /** Number of milliseconds for which the products stay fresh. */
  cacheTime?: number;
  /** Products that are fetched separately and shown first. */
  pinnedProductsIds?: readonly Id[] | null;
  priceRange?: PriceRange | null;
  isExpressOnlyQuery?: boolean;
  expressStoreId?: Id;
  excludeExpress?: boolean;
  ignoreExpressMode?: boolean;
  isKlvDailyQuery?: boolean;
  shouldShowVirtualProducts?: boolean;
  shouldShowHiddenProducts?: boolean;
  showOutOfStockItems?: boolean | number;
  shouldShowDescription?: boolean;
  shouldCacheProducts?: boolean;
  /** True if the caller handles errors itself. In that case, only connection errors open the error popup. */
  ignoreGlobalErrorHandling?: boolean;
  size?: number;
  from?: number;
}

export type CatalogParams = Record<string, string | number | boolean>;

const joined = (ids: readonly Id[] | string | null | undefined): string =>
  Array.isArray(ids) ? ids.join(',') : ((ids as string | undefined) ?? '');

export function _generateApiParamsFromOptions({ categoryIds, productIds, urlKeys }: CatalogQueryIds): CatalogParams {
  return {
    ...(Array.isArray(categoryIds) && { cat_id: joined(categoryIds) }),
    ...(Array.isArray(productIds) && { prods: joined(productIds) }),
    ...(Array.isArray(urlKeys) && { url_keys: joined(urlKeys) }),
  };
}

export function _createPriceRange({ gt, lt }: PriceRange = {}): [PriceRange['gt'], PriceRange['lt']] | undefined {
  return gt || lt ? [gt || 0, lt || 'inf'] : undefined;
}

/** Returns the request parameters for the delivery location. Encodes them once more than usual, because the service decodes them twice. */
export function useLocationInfoForCatalogAPI(): CatalogParams {
  const isGCC = useIsGCC();
  const pincode = usePincode();
  const locality = useLocality();
  const subcity = useSubcity();
  const servesAllLocalities = useCanSupportAllLocalities(pincode);
  return {
    ...(pincode && !isGCC && { pincode: encodeURIComponent(pincode) }),
    ...(locality && !servesAllLocalities && { locality: encodeURIComponent(locality) }),
    ...(subcity && isGCC && { subcity: encodeURIComponent(subcity) }),
  };
}

/** Returns the IDs of the stores whose products a list shows. */
function useStoreIds(config: CatalogQueryConfig): string {
  const mainStoreId = useMainStoreId();
  const activeIds = useActiveExpressStoreIds();
  const isInAppExpress = useInAppExpressActive();
  const isExpressMode = useIsExpressMode();
  const expressConfig = useAppExpressConfig();
  const isMiniFactoryAsFactory = useIsMiniFactoryAsFactory();
  const miniFactoryId = useMiniFactoryId();

  if (isMiniFactoryAsFactory) return String(miniFactoryId || '-1');

  const expressIds = config.expressStoreId ? [config.expressStoreId] : activeIds;
  if (config.isExpressOnlyQuery) return joined(expressIds);
  if (config.excludeExpress) return String(mainStoreId);
  if (isInAppExpress && expressConfig && !config.ignoreExpressMode)
    return joined(isExpressMode ? expressConfig.express_store_ids : expressConfig.scheduled_store_id);
  return joined([mainStoreId, ...expressIds].filter((id) => id !== ''));
}

export function useCatalogApiParams(ids: CatalogQueryIds, config: CatalogQueryConfig = {}): CatalogParams {
  const location = useLocationInfoForCatalogAPI();
  const storeIds = useStoreIds(config);
  const isTaxIncluded = useIsPriceInclusiveOfTax();
  const priceRange = _createPriceRange(config.priceRange ?? {});

  return {
    ..._generateApiParamsFromOptions(ids),
    ...location,
    store_id: storeIds,
    ...(priceRange && { price_range: priceRange.join(',') }),
    ...((priceRange || config.shouldShowHiddenProducts) && { vohp: 0 }),
    ...(isTaxIncluded && { incl_tax: 1 }),
    ...(config.showOutOfStockItems && { oos: 1 }),
    ...(config.size && { size: config.size }),
    ...(config.from && { from: config.from }),
    ...((config.shouldShowDescription || config.shouldCacheProducts) && { desc: 1 }),
  };
}
