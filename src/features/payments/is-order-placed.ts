import { AuthError, hasNoResponse } from '@/core/errors';
import { to } from '@/core/result';
import { getOrderConfirmationApi } from '@/features/orders/order-confirmation';
import { OrderListModel, orderListApi } from '@/features/orders/order-list';
import { ORDER_CANCELED, PENDING_PAYMENT, getOrderStatus } from '@/features/orders/order-rules';

/** Returns the numbers of a placed order. For a split order, these are its own number and the numbers of its deliveries. */
export async function getOrderNumbers(orderId: string): Promise<string[]> {
  const { orders } = await getOrderConfirmationApi({ orderId });
  return orders.map(({ order_id }) => String(order_id));
}

/**
 * Checks whether a recent order is paid, or will be paid on delivery. Rejects if that can't be determined.
 * Looks for all numbers of the order, because the order list contains the deliveries of a split order instead of the order itself.
 */
export async function isOrderPlaced(orderId: string): Promise<boolean> {
  const [error, numbers] = await to(getOrderNumbers(orderId));
  // An error response means that the order isn't placed, unless the customer is no longer signed in.
  if (error && !hasNoResponse(error) && !(error instanceof AuthError)) return false;
  if (error) throw error;
  const { items } = OrderListModel(await orderListApi({}));
  return items.some(
    ({ orderedID, status }) => numbers.includes(orderedID) && ![ORDER_CANCELED, PENDING_PAYMENT].includes(getOrderStatus(status)),
  );
}
