import { isUnanswered } from '@/core/errors';
import { to } from '@/core/result';
import { getOrderConfirmationApi } from '@/features/orders/order-confirmation';
import { OrderListModel, orderListApi } from '@/features/orders/order-list';
import { ORDER_CANCELED, PENDING_PAYMENT, getOrderStatus } from '@/features/orders/order-rules';

async function isListed(orderId: string): Promise<boolean> {
  // A purchase in several deliveries is listed by these, whose numbers only its confirmation tells.
  const { orders } = await getOrderConfirmationApi({ orderId });
  const numbers = orders.map(({ order_id }) => String(order_id));
  const { items } = OrderListModel(await orderListApi({}));
  return items.some(({ orderedID, status }) => numbers.includes(orderedID) && ![ORDER_CANCELED, PENDING_PAYMENT].includes(getOrderStatus(status)));
}

/** Whether an order is paid, or will be at the door. Fails when nobody can tell. */
export async function isOrderPlaced(orderId: string): Promise<boolean> {
  const [error, isPlaced] = await to(isListed(orderId));
  if (error && isUnanswered(error)) throw error;
  return Boolean(isPlaced);
}
