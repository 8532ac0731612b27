import { Api } from '@/core/api';
import { AppStrings } from '@/core/app-strings';
import { transformArrayToObject } from '@/core/lists';
import { ProductType, type ProductModel as Product } from '@/core/records/product';
import { asListOf, type Reader } from '@/core/records/readers';
import { isRecord, type Id } from '@/core/records/server-values';
import { getSignedInCustomer } from '@/state/customer';

import type { CatalogParams, CatalogQueryIds } from './catalogue-params';
import { ProductModel, asRawProduct, type RawProduct } from './product-model';

export interface CatalogAnswer {
  products: Product[];
  /** What the server sent, before any product was left out: paging goes by it. */
  received: number;
}

/** Where the page after these begins; a page with less than was asked for is the last. */
export const getNextFrom =
  (size: number) =>
  (last: CatalogAnswer, pages: CatalogAnswer[]): number | undefined =>
    last.received < size ? undefined : pages.reduce((sum, page) => sum + page.received, 0);

/** The products that can be read, and how many the server sent. */
export const asProducts: Reader<{ products: RawProduct[]; received: number }> = (value) => {
  const data = isRecord(value) ? value.data : undefined;
  const products = asListOf(asRawProduct)(data);
  return products && { products, received: Object.values(data ?? {}).length };
};

/** Membership plans are sold as products but belong on no shelf. */
export function filterVirtualProducts<T extends { type_id?: unknown }>(products: readonly T[]): T[] {
  return products.filter((product) => product.type_id !== ProductType.VIRTUAL);
}

/** Puts the answer into the order that was asked for. */
function sortProductsByReferenceList(products: readonly RawProduct[], ids: readonly string[]): RawProduct[] {
  const byId = transformArrayToObject({
    array: products,
    key: 'entity_id',
    preferredKey: 'original_entity_id',
  });
  return ids.flatMap((id) => (Object.hasOwn(byId, id) ? [byId[id] as RawProduct] : []));
}

/** Splits the wanted products between the catalogue and the daily-essentials store, whose places in the list are kept. */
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
    klvdIndices: ids.flatMap((id, place) => (isDaily(id) ? [place] : [])),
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
}): Promise<CatalogAnswer> {
  if (!baseURL || !apiParams.store_id) throw new Error(AppStrings.errors.SOMETHING_WENT_WRONG);

  const utok = getSignedInCustomer()?.utoken;
  const { products, received } = await Api.get({
    baseURL,
    endpoint: '',
    params: { ...apiParams, ...(utok && { utok }), dedup: true },
    read: asProducts,
    ...(!ignoreGlobalErrorHandling && { errorConfig: { title: 'Products', actionText: AppStrings.ordered.OK } }),
  });

  const asked = String(apiParams.prods ?? '');
  const sorted = asked ? sortProductsByReferenceList(products, asked.split(',')) : products;
  const shown = shouldShowVirtualProducts ? sorted : filterVirtualProducts(sorted);
  return { products: shown.map(ProductModel), received };
}
