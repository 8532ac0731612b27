import { useIsFocused } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import type { ProductModel as Product } from '@/core/records/product';
import { asListOf, asRecord, asText } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { useIsPriceInclusiveOfTax } from '@/state/app-init';
import { isItemInCart } from '@/state/cart';
import { useMainStoreId } from '@/state/delivery-time';
import { useActiveExpressStoreIds, useAppExpressConfig, useInAppExpressActive, useIsExpressMode } from '@/state/stores';

import { useLocationInfoForCatalogAPI, type CatalogParams } from './catalogue-params';
import { ProductModel, asRawProduct } from './product-model';

const MAX_PRODUCTS = 8;
const STALE_TIME_MS = 60_000;
const NONE: Product[] = [];

/** The products for which recommendations are fetched. */
type RecommendationSource = { urlKeys?: readonly string[]; productIds?: readonly Id[] } | null;

export async function recommendedProductsApi(params: CatalogParams): Promise<Product[] | null> {
  const { data } = await Api.get({
    baseURL: apiEndpoints.getCatalogUrl(),
    endpoint: '/recommendations',
    params,
    // The server sends a text instead of a list if there are no recommendations.
    read: asRecord({ data: (value) => asText(value) ?? asListOf(asRawProduct)(value) }),
  });
  return typeof data === 'string' ? null : (data ?? []).map((record) => ProductModel(record));
}

export const getRecommendedProductsQueryKey = ({ store_id, url_keys, is_klvd, prods }: CatalogParams) =>
  [Queries.RECOMMENDED_PRODUCTS, store_id, url_keys, is_klvd, prods] as const;

function useStoreIds(): string {
  const ids = [useMainStoreId({ ignoreMainStore: true }), ...useActiveExpressStoreIds()];
  const config = useAppExpressConfig();
  const isInAppExpress = useInAppExpressActive();
  const isExpressMode = useIsExpressMode();
  const selected = isInAppExpress && config ? [(isExpressMode ? config.express_store_ids : config.scheduled_store_id) ?? []].flat() : ids;
  return selected.join(',');
}

export function useRecommendedProductsQuery(source: RecommendationSource) {
  const [keys, ids] = [source?.urlKeys?.join(',') ?? '', source?.productIds?.join(',') ?? ''];
  const params: CatalogParams = {
    store_id: useStoreIds(),
    ...useLocationInfoForCatalogAPI(),
    ...(keys && { url_keys: keys }),
    ...(ids && { prods: ids }),
    ...(keys.includes('klvd') && { is_klvd: 1 }),
    ...(useIsPriceInclusiveOfTax() && { incl_tax: 1 }),
  };
  return useQuery({
    queryKey: getRecommendedProductsQueryKey(params),
    queryFn: () => recommendedProductsApi(params),
    staleTime: STALE_TIME_MS,
  });
}

/**
 * Returns recommended products, without those that are already in the cart. A parent stays in the list even if one of its
 * variants is in the cart. A product that is added to the cart stays until the customer returns to the screen or new
 * recommendations load.
 */
export function useRecommendedProducts(source: RecommendationSource): Product[] {
  const { data } = useRecommendedProductsQuery(source);
  const isFocused = useIsFocused();
  const [displayed, setDisplayed] = useState({ data, isFocused: false, products: NONE });
  // A change of the cart alone must not update the list: a card could disappear while the customer taps it.
  if (displayed.isFocused !== isFocused || (isFocused && displayed.data !== data)) {
    const products = (data ?? NONE).filter((product) => !isItemInCart(String(product.entity_id))).slice(0, MAX_PRODUCTS);
    setDisplayed({ data, isFocused, products: isFocused ? products : displayed.products });
  }
  return displayed.products;
}
