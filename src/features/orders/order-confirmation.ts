import { useQuery, type QueryKey } from '@tanstack/react-query';
import { useRef } from 'react';

import { Analytics } from '@/analytics/analytics';
import type { OrderItemRecord, OrderRecord } from '@/analytics/order-record';
import { Api } from '@/core/api';
import { apiEndpoints, encodePathSegment } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { store } from '@/core/atoms';
import { Queries } from '@/core/constants';
import { hasNoResponse } from '@/core/errors';
import { fieldsOf } from '@/core/records/response-fields';
import { asAmount, asId, asJson, asListOf, asRecord, asText, type Reader } from '@/core/records/readers';
import type { Amount, Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { toNumber } from '@/core/texts';
import { useInterval } from '@/design-system/use-interval';
import { refetchCreditQueries } from '@/features/account/credit-info';
import { customerInfoMutation } from '@/features/account/customer-info-mutation';
import { clearOrderedCart } from '@/features/cart/cart-api';
import { cartReadAtom } from '@/state/cart';
import { getCustomerId, rejectIfCustomerChanged } from '@/state/customer';
import { getCurrentDay } from '@/state/delivery-slots';
import { queryClient, runQuietly } from '@/state/query-client';

export interface ConfirmedOrder extends OrderRecord {
  delivery_info?: string;
  savings?: Amount;
  shipping_discount?: Amount;
}
const asOrder = asRecord<ConfirmedOrder>({
  order_id: asId,
  type: asText,
  order_total: asAmount,
  subtotal: asAmount,
  savings: asAmount,
  shipping_amount: asAmount,
  shipping_discount: asAmount,
  payment_type: asText,
  delivery_info: asText,
  order_items: asListOf(
    asRecord<OrderItemRecord>({ itemId: asId, product_id: asId, name: asText, price: asAmount, qty: asAmount, sku: asText }),
  ),
});

export interface OrderConfirmation {
  savings: Amount;
  shippingDiscount: number;
  shippingCharges: number;
  orders: ConfirmedOrder[];
  isSplitOrder: boolean;
  /** The order whose tracking screen opens instead of the thank-you screen; null if there is none. */
  trackedId: Id | null;
}

export const isParent = ({ type }: ConfirmedOrder): boolean => type === 'parent';

export const asOrderConfirmation: Reader<OrderConfirmation> = (given) => {
  const response = fieldsOf(given);
  const list = asJson(response.orders);
  if (!Array.isArray(list)) return undefined;
  const orders = list.flatMap((order) => asOrder(order) ?? []);
  const summary = orders.length === 1 ? orders[0] : orders.findLast(isParent);
  const { id } = fieldsOf(asJson(response.redirect_to_tracking));
  return {
    savings: summary?.savings ?? 0,
    shippingDiscount: toNumber(summary?.shipping_discount) || 0,
    shippingCharges: toNumber(summary?.shipping_amount) || 0,
    orders,
    isSplitOrder: orders.filter((order) => !isParent(order)).length > 1,
    trackedId: asId(id) || null,
  };
};

export const getOrderConfirmationApi = ({ orderId }: { orderId: Id }) =>
  Api.get({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: `/getOrderConfirmation/order_id/${encodePathSegment(orderId)}`,
    read: asOrderConfirmation,
  });

const completedOrders = new Set<string>();

/**
 * Completes a purchase, once per order until the app restarts: clears the ordered cart, refetches customer and credit, and logs the
 * purchase.
 */
function completePurchase(orderId: Id, { orders }: OrderConfirmation, slotWindow: string): void {
  if (completedOrders.has(String(orderId))) return;
  completedOrders.add(String(orderId));
  const cart = store.get(cartReadAtom);
  clearOrderedCart();
  void to(runQuietly(customerInfoMutation));
  void refetchCreditQueries(getCustomerId());
  appData.setSmallestSlotWindow(slotWindow);
  Analytics.trackPurchase({ orders, cart });
}

const CHECK_INTERVAL_MS = 30_000;

/** Refetches the confirmation after midnight. A screen that is still open the next morning must not say "Tomorrow". */
function useRefetchAfterMidnight(orderId: Id, queryKey: QueryKey): void {
  const day = useRef(getCurrentDay());
  useInterval(async () => {
    const today = getCurrentDay();
    if (day.current === today) return;
    const [error, confirmation] = await to(rejectIfCustomerChanged(getOrderConfirmationApi({ orderId })));
    // Try again only if the request got no usable response. If the server has rejected the request, for example because the customer has
    // signed out, it would reject the next one, too.
    if (error && hasNoResponse(error)) return;
    day.current = today;
    if (confirmation) queryClient.setQueryData(queryKey, confirmation);
  }, CHECK_INTERVAL_MS);
}

export function useOrderConfirmationQuery({ orderId, slotWindow }: { orderId: Id; slotWindow: string }) {
  const queryKey = [Queries.ORDER_CONFIRMATION, String(orderId)];
  useRefetchAfterMidnight(orderId, queryKey);
  return useQuery({
    queryKey,
    async queryFn() {
      const confirmation = await rejectIfCustomerChanged(getOrderConfirmationApi({ orderId }));
      completePurchase(orderId, confirmation, slotWindow);
      return confirmation;
    },
    staleTime: Infinity,
  });
}
