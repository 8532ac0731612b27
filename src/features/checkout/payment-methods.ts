import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { recordsOf, type Amount } from '@/core/records/server-values';
import { toStringSafe } from '@/core/texts';
import { whileSameShopper } from '@/state/customer';

/** Online payment through a gateway, and money at the door. */
export const PaymentCodes = { ONLINE: 'pg', CASH_ON_DELIVERY: 'cashondelivery' } as const;

export interface PaymentMethod {
  code: string;
  name: string;
  note?: string;
  default?: unknown;
  surcharge?: { value?: Amount; label?: string } | null;
}

export const getPaymentMethodsApi = ({ isGiftOrder = false }) =>
  Api.get<{ payment_methods?: unknown }>({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: `/getPaymentMethods/isGiftChecked/${isGiftOrder}/source/app`,
    params: { v: 2 },
  });

/** Whoever gets a present is not asked for money, so each kind of order has its own list. */
export async function getPaymentMethods({ isGiftOrder = false }): Promise<PaymentMethod[]> {
  const answer = await whileSameShopper(getPaymentMethodsApi({ isGiftOrder }));
  const methods: unknown = JSON.parse(toStringSafe(answer.payment_methods));
  return recordsOf(methods as PaymentMethod[]).filter(({ code }) => typeof code === 'string');
}

export const GET_PG_QUERY_KEY = [Queries.PG_METHODS] as const;
export const paymentMethodsOptions = (isGiftOrder: boolean) => ({
  queryKey: [...GET_PG_QUERY_KEY, isGiftOrder],
  queryFn: () => getPaymentMethods({ isGiftOrder }),
});
export const useGePaymentMethodsQuery = ({ isGiftOrder = false } = {}) => useQuery(paymentMethodsOptions(isGiftOrder));

export const getDefaultPaymentOption = (methods: readonly PaymentMethod[]): PaymentMethod | null =>
  methods.find((method) => method.default === 1) ?? null;
