import { mutationOptions, queryOptions, useMutation, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { removeDuplicatesBy } from '@/core/lists';
import { attributesOf, elementsOf, type Fields } from '@/core/records/response-fields';
import { asId, asOneOrMore, asRecord, orEmptyList } from '@/core/records/readers';
import { isRecord } from '@/core/records/server-values';
import { toStringSafe } from '@/core/texts';
import { showErrorToast } from '@/design-system/toasts';
import { rejectIfCustomerChanged } from '@/state/customer';
import { queryClient } from '@/state/query-client';

import { asDeliveryOtp, type DeliveryOtpInfo } from './delivery-otp';
import { getIsOrderCancelable, getIsOrderIssueReportable, getOrderStatus, withPlansLast } from './order-rules';

export interface OrderRow {
  entityId: string;
  orderedID: string;
  createdTimeStamp: string;
  totalAmount: string;
  /** The status from the server. It decides what the customer can do with the order; `orderedStatus` is the displayed text. */
  status: string;
  orderedStatus: string;
  totalProductCount: number;
  modeOfPayment: string;
  imageURI: string;
  productName: string;
  isVirtual: boolean;
  orderCancelable: boolean;
  orderIssueReportable: boolean;
  deliveryDetails: string;
  deliveryOtp: DeliveryOtpInfo | null;
}
export interface OrderList {
  items: OrderRow[];
  /** The number of all orders, not only of the loaded ones. */
  total: number;
  issueDays: number;
}

const PAGE_SIZE = 10;

function OrderRowModel(order: Fields, issueDays: number): OrderRow {
  const products = withPlansLast(elementsOf(order.itemList, 'name'));
  const status = toStringSafe(order.status);
  const createdTimeStamp = toStringSafe(order.created_timestamp);
  return {
    entityId: toStringSafe(order.entity_id),
    orderedID: toStringSafe(order.number),
    createdTimeStamp,
    totalAmount: toStringSafe(order.total),
    status,
    orderedStatus: order.is_delivered ? 'Delivered' : getOrderStatus(status),
    totalProductCount: products.length,
    modeOfPayment: toStringSafe(order.payment_method),
    imageURI: toStringSafe(products[0]?.imageURL),
    productName: toStringSafe(products[0]?.name),
    isVirtual: Boolean(Number(order.is_virtual)),
    orderCancelable: getIsOrderCancelable(status),
    orderIssueReportable: getIsOrderIssueReportable(status, createdTimeStamp, issueDays),
    deliveryDetails: toStringSafe(order.delivery_details),
    deliveryOtp: asDeliveryOtp(order.delivery_otp) ?? null,
  };
}

export function OrderListModel(response: Fields): OrderList {
  const attributes = attributesOf(response);
  const issueDays = Number(attributes.report_issue_timelimit) || 0;
  const items = elementsOf(response.item, 'entity_id').map((order) => OrderRowModel(order, issueDays));
  return { items, total: Number(attributes.orders_count) || 0, issueDays };
}

const asOrders = orEmptyList(asOneOrMore(asRecord({ entity_id: asId }, ['entity_id'])));
export const asOrderList = (response: unknown): Fields | undefined =>
  isRecord(response) && asOrders(response.item) ? response : undefined;

export const orderListApi = ({ offset = 0 }) =>
  Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: `/orderList/count/${PAGE_SIZE}/offset/${offset}`,
    params: { no_app_code: true },
    read: asOrderList,
  });

export const ORDER_LIST_QUERY_KEY = [Queries.ORDER_LIST] as const;

/** Fetches one page of orders, starting at `offset`. */
export const getOrderList = async ({ offset }: { offset: number }): Promise<OrderList> =>
  OrderListModel(await rejectIfCustomerChanged(orderListApi({ offset })));

const orderListQuery = queryOptions({
  queryKey: ORDER_LIST_QUERY_KEY,
  queryFn: () => getOrderList({ offset: 0 }),
});

/** Returns the orders, newest first. Fetches the first page again whenever the list opens. */
export const useOrderListQuery = () => useQuery(orderListQuery);
/** Refetches the first page. Until it arrives, the old list stays. */
export const refreshOrders = () => queryClient.fetchQuery({ ...orderListQuery, retry: false });

/** Fetches another page and adds it to the list. Removes duplicates, because new orders move older ones to the next page. */
const orderListMutation = mutationOptions({
  mutationFn: getOrderList,
  onSuccess: ({ items }) =>
    void queryClient.setQueryData<OrderList>(
      ORDER_LIST_QUERY_KEY,
      (list) => list && { ...list, items: removeDuplicatesBy([...list.items, ...items], 'entityId') },
    ),
  onError: (error) => showErrorToast({ error }),
});
export const useOrderListMutation = () => useMutation(orderListMutation);
