import { to } from '@/core/result';
import { refetchCreditQueries } from '@/features/account/credit-info';
import { customerInfoSync } from '@/features/account/customer-info-sync';
import { refreshMembership } from '@/features/membership/membership-offer-sync';
import { getCustomerId } from '@/state/customer';
import { runQuietly } from '@/state/query-client';

import { refreshActiveOrders } from './active-orders-sync';

/** A cancelled order gives back money, credit and coins, and ends the membership that came with it. Settles with credit and membership. */
export async function readRefund(): Promise<void> {
  refreshActiveOrders();
  const membership = refreshMembership();
  void to(runQuietly(customerInfoSync));
  await Promise.all([refetchCreditQueries(getCustomerId()), membership]);
}
