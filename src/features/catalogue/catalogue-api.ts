import { Api } from '@/core/api';
import { AppStrings } from '@/core/app-strings';
import { transformArrayToObject } from '@/core/lists';
import { ProductType, type ProductModel as Product } from '@/core/records/product';
import { asListOf, type Reader } from '@/core/records/readers';
import { isRecord, type Id } from '@/core/records/server-values';
import { getSignedInCustomer } from '@/state/customer';

import type { CatalogParams, CatalogQueryIds } from './catalogue-params';
import { ProductModel, asRawProduct, type RawProduct } from './product-model';

export interface CatalogResponse {
  products: Product[];
  /** Number of products in the response, including those that `products` leaves out. Only for paging. */
  received: number;
}

/** Returns the offset of the next page. A page with fewer products than requested is the last one. */
export const getNextFrom =
  (size: number) =>
  (last: CatalogResponse, pages: CatalogResponse[]): number | undefined =>
    last.received < size ? undefined : pages.reduce((sum, page) => sum + page.received, 0);

/** Reads the valid products, and how many products the server sent. */
export const asProducts: Reader<{ products: RawProduct[]; received: number }> = (value) => {
  const data = isRecord(value) ? value.data : undefined;
  const products = asListOf(asRawProduct)(data);
  return products && { products, received: Object.values(data ?? {}).length };
};

/** Removes membership plans, which are products for the server but don't belong in product lists. */
export function filterVirtualProducts<T extends { type_id?: unknown }>(products: readonly T[]): T[] {
  return products.filter((product) => product.type_id !== ProductType.VIRTUAL);
}

/** Returns the requested products or their replacements, in the order of `ids`. Omits all others. */
function sortProductsByReferenceList(products: readonly RawProduct[], ids: readonly string[]): RawProduct[] {
  const byId = transformArrayToObject({
    array: products,
    key: 'entity_id',
    preferredKey: 'original_entity_id',
  });
  return ids.flatMap((id) => (Object.hasOwn(byId, id) ? [byId[id] as RawProduct] : []));
}

/**
 * Splits the requested products into those of the main catalogue and those of the KLV Daily store. Also returns the list
 * positions of the KLV Daily products.
 */
export function _groupProducts({ productIds, urlKeys }: CatalogQueryIds): {
  klvItems: Id[];
  klvDailyItems: Id[];
  klvdIndices: number[];
} {
  const ids = [...(productIds ?? urlKeys ?? [])];
  const isDaily = (id: Id) => String(id).includes('klvd');
  return {
    klvItems: ids.filter((id) => !isDaily(id)),
    klvDailyItems: ids.filter(isDaily),
    klvdIndices: ids.flatMap((id, index) => (isDaily(id) ? [index] : [])),
  };
}

export async function catalogApi({
  baseURL,
  apiParams,
  shouldShowVirtualProducts,
  ignoreGlobalErrorHandling,
}: {
  baseURL: string;
  apiParams: CatalogParams;
  shouldShowVirtualProducts?: boolean;
  ignoreGlobalErrorHandling?: boolean;
}): Promise<CatalogResponse> {
  if (!baseURL || !apiParams.store_id) throw new Error(AppStrings.errors.SOMETHING_WENT_WRONG);

  const utok = getSignedInCustomer()?.utoken;
  const { products, received } = await Api.get({
    baseURL,
    endpoint: '',
    params: { ...apiParams, ...(utok && { utok }), dedup: true },
    read: asProducts,
    ...(!ignoreGlobalErrorHandling && { errorConfig: { title: 'Products', actionText: AppStrings.ordered.OK } }),
  });

  const requestedIds = String(apiParams.prods ?? '');
  const sorted = requestedIds ? sortProductsByReferenceList(products, requestedIds.split(',')) : products;
  const shown = shouldShowVirtualProducts ? sorted : filterVirtualProducts(sorted);
  return { products: shown.map(ProductModel), received };
}
