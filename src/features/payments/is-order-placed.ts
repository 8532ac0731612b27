import { getOrderConfirmationApi } from '@/features/orders/order-confirmation';
import { OrderListModel, orderListApi } from '@/features/orders/order-list';
import { ORDER_CANCELED, PENDING_PAYMENT, getOrderStatus } from '@/features/orders/order-rules';

/** All numbers that a placed order goes by: one in several deliveries has those of these, too. */
export async function getOrderNumbers(orderId: string): Promise<string[]> {
  const { orders } = await getOrderConfirmationApi({ orderId });
  return orders.map(({ order_id }) => String(order_id));
}

/** Whether an order is paid, or will be at the door. One in several deliveries is listed by these. */
export async function isOrderPlaced(orderId: string): Promise<boolean> {
  const numbers = await getOrderNumbers(orderId);
  const { items } = OrderListModel(await orderListApi({}));
  return items.some(
    ({ orderedID, status }) => numbers.includes(orderedID) && ![ORDER_CANCELED, PENDING_PAYMENT].includes(getOrderStatus(status)),
  );
}
