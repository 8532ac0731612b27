import { Api } from '@/core/api';
import { AppStrings } from '@/core/app-strings';
import { transformArrayToObject } from '@/core/lists';
import { ProductType } from '@/core/product-service';
import type { ProductModel as Product } from '@/core/records/product';
import { asListOf, asRecord, type Reader } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';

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

/** A product that can't be read leaves a gap: pages are counted as the shop counts them. */
const asProductsWithGaps: Reader<(RawProduct | null)[]> = (value) => {
  const products = asListOf((one) => asRawProduct(one) ?? null)(value);
  return products?.length && products.every((product) => product === null) ? undefined : products;
};
export const asProducts = asRecord({ data: asProductsWithGaps }, ['data']);
export const withoutGaps = (products: readonly (RawProduct | null)[]): RawProduct[] => products.filter((product) => product !== null);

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

/** Splits the wanted products between the catalogue and the daily-essentials store. */
export function _groupProducts({ productIds, urlKeys }: CatalogQueryIds): {
  klvItems: Id[];
  klvDailyItems: Id[];
} {
  const ids = [...(productIds ?? urlKeys ?? [])];
  const isDaily = (id: Id) => String(id).includes('klvd');
  return {
    klvItems: ids.filter((id) => !isDaily(id)),
    klvDailyItems: ids.filter(isDaily),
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

  const { data: received } = await Api.get({
    baseURL,
    endpoint: '',
    params: { ...apiParams, dedup: true },
    read: asProducts,
    ...(!ignoreGlobalErrorHandling && { errorConfig: { title: 'Products', actionText: AppStrings.ordered.OK } }),
  });

  const asked = String(apiParams.prods ?? '');
  const known = withoutGaps(received);
  const sorted = asked ? sortProductsByReferenceList(known, asked.split(',')) : known;
  const shown = shouldShowVirtualProducts ? sorted : filterVirtualProducts(sorted);
  return { products: shown.map(ProductModel), received: received.length };
}
