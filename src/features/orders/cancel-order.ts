import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { Queries } from '@/core/constants';
import { asRecord, asText } from '@/core/records/readers';
import { to } from '@/core/result';
import { removeActiveOrder } from '@/state/active-orders';
import { queryClient, updateCachedData } from '@/state/query-client';

import { ORDER_LIST_QUERY_KEY, type OrderList, type OrderRow } from './order-list';
import { ORDER_CANCELED, getIsOrderIssueReportable } from './order-rules';
import { refetchAfterRefund } from './refetch-after-refund';

export interface CancelResponse {
  status?: string;
  text?: string;
  /** IDs of the orders that were cancelled along with this one, separated by commas. */
  cancelled_siblings?: string;
}

export const cancelOrderApi = ({ entityId }: { entityId: string }) =>
  Api.post({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/cancelOrder',
    postData: { order_id: entityId },
    params: { no_app_code: true },
    errorConfig: { title: 'Error', actionText: AppStrings.ordered.OK },
    read: asRecord<CancelResponse>({ status: asText, text: asText, cancelled_siblings: asText }),
  });

const toCancelledOrder = (order: OrderRow, issueDays: number): OrderRow => ({
  ...order,
  status: ORDER_CANCELED,
  orderedStatus: ORDER_CANCELED,
  orderCancelable: false,
  orderIssueReportable: getIsOrderIssueReportable(order.orderedStatus, order.createdTimeStamp, issueDays),
});

/** Marks orders as cancelled in the cached order list and removes them from the active orders, without waiting for a refetch. */
async function markCancelled(ids: readonly string[]): Promise<void> {
  ids.forEach(removeActiveOrder);
  await updateCachedData<OrderList>(ORDER_LIST_QUERY_KEY, (list) => ({
    ...list,
    items: list.items.map((order) => (ids.includes(order.entityId) ? toCancelledOrder(order, list.issueDays) : order)),
  }));
}

function invalidateOrders(ids: readonly string[]): void {
  for (const id of ids) {
    for (const query of [Queries.ORDER_DETAILS, Queries.ORDER_ISSUES]) void queryClient.invalidateQueries({ queryKey: [query, id] });
    // Reset instead of invalidate, to remove the cached data at once. Otherwise, the map would still show a moving rider if the
    // refetch gets no response.
    void queryClient.resetQueries({ queryKey: [Queries.ORDER_TRACKING, id] });
  }
}

const getSiblings = ({ cancelled_siblings: ids = '' }: CancelResponse): string[] =>
  ids
    .split(',')
    .map((id) => id.trim())
    .filter(Boolean);

export const cancelOrderMutation = mutationOptions({
  async mutationFn({ entityId }: { entityId: string }) {
    const [error, response] = await to(cancelOrderApi({ entityId }));
    const ids = [entityId, ...(response ? getSiblings(response) : [])];
    if (response) await markCancelled(ids);
    // After an error or an empty response, the server may have cancelled the order anyway. The refetched list shows whether it has.
    if (!response?.status && !response?.text) void queryClient.invalidateQueries({ queryKey: ORDER_LIST_QUERY_KEY });
    invalidateOrders(ids);
    const refund = refetchAfterRefund();
    if (error) throw error;
    await refund;
    return response;
  },
});
export const useCancelOrderMutation = () => useMutation(cancelOrderMutation);
