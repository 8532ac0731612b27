import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { recordsOf, type Amount, type Id } from '@/core/records/server-values';
import { whileSameShopper } from '@/state/customer';

/** The wallet and the cash of the membership, as the shop writes them. */
export type CreditType = 'kelmerit' | 'storecredit';

export interface CreditTransaction {
  transaction_id: Id;
  date?: string;
  comment?: string;
  credit?: Amount;
  debit?: Amount;
  expiry_date?: string | null;
}

export interface CreditTransactionsAnswer {
  transactions?: CreditTransaction[];
  faq_url?: string;
}

async function getCreditTransactions(creditType: CreditType): Promise<CreditTransactionsAnswer> {
  const answer = await Api.get<CreditTransactionsAnswer>({
    baseURL: apiEndpoints.getCreditTransactions(),
    endpoint: `/${creditType}`,
    params: { no_app_code: true },
  });
  const transactions = recordsOf(answer.transactions);
  return {
    ...answer,
    transactions: transactions.sort((one, other) => Number(other.transaction_id) - Number(one.transaction_id)),
  };
}

export const getCreditTransactionsQueryKey = (creditType: CreditType) => [Queries.CREDIT_TRANSACTIONS, creditType] as const;

export const useCreditTransaction = (creditType: CreditType) =>
  useQuery({
    queryKey: getCreditTransactionsQueryKey(creditType),
    queryFn: () => whileSameShopper(getCreditTransactions(creditType)),
  });
export const useKelcoinTransactions = () => useCreditTransaction('kelmerit');
export const useStoreCreditTransactions = () => useCreditTransaction('storecredit');
