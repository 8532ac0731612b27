import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { KlvdCategoryModel, type KlvdCategory } from '@/core/app-data-model';
import { Queries } from '@/core/constants';
import type { CatalogServiceConfig, Category } from '@/core/records/app-init';
import type { CustomerInfo } from '@/core/records/customer';
import type { Id } from '@/core/records/server-values';
import type { ExpressStoreConfig } from '@/core/records/slot';
import { to } from '@/core/result';
import { getCatalogServiceURL, updateServiceName } from '@/features/catalogue/catalogue-config';
import { activeOrdersWriteAtom, type ActiveOrder } from '@/state/active-orders';
import { klvdCategoriesWriteAtom } from '@/state/categories';
import { customerInfoReadAtom, customerInfoWriteAtom, whileSignedIn } from '@/state/customer';
import { queryClient } from '@/state/query-client';
import { store } from '@/state/store';
import { getActiveSubscriptions, getActiveSubscriptionsQueryKey } from '@/state/subscription';

/**
 * Small reads that follow the init call; other flows run them again after their own actions.
 * Screens use the hooks, code outside of screens gives the options to `runMutation`.
 */

const activeOrdersApi = () =>
  Api.get<{ active_orders?: ActiveOrder[] }>({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/activeorders',
    params: { np_app_code: true },
  });

export const activeOrdersSync = mutationOptions({
  mutationFn: activeOrdersApi,
  onSuccess: (answer) => store.set(activeOrdersWriteAtom, answer.active_orders ?? []),
});
export const useActiveOrdersMutation = () => useMutation(activeOrdersSync);

const getCustomerInfoApi = () =>
  Api.get<CustomerInfo>({ baseURL: apiEndpoints.getCustomerUrl(), endpoint: '/info' });

export const customerInfoSync = mutationOptions({
  async mutationFn() {
    // An answer that comes after a logout must not sign the customer in again.
    const answer = await whileSignedIn(getCustomerInfoApi());
    if (answer) {
      const present = store.get(customerInfoReadAtom);
      store.set(customerInfoWriteAtom, {
        ...present,
        ...answer,
        subscription_messages: answer.subscription_messages || present?.subscription_messages,
      });
    }
    return answer;
  },
});
export const useCustomerInfoMutation = () => useMutation(customerInfoSync);

export const deviceIdsSync = mutationOptions({
  mutationFn: (ids: { advertisementId: string; appId: string; deviceId: string }) =>
    Api.post({
      baseURL: apiEndpoints.getUtilsUrl(),
      endpoint: '/setdevice',
      postData: { advertisement_id: ids.advertisementId, appid: ids.appId, deviceid: ids.deviceId },
    }),
});
export const useStoreDeviceIdsMutation = () => useMutation(deviceIdsSync);

export interface KlvdCategoriesRequest {
  store_id?: Id;
  miniFactoryInfo?: ExpressStoreConfig;
  isMiniFactoryAsFactory?: boolean;
  catalogConfig?: CatalogServiceConfig;
}

export async function getKlvdCategories(request: KlvdCategoriesRequest): Promise<Category[]> {
  const storeId = request.isMiniFactoryAsFactory ? (request.miniFactoryInfo?.store_id ?? -1) : request.store_id;
  const answer = await Api.get<{ data?: KlvdCategory[] }>({
    baseURL: updateServiceName({
      url: `${getCatalogServiceURL(request.catalogConfig)}/klvd/v2/categories`,
      serviceName: 'catalog',
    }),
    endpoint: '',
    params: { store_id: String(storeId) },
  });
  return (answer.data ?? []).map(KlvdCategoryModel);
}

export const klvdCategoriesSync = mutationOptions({
  mutationFn: getKlvdCategories,
  onSuccess: (categories) => store.set(klvdCategoriesWriteAtom, categories),
});
export const useKLVDailyCategoriesMutation = () => useMutation(klvdCategoriesSync);

export const activeSubscriptionsSync = mutationOptions({
  async mutationFn() {
    const answer = await whileSignedIn(getActiveSubscriptions({}));
    if (answer) queryClient.setQueryData(getActiveSubscriptionsQueryKey({}), answer);
    return answer;
  },
});
export const useActiveSubscriptionsMutation = () => useMutation(activeSubscriptionsSync);

export const getCreditInfoQueryKey = (customerId: Id) => [Queries.CREDIT_INFO, String(customerId)] as const;

/** Asks for the store credit again, whether a screen shows it or not. */
export async function refetchCreditQueries(customerId: Id | undefined): Promise<void> {
  if (!customerId) return;
  await to(
    queryClient.invalidateQueries({
      queryKey: getCreditInfoQueryKey(customerId),
      exact: true,
      refetchType: 'all',
    }),
  );
}
