import { mutationOptions, useMutation, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { cellFamily, reading, store, writing } from '@/core/cells';
import { Queries } from '@/core/constants';
import { AuthError, isUnanswered } from '@/core/errors';
import { asAnyRecord, asAnything, asRecord, asText } from '@/core/records/readers';
import { whileSameShopper } from '@/state/customer';
import { queryClient } from '@/state/query-client';

/** An amount as the review writes it: two decimals, and "0" for what is no amount. */
export function parsePrice(value: unknown): string {
  const amount = Number.parseFloat(String(value));
  return Number.isNaN(amount) ? '0' : amount.toFixed(2);
}

interface Credit {
  value: string;
  label?: string;
  tnc?: string;
}
export interface StoreCredits {
  storecredit: Credit | null;
  kelcoin: (Credit & { kelcoin_applicable: string; kelcoin_available: string }) | null;
  kelmeritMessage?: string;
}
export const NO_CREDITS: StoreCredits = { storecredit: null, kelcoin: null };

const asCreditAnswer = asRecord({
  credits: asAnything,
  credits_label: asText,
  credits_tnc: asText,
  kelmerits: asAnything,
  kelmerits_label: asText,
  kelmerits_tnc: asText,
  kelcoin_applicable: asAnything,
  kelcoin_available: asAnything,
  kelmerits_msg: asText,
});

/** What the shopper's credit pays of the order; null until that is settled. */
export const [__storeCreditsAtom, storeCreditsReadAtom, storeCreditsWriteAtom] = cellFamily<StoreCredits | null>(null);
export const useStoreCredits = reading(storeCreditsReadAtom);
export const useSaveStoreCredits = writing(storeCreditsWriteAtom);

interface CreditRequest {
  /** Leaves the wallet out, unless it is false. */
  ignoreKelcoin?: boolean;
}

const applyStoreCreditApi = ({ ignoreKelcoin = true }: CreditRequest) =>
  Api.post({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: '/applyStoreCredit',
    params: { v: 2, ...(ignoreKelcoin && { igkc: 1 }) },
    postData: { storecredit: null },
    read: asCreditAnswer,
  });

export async function applyStoreCredit(request: CreditRequest): Promise<StoreCredits> {
  const answer = await whileSameShopper(applyStoreCreditApi(request));
  return {
    storecredit: { value: parsePrice(answer.credits), label: answer.credits_label, tnc: answer.credits_tnc },
    kelcoin: {
      value: parsePrice(answer.kelmerits),
      label: answer.kelmerits_label,
      tnc: answer.kelmerits_tnc,
      kelcoin_applicable: parsePrice(answer.kelcoin_applicable),
      kelcoin_available: parsePrice(answer.kelcoin_available),
    },
    kelmeritMessage: answer.kelmerits_msg,
  };
}

export const APPLY_STORE_CREDIT_QUERY_KEY = [Queries.APPLY_STORE_CREDIT] as const;

/** The server said no: there is no credit. Without an answer nobody knows. */
export const isRefusal = (error: unknown): boolean => error instanceof Error && !isUnanswered(error) && !(error instanceof AuthError);

let newestCall = 0;
/** What is known of it while calls are under way. */
let known: StoreCredits | null = null;

/** Settles the credit anew. The answer to the later of two calls stands; a call without an answer changes nothing. */
async function settle(request: CreditRequest): Promise<StoreCredits> {
  const call = (newestCall += 1);
  known = store.get(storeCreditsReadAtom) ?? known;
  const write = (credits: StoreCredits | null) => {
    if (call === newestCall) store.set(storeCreditsWriteAtom, credits);
  };
  write(null);
  try {
    known = await applyStoreCredit(request);
    write(known);
    return known;
  } catch (error) {
    const isRefused = isRefusal(error);
    write(isRefused ? NO_CREDITS : known);
    // The call before it may still be answered.
    if (!isRefused && call === newestCall) newestCall -= 1;
    throw error;
  }
}

export const storeCreditSync = mutationOptions({
  mutationFn: (request: CreditRequest | void) => settle(request ?? {}),
  onSuccess: (credits) => void queryClient.setQueryData(APPLY_STORE_CREDIT_QUERY_KEY, credits),
  // Each caller says what it means.
  onError: () => undefined,
});
export const useApplyStoreCreditMutation = () => useMutation(storeCreditSync);

export const useApplyKelcoinQuery = () =>
  useQuery({ queryKey: APPLY_STORE_CREDIT_QUERY_KEY, queryFn: () => settle({ ignoreKelcoin: true }), staleTime: 0, gcTime: 0 });

export const removeKelcoinMutation = mutationOptions({
  mutationFn: () => Api.post({ baseURL: apiEndpoints.getCheckoutUrl(), endpoint: '/removekelcoin', postData: {}, read: asAnyRecord }),
  onSuccess() {
    const credits = store.get(storeCreditsReadAtom);
    if (!credits?.kelcoin) return;
    const left = { ...credits, kelcoin: { ...credits.kelcoin, value: '', tnc: '' } };
    store.set(storeCreditsWriteAtom, left);
    queryClient.setQueryData(APPLY_STORE_CREDIT_QUERY_KEY, left);
  },
});
