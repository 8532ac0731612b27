import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { KlvdCategoryModel, asKlvdCategory } from '@/core/app-data-model';
import { fetchLatestInto, store } from '@/core/atoms';
import type { CatalogServiceConfig, CategoryRecord } from '@/core/records/app-init';
import { asListOf, asRecord, orEmptyList } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import type { ExpressStoreConfig } from '@/core/records/slot';
import { klvdCategoriesReadAtom, klvdCategoriesWriteAtom } from '@/state/categories';

import { getCatalogServiceURL, updateServiceName } from './catalogue-config';

interface KlvdCategoriesRequest {
  store_id?: Id;
  miniFactoryInfo?: ExpressStoreConfig;
  isMiniFactoryAsFactory?: boolean;
  catalogConfig?: CatalogServiceConfig;
}

export async function getKlvdCategories(request: KlvdCategoriesRequest): Promise<CategoryRecord[]> {
  const storeId = request.isMiniFactoryAsFactory ? (request.miniFactoryInfo?.store_id ?? -1) : request.store_id;
  const { data } = await Api.get({
    baseURL: updateServiceName({
      url: `${getCatalogServiceURL(request.catalogConfig)}/klvd/v2/categories`,
      serviceName: 'catalog',
    }),
    endpoint: '',
    params: { store_id: String(storeId) },
    read: asRecord({ data: orEmptyList(asListOf(asKlvdCategory)) }, ['data']),
  });
  return data.map(KlvdCategoryModel);
}

/**
 * The parameters of the latest request. If `fetchLatestInto` repeats an older request, it also uses these parameters, because the
 * delivery location may have changed.
 */
let latestRequest: KlvdCategoriesRequest = {};

export const klvDailyCategoriesMutation = mutationOptions({
  mutationFn(request: KlvdCategoriesRequest) {
    latestRequest = request;
    return fetchLatestInto(
      klvdCategoriesReadAtom,
      () => getKlvdCategories(latestRequest),
      (categories) => store.set(klvdCategoriesWriteAtom, categories),
    );
  },
});
export const useKLVDailyCategoriesMutation = () => useMutation(klvDailyCategoriesMutation);
