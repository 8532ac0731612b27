import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { asAmount, asId, asListOf, asRecord, asText, withValidTitle, orEmptyList } from '@/core/records/readers';
import type { Amount, Id } from '@/core/records/server-values';
import { rejectIfCustomerChanged } from '@/state/customer';

/** The server's names for the Kelcoin wallet (`kelmerit`) and the store credit. */
type CreditType = 'kelmerit' | 'storecredit';

export interface CreditTransaction {
  transaction_id: Id;
  date?: string;
  comment?: string;
  credit?: Amount;
  debit?: Amount;
  expiry_date?: string;
}

export interface CreditTransactionsResponse {
  transactions: CreditTransaction[];
  faq_url?: string;
}

const asTransaction = withValidTitle(
  asRecord<CreditTransaction>(
    { transaction_id: asId, date: asText, comment: asText, credit: asAmount, debit: asAmount, expiry_date: asText },
    ['transaction_id'],
  ),
  'comment',
);

const asTransactions = asRecord<CreditTransactionsResponse>({ transactions: orEmptyList(asListOf(asTransaction)), faq_url: asText }, [
  'transactions',
]);

async function getCreditTransactions(creditType: CreditType): Promise<CreditTransactionsResponse> {
  const response = await Api.get({
    baseURL: apiEndpoints.getCreditTransactions(),
    endpoint: `/${creditType}`,
    params: { no_app_code: true },
    read: asTransactions,
  });
  return {
    ...response,
    transactions: [...response.transactions].sort((one, other) => Number(other.transaction_id) - Number(one.transaction_id)),
  };
}

export const getCreditTransactionsQueryKey = (creditType: CreditType) => [Queries.CREDIT_TRANSACTIONS, creditType] as const;

export const useCreditTransaction = (creditType: CreditType) =>
  useQuery({
    queryKey: getCreditTransactionsQueryKey(creditType),
    queryFn: () => rejectIfCustomerChanged(getCreditTransactions(creditType)),
  });
export const useKelcoinTransactions = () => useCreditTransaction('kelmerit');
export const useStoreCreditTransactions = () => useCreditTransaction('storecredit');
