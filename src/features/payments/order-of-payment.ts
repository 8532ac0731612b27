/** The latest order of each payment, by the payment's `sid`. Lost when the app restarts. */
const orders = new Map<string, string>();

/** Overwrites the previous order of the payment, because a new order can replace an unpaid one and keep its `sid`. */
export function setOrderOfPayment(sid: string, orderId: string): void {
  if (sid && orderId) orders.set(sid, orderId);
}

export const getOrderOfPayment = (sid: string): string | undefined => orders.get(sid);
