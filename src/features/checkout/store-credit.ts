import { mutationOptions, useMutation, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { Queries } from '@/core/constants';
import { asAnyRecord, asAnything, asRecord, asText } from '@/core/records/readers';
import { rejectIfCustomerChanged } from '@/state/customer';

/** Formats an amount with two decimals. Returns "0" if the value doesn't start with a number. */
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

const asCreditResponse = asRecord({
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

/** Store credit and wallet that pay for the order; null until a request for them has finished. */
export const [__storeCreditsAtom, storeCreditsReadAtom, storeCreditsWriteAtom] = readWriteAtoms<StoreCredits | null>(null);
export const useStoreCredits = createValueHook(storeCreditsReadAtom);
export const useSaveStoreCredits = createSetterHook(storeCreditsWriteAtom);

interface CreditRequest {
  /** False applies the wallet to the order. By default, the wallet setting stays as it is. */
  ignoreKelcoin?: boolean;
}

const applyStoreCreditApi = ({ ignoreKelcoin = true }: CreditRequest) =>
  Api.post({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: '/applyStoreCredit',
    params: { v: 2, ...(ignoreKelcoin && { igkc: 1 }) },
    postData: { storecredit: null },
    read: asCreditResponse,
  });

export async function applyStoreCredit(request: CreditRequest): Promise<StoreCredits> {
  const response = await rejectIfCustomerChanged(applyStoreCreditApi(request));
  return {
    storecredit: { value: parsePrice(response.credits), label: response.credits_label, tnc: response.credits_tnc },
    kelcoin: {
      value: parsePrice(response.kelmerits),
      label: response.kelmerits_label,
      tnc: response.kelmerits_tnc,
      kelcoin_applicable: parsePrice(response.kelcoin_applicable),
      kelcoin_available: parsePrice(response.kelcoin_available),
    },
    kelmeritMessage: response.kelmerits_msg,
  };
}

let lastRequest = 0;
let lastAppliedRequest = 0;

/**
 * Refetches the store credit. If several requests run at once, the response to the latest successful one wins. After an
 * error, the known credits stay. If none were loaded yet, stores `NO_CREDITS`.
 */
async function refetchStoreCredit(request: CreditRequest): Promise<StoreCredits> {
  const call = (lastRequest += 1);
  try {
    const credits = await applyStoreCredit(request);
    if (call > lastAppliedRequest) {
      lastAppliedRequest = call;
      store.set(storeCreditsWriteAtom, credits);
    }
    return credits;
  } finally {
    if (!store.get(storeCreditsReadAtom)) store.set(storeCreditsWriteAtom, NO_CREDITS);
  }
}

export const applyStoreCreditMutation = mutationOptions({
  mutationFn: (request: CreditRequest | void) => refetchStoreCredit(request ?? {}),
  // Callers handle errors themselves, so the error popup must not open.
  onError: () => undefined,
});
export const useApplyStoreCreditMutation = () => useMutation(applyStoreCreditMutation);

export const useApplyKelcoinQuery = () =>
  useQuery({ queryKey: [Queries.APPLY_STORE_CREDIT], queryFn: () => refetchStoreCredit({ ignoreKelcoin: true }), staleTime: 0, gcTime: 0 });

export const removeKelcoinMutation = mutationOptions({
  mutationFn: () => Api.post({ baseURL: apiEndpoints.getCheckoutUrl(), endpoint: '/removekelcoin', postData: {}, read: asAnyRecord }),
  onSuccess() {
    const credits = store.get(storeCreditsReadAtom);
    if (!credits?.kelcoin) return;
    store.set(storeCreditsWriteAtom, { ...credits, kelcoin: { ...credits.kelcoin, value: '', tnc: '' } });
  },
});
