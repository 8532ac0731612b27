/** The order that each payment was begun for, as far as this run of the app knows. */
const orders = new Map<string, string>();

export function noteOrder(sid: string, orderId: string): void {
  if (sid && orderId && !orders.has(sid)) orders.set(sid, orderId);
}

export const getOrderOfPayment = (sid: string): string | undefined => orders.get(sid);

/**
 * By which payment the order is settled that the page shows. The shop tells of one unpaid order, whichever payment
 * asks; where that is another one, no payment is named, which means the same order to the shop.
 */
export const getSidToSettle = (sid: string, shownOrder = ''): string => (shownOrder && (getOrderOfPayment(sid) ?? shownOrder) !== shownOrder ? '' : sid);
