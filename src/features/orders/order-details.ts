import { useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import { attributesOf, fieldsOf, elementsOf, type Fields } from '@/core/records/response-fields';
import { isRecord } from '@/core/records/server-values';
import { toStringSafe } from '@/core/texts';
import { useIsReportIssueEnabled } from '@/state/app-init';
import { rejectIfCustomerChanged } from '@/state/customer';

import { asDeliveryOtp } from './delivery-otp';
import { getPhoneFromAddress, sanitizeAddress } from './order-address';
import {
  getFormattedOrderDate,
  getIsOrderCancelable,
  getIsOrderIssueReportable,
  getOrderStatus,
  isWithinDuration,
  orderPath,
  withPlansLast,
} from './order-rules';

const orNull = (value: unknown): string | null => toStringSafe(value) || null;

/** Issue reports contain these records. The server expects their fields in this order. */
const getOrderItemDetails = (items: unknown) =>
  withPlansLast(elementsOf(items, 'name')).map((item) => {
    const { value } = fieldsOf(item.qty);
    return {
      productId: toStringSafe(attributesOf(item).product_id),
      name: toStringSafe(item.name),
      price: toStringSafe(attributesOf(fieldsOf(item.price).excluding_tax).value),
      qty: toStringSafe(Array.isArray(value) ? value[0] : value),
      subTotal: toStringSafe(attributesOf(fieldsOf(item.subtotal).excluding_tax).value),
      entityType: toStringSafe(item.entity_type),
      imageURL: orNull(item.imageURL),
    };
  });
export type OrderItem = ReturnType<typeof getOrderItemDetails>[number];

const getRefundDetails = (details: unknown): string[] =>
  elementsOf(details, '@attributes')
    .map((detail) => toStringSafe(attributesOf(detail).description))
    .filter(Boolean);

function totalsOf(totals: Fields) {
  const tax = fieldsOf(totals.tax);
  return {
    subTotal: orNull(totals.subtotal),
    shipping: orNull(totals.shipping),
    tax: { label: orNull(tax.label), amount: orNull(tax.summary) },
    discount: orNull(totals.discount),
    grandTotal: orNull(totals.grand_total),
    amountStorecredit: orNull(totals.amount_storecredit),
    amountKelmerit: orNull(totals.amount_kelmerit),
    amountOnline: orNull(totals.amount_online),
    amountDue: orNull(totals.amount_due),
    refundStorecredit: orNull(totals.refund_storecredit),
    refundKelmerit: orNull(totals.refund_kelmerit),
    refundOnline: orNull(totals.refund_online),
    totalRefund: orNull(totals.refund),
  };
}

/** Without `createdTimeStamp`, the order has no date, and options with a time limit, such as reporting an issue, are unavailable. */
export function OrderDetailsModel(response: Fields, createdTimeStamp = '') {
  const order = attributesOf(response.order);
  const status = toStringSafe(order.label).split(' - ').at(-1) ?? '';
  const issueDays = Number(response.report_issue_timelimit) || 0;
  const address = orNull(response.shipping_address);
  return {
    orderedID: `#${toStringSafe(order.number)}`,
    parent: toStringSafe(order.parent),
    orderedStatus: getOrderStatus(status),
    items: getOrderItemDetails(fieldsOf(response.ordered_items).item),
    address: sanitizeAddress(address),
    phone: getPhoneFromAddress(address),
    orderedOn: getFormattedOrderDate({ date: createdTimeStamp }),
    sellerInfo: orNull(response.seller_address)?.split('\n') ?? null,
    deliveryAt: toStringSafe(response.delivery_at),
    isVirtual: toStringSafe(order.is_virtual) === '1',
    customerNote: orNull(order.customer_note),
    deliveryNotice: orNull(response.delivery_notice),
    deliveryOtp: asDeliveryOtp(response.delivery_otp) ?? null,
    orderCancelable: getIsOrderCancelable(status),
    orderIssueReportable: getIsOrderIssueReportable(status, createdTimeStamp, issueDays),
    canUseHelp: isWithinDuration(createdTimeStamp, issueDays),
    ...totalsOf(fieldsOf(response.totals)),
    refundDetails: getRefundDetails(response.refund_details),
    invoiceUrl: toStringSafe(response.invoice_url),
  };
}
export type OrderDetails = ReturnType<typeof OrderDetailsModel>;

const asOrderDetails = (response: unknown): Fields | undefined =>
  isRecord(response) && attributesOf(response.order).number ? response : undefined;

export const getOrderDetailsApi = async ({ orderId }: { orderId: string }) =>
  Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: `/orderDetails${orderPath(orderId)}`,
    params: { no_app_code: true },
    read: asOrderDetails,
  });

export function useOrderDetailsQuery({ orderId, createdTimeStamp }: { orderId: string; createdTimeStamp?: string }) {
  const canReport = useIsReportIssueEnabled();
  return useQuery({
    queryKey: [Queries.ORDER_DETAILS, orderId, createdTimeStamp, canReport],
    queryFn: async () => OrderDetailsModel(await rejectIfCustomerChanged(getOrderDetailsApi({ orderId })), createdTimeStamp),
  });
}
