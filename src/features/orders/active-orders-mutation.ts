import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { fetchLatestInto, store } from '@/core/atoms';
import { asListOf, asRecord, orEmptyList } from '@/core/records/readers';
import { to } from '@/core/result';
import { activeOrdersReadAtom, activeOrdersWriteAtom, asActiveOrder } from '@/state/active-orders';
import { rejectIfCustomerChanged } from '@/state/customer';
import { runQuietly } from '@/state/query-client';

const activeOrdersApi = () =>
  Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/activeorders',
    params: { np_app_code: true },
    read: asRecord({ active_orders: orEmptyList(asListOf(asActiveOrder)) }, ['active_orders']),
  });

export const activeOrdersMutation = mutationOptions({
  mutationFn: () =>
    fetchLatestInto(
      activeOrdersReadAtom,
      () => rejectIfCustomerChanged(activeOrdersApi()),
      (response) => store.set(activeOrdersWriteAtom, response.active_orders),
    ),
});
export const useActiveOrdersMutation = () => useMutation(activeOrdersMutation);

/** Refetches the active orders. If that fails, the known orders stay. */
export const refreshActiveOrders = (): void => void to(runQuietly(activeOrdersMutation));
