import { to } from '@/core/result';
import { refetchCreditQueries } from '@/features/account/credit-info';
import { customerInfoMutation } from '@/features/account/customer-info-mutation';
import { refreshMembership } from '@/features/membership/membership-offer-mutation';
import { getCustomerId } from '@/state/customer';
import { runQuietly } from '@/state/query-client';

import { refreshActiveOrders } from './active-orders-mutation';

/**
 * Refetches the data that may change when an order is cancelled: the customer gets credit and coins back, and a membership
 * that was bought with the order ends. Resolves when the requests for credit and membership have succeeded or failed.
 */
export async function refetchAfterRefund(): Promise<void> {
  refreshActiveOrders();
  const membership = refreshMembership();
  void to(runQuietly(customerInfoMutation));
  await Promise.all([refetchCreditQueries(getCustomerId()), membership]);
}
