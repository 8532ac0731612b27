import { getOrderConfirmationApi } from '@/features/orders/order-confirmation';
import { OrderListModel, orderListApi } from '@/features/orders/order-list';
import { ORDER_CANCELED, PENDING_PAYMENT, getOrderStatus } from '@/features/orders/order-rules';

/** Whether an order is paid, or will be at the door. One in several deliveries is listed by these, which only its confirmation names. */
export async function isOrderPlaced(orderId: string): Promise<boolean> {
  const { orders } = await getOrderConfirmationApi({ orderId });
  const numbers = orders.map(({ order_id }) => String(order_id));
  const { items } = OrderListModel(await orderListApi({}));
  return items.some(({ orderedID, status }) => numbers.includes(orderedID) && ![ORDER_CANCELED, PENDING_PAYMENT].includes(getOrderStatus(status)));
}
