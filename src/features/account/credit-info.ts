import { Queries } from '@/core/constants';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { queryClient } from '@/state/query-client';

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
