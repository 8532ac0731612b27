import type { AppInitData } from '@/core/records/app-init';
import { to } from '@/core/result';
import { refetchCreditQueries } from '@/features/account/credit-info';
import { customerInfoMutation } from '@/features/account/customer-info-mutation';
import { getCartMutation } from '@/features/cart/cart-api';
import { favoritesSyncMutation } from '@/features/catalogue/favourites';
import { activeSubscriptionsMutation } from '@/features/membership/active-subscriptions-mutation';
import { refreshActiveOrders } from '@/features/orders/active-orders-mutation';
import { getAddressesMutation } from '@/state/addresses';
import { getSignedInCustomer } from '@/state/customer';
import { queryClient, runQuietly } from '@/state/query-client';

import { INIT_QUERY_KEY } from './app-init';
import { writeAppInitAtoms } from './app-init-atoms';
import { applyRecordingFlag, hasDailyStoreCategories, syncDailyStoreCategories, syncDeviceIds } from './app-init-effects';

async function refetchDependentData(response: AppInitData): Promise<void> {
  const customer = getSignedInCustomer(response.customer_info);
  void to(runQuietly(getCartMutation));
  if (hasDailyStoreCategories(response)) void to(syncDailyStoreCategories(response));
  if (customer) {
    refreshActiveOrders();
    void to(runQuietly(favoritesSyncMutation));
    void to(runQuietly(activeSubscriptionsMutation));
    if (!response.is_enable_dynamic_delivery) void to(runQuietly(getAddressesMutation));
    void to(runQuietly(customerInfoMutation));
  }
  await syncDeviceIds(response);
  applyRecordingFlag(response);
  await refetchCreditQueries(customer?.id);
}

/** Replaces the configuration with a new one, and refetches the data that depends on it. */
export function applyConfiguration(response: AppInitData): void {
  writeAppInitAtoms(response);
  queryClient.setQueryData(INIT_QUERY_KEY, response);
  void to(refetchDependentData(response));
}
