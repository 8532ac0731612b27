import { keepPreviousData, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { asAmount, asAnything, asJson, asListOf, asRecord, asText } from '@/core/records/readers';
import type { Amount } from '@/core/records/server-values';
import { rejectIfCustomerChanged } from '@/state/customer';

export interface PaymentMethod {
  code: string;
  name?: string;
  note?: string;
  default?: unknown;
  surcharge?: { value?: Amount; label?: string } | null;
}

const asMethods = asListOf(
  asRecord<PaymentMethod>(
    { code: asText, name: asText, note: asText, default: asAnything, surcharge: asRecord({ value: asAmount, label: asText }) },
    ['code'],
  ),
);

export const getPaymentMethodsApi = ({ isGiftOrder = false }) =>
  Api.get({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: `/getPaymentMethods/isGiftChecked/${isGiftOrder}/source/app`,
    params: { v: 2 },
    read: asRecord({ payment_methods: asText }, ['payment_methods']),
  });

/** Gift orders have their own list, because the recipient must not be asked for cash on delivery. */
export async function getPaymentMethods({ isGiftOrder = false }): Promise<PaymentMethod[]> {
  const response = await rejectIfCustomerChanged(getPaymentMethodsApi({ isGiftOrder }));
  const methods = asMethods(asJson(response.payment_methods));
  if (!methods?.length) throw new Error('No payment methods available');
  return methods;
}

export const GET_PG_QUERY_KEY = [Queries.PG_METHODS] as const;
export const paymentMethodsOptions = (isGiftOrder: boolean) => ({
  queryKey: [...GET_PG_QUERY_KEY, isGiftOrder],
  queryFn: () => getPaymentMethods({ isGiftOrder }),
});
/**
 * Refetches the payment methods when a screen mounts. If `isGiftOrder` changes later, the screen has to refetch a cached list
 * itself. While a list loads for the first time, the previous list is returned.
 */
export const useGePaymentMethodsQuery = ({ isGiftOrder = false } = {}) =>
  useQuery({ ...paymentMethodsOptions(isGiftOrder), placeholderData: keepPreviousData, refetchOnMount: 'always', staleTime: Infinity });

export const getDefaultPaymentOption = (methods: readonly PaymentMethod[]): PaymentMethod | null =>
  methods.find((method) => method.default === 1) ?? null;
