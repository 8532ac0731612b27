import type { AppInitData } from '@/core/records/app-init';
import { to } from '@/core/result';
import { refetchCreditQueries } from '@/features/account/credit-info';
import { customerInfoSync } from '@/features/account/customer-info-sync';
import { cartSync } from '@/features/cart/cart-api';
import { favoritesSync } from '@/features/catalogue/favourites';
import { activeSubscriptionsSync } from '@/features/membership/active-subscriptions-sync';
import { refreshActiveOrders } from '@/features/orders/active-orders-sync';
import { savedAddressesSync } from '@/state/addresses';
import { getSignedInCustomer } from '@/state/customer';
import { queryClient, runQuietly } from '@/state/query-client';

import { INIT_QUERY_KEY } from './app-init';
import { writeAppInitAtoms } from './app-init-atoms';
import { applyRecordingFlag, hasDailyStoreCategories, syncDailyStoreCategories, syncDeviceIds } from './app-init-effects';

async function follow(answer: AppInitData): Promise<void> {
  const customer = getSignedInCustomer(answer.customer_info);
  void to(runQuietly(cartSync));
  if (hasDailyStoreCategories(answer)) void to(syncDailyStoreCategories(answer));
  if (customer) {
    refreshActiveOrders();
    void to(runQuietly(favoritesSync));
    void to(runQuietly(activeSubscriptionsSync));
    if (!answer.is_enable_dynamic_delivery) void to(runQuietly(savedAddressesSync));
    void to(runQuietly(customerInfoSync));
  }
  await syncDeviceIds(answer);
  applyRecordingFlag(answer);
  await refetchCreditQueries(customer?.id);
}

/** Puts a new configuration in the place of the present one. */
export function adoptConfiguration(answer: AppInitData): void {
  writeAppInitAtoms(answer);
  queryClient.setQueryData(INIT_QUERY_KEY, answer);
  void to(follow(answer));
}
