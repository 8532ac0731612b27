import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/cells';
import { activeOrdersWriteAtom, type ActiveOrder } from '@/state/active-orders';
import { whileSameShopper } from '@/state/customer';

const activeOrdersApi = () =>
  Api.get<{ active_orders?: ActiveOrder[] }>({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/activeorders',
    params: { np_app_code: true },
  });

export const activeOrdersSync = mutationOptions({
  mutationFn: () => whileSameShopper(activeOrdersApi()),
  onSuccess: (answer) => store.set(activeOrdersWriteAtom, answer.active_orders ?? []),
});
export const useActiveOrdersMutation = () => useMutation(activeOrdersSync);
