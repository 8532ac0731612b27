import { getOrderConfirmationApi } from '@/features/orders/order-confirmation';
import { OrderListModel, orderListApi } from '@/features/orders/order-list';
import { ORDER_CANCELED, PENDING_PAYMENT, getOrderStatus } from '@/features/orders/order-rules';

/** Returns the numbers of a placed order. For a split order, these are its own number and the numbers of its deliveries. */
export async function getOrderNumbers(orderId: string): Promise<string[]> {
  const { orders } = await getOrderConfirmationApi({ orderId });
  return orders.map(({ order_id }) => String(order_id));
}

/**
 * Checks whether an order is paid, or will be paid on delivery. Looks for all its numbers, because the order list
 * contains the deliveries of a split order instead of the order itself.
 */
export async function isOrderPlaced(orderId: string): Promise<boolean> {
  const numbers = await getOrderNumbers(orderId);
  const { items } = OrderListModel(await orderListApi({}));
  return items.some(
    ({ orderedID, status }) => numbers.includes(orderedID) && ![ORDER_CANCELED, PENDING_PAYMENT].includes(getOrderStatus(status)),
  );
}
