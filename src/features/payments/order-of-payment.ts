/** The latest order of each payment, by the payment's `sid`. Lost when the app restarts. */
const orders = new Map<string, string>();

/** Overwrites the former order, because a payment may keep its `sid` when a new order replaces the old one. */
export function setOrderOfPayment(sid: string, orderId: string): void {
  if (sid && orderId) orders.set(sid, orderId);
}

export const getOrderOfPayment = (sid: string): string | undefined => orders.get(sid);
