/** The order that each payment was begun for last, as far as this run of the app knows. */
const orders = new Map<string, string>();

/** A payment may keep its name when another order takes the place of its own. */
export function setOrderOfPayment(sid: string, orderId: string): void {
  if (sid && orderId) orders.set(sid, orderId);
}

export const getOrderOfPayment = (sid: string): string | undefined => orders.get(sid);
