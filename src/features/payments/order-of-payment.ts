/** The order that each payment was begun for, as far as this run of the app knows. */
const orders = new Map<string, string>();

export function noteOrder(sid: string, orderId: string): void {
  if (sid && orderId && !orders.has(sid)) orders.set(sid, orderId);
}

export const getOrderOfPayment = (sid: string): string | undefined => orders.get(sid);
