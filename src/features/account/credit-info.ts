/*
 * Fetches the credit balances of the signed-in customer and shares them through the query cache.
 * `useKelcoinData` and `useStoreCreditData` read different parts of the same response, so showing
 * both needs only one cache entry. `refetchCreditQueries` renews that entry and has to use the
 * same key.
 */
import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { Queries } from '@/core/constants';
import type { Amount, Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { useCustomerId, rejectIfCustomerChanged } from '@/state/customer';
import { fetchLatestIntoCache, queryClient } from '@/state/query-client';

const STALE_TIME_MS = 60_000;

interface Credit {
  balance?: Amount | null;
  label?: string;
  tnc?: string;
}

/** The balances that the customer can pay with: wallet and store credit. */
export interface CreditInfo {
  status?: string;
  storecredit?: Credit | null;
  kelmerit?: Credit | null;
}

export const getCreditInfoApi = () =>
  Api.get<CreditInfo>({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/getCreditInfo',
    params: { no_app_code: true },
  });

/**
 * The ID is turned into a string so that 12 and '12' lead to the same cache entry.
 */
export const getCreditInfoQueryKey = (customerId: Id) => [Queries.CREDIT_INFO, String(customerId)] as const;

const fetchCredit = (customerId: Id) =>
  fetchLatestIntoCache(getCreditInfoQueryKey(customerId), () => rejectIfCustomerChanged(getCreditInfoApi()));

export function useCreditInfoQuery() {
  // The customer is part of the key, so another customer gets an entry of their own. Without an
  // ID, the query stays disabled and has no data.
  const customerId = useCustomerId();
  return useQuery({
    queryKey: getCreditInfoQueryKey(customerId),
    queryFn: () => fetchCredit(customerId),
    enabled: Boolean(customerId),
    staleTime: STALE_TIME_MS,
    meta: { isQuiet: true },
  });
}
export const useCreditInfo = (): CreditInfo | undefined => useCreditInfoQuery().data;

/** The balance is undefined until the response has arrived, so that the customer doesn't see a wrong balance of 0. */
function creditOf(info: CreditInfo | undefined, name: 'kelmerit' | 'storecredit', defaultLabel: string) {
  const credit = info?.[name];
  // Without `info`, the balance stays undefined. Once `info` is there, a missing credit or a null
  // balance gives 0. An empty label is replaced by the default too, which `??` would not do.
  return { balance: info && (credit?.balance || 0), label: credit?.label || defaultLabel, tnc: credit?.tnc || '' };
}
export const useKelcoinData = () => creditOf(useCreditInfo(), 'kelmerit', AppStrings.account.KELCOIN);
export const useStoreCreditData = () => creditOf(useCreditInfo(), 'storecredit', AppStrings.account.STORE_CREDIT);

/** Refetches the cached credit balances, even if no screen shows them. */
export async function refetchCreditQueries(customerId: Id | undefined): Promise<void> {
  // Without a customer, there is no entry to renew.
  if (!customerId) return;
  await to(
    queryClient.invalidateQueries({
      queryKey: getCreditInfoQueryKey(customerId),
      exact: true,
      refetchType: 'all',
    }),
  );
}
