import { mapValues } from 'es-toolkit/object/mapValues';

import { Api } from '@/core/api';
import { sortArrayOfPrimitives } from '@/core/lists';
import type { CategoryMap, CategoryRecord } from '@/core/records/app-init';
import { asMapOf, asRecord } from '@/core/records/readers';
import { isRecord } from '@/core/records/server-values';

import { _createPriceRange } from './catalogue-params';

interface CategoryProductsRequest {
  cat_id: CategoryRecord['categories'];
  price_range?: string;
  vohp?: '0';
}
type CategoryProductsRequests = Record<string, CategoryProductsRequest>;
type CategoryResponse = { data?: Record<string, unknown> };

const hasCategoryIds = (category: CategoryRecord): boolean => Boolean(category.categories?.length);

/** Returns the payload of the request that checks which categories have products. */
export function generatePayloadForIsEmptyCategory(map: CategoryMap | null | undefined): CategoryProductsRequests {
  const requested = Object.values(map ?? {}).filter((category) => category.active && hasCategoryIds(category));
  return Object.fromEntries(
    requested.map(({ id, categories, price }) => {
      const range = _createPriceRange(price);
      return [String(id), { cat_id: categories, ...(range && { price_range: range.join(','), vohp: '0' }) }];
    }),
  );
}

export function sortObject(record: Record<string, unknown>): Record<string, unknown> {
  const keys = Object.keys(record).sort();
  return Object.fromEntries(
    keys.map((key) => {
      const value = record[key];
      if (Array.isArray(value)) return [key, sortArrayOfPrimitives(value)];
      return [key, isRecord(value) ? sortObject(value) : value];
    }),
  );
}

/** Returns JSON with sorted keys and lists, so that a repeated request has the same URL and can be served from an HTTP cache. */
export const stableJsonStringifyObject = (record: Record<string, unknown>): string => JSON.stringify(sortObject(record));

export function checkIsEmptyCategories(request: {
  baseURL: string;
  storeId: string;
  payload: CategoryProductsRequests;
}): Promise<CategoryResponse> {
  return Api.get({
    baseURL: request.baseURL,
    endpoint: 'hasProducts',
    // Encode the payload once more than usual, because the catalogue service decodes it twice.
    params: { store_id: request.storeId, payload: encodeURIComponent(stableJsonStringifyObject(request.payload)) },
    headers: { 'content-type': 'application/json' },
    read: asRecord<CategoryResponse>({ data: asMapOf(Boolean) }),
  });
}

/**
 * Returns the category map with updated `active` flags, which are off for categories without products. Categories without
 * catalogue IDs keep their flag, because the request doesn't include them. An empty response changes nothing.
 */
export function markNonEmptyCategories(map: CategoryMap | null | undefined, { data }: CategoryResponse): CategoryMap | null {
  if (!map || !data || Object.keys(data).length === 0) return map ?? null;
  return mapValues(map, (category) => {
    if (!hasCategoryIds(category)) return category;
    const hasProducts = Boolean(data[String(category.id)]);
    return { ...category, active: hasProducts ? 1 : 0, hasNoProductsInCategory: !hasProducts };
  });
}
