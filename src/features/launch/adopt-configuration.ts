import type { AppInitData } from '@/core/records/app-init';
import { refetchCreditQueries } from '@/features/account/credit-info';
import { activeSubscriptionsSync } from '@/features/membership/active-subscriptions-sync';
import { getSignedInCustomer } from '@/state/customer';
import { queryClient, runQuietly } from '@/state/query-client';

import { INIT_QUERY_KEY } from './app-init';
import { writeCells } from './app-init-cells';
import {
  applyRecordingFlag,
  hasDailyStoreCategories,
  start,
  startAddressSync,
  startCartSync,
  startCustomerSyncs,
  syncDailyStoreCategories,
  syncDeviceIds,
} from './app-init-effects';

async function follow(answer: AppInitData): Promise<void> {
  const customer = getSignedInCustomer(answer.customer_info);
  startCartSync();
  if (hasDailyStoreCategories(answer)) start(syncDailyStoreCategories(answer));
  if (customer) {
    startCustomerSyncs(() => {
      start(runQuietly(activeSubscriptionsSync, undefined));
      if (!answer.is_enable_dynamic_delivery) startAddressSync();
    });
  }
  await syncDeviceIds(answer);
  applyRecordingFlag(answer);
  await refetchCreditQueries(customer?.id);
}

/** Puts a new configuration in the place of the present one. */
export function adoptConfiguration(answer: AppInitData): void {
  writeCells(answer);
  queryClient.setQueryData(INIT_QUERY_KEY, answer);
  start(follow(answer));
}
