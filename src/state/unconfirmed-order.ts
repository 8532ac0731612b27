import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { StorageKeys } from '@/core/constants';
import type { CartModel } from '@/core/records/cart';
import { isRecord } from '@/core/records/server-values';
import { getObjectFromStorage, saveObjectToStorage } from '@/core/storage';

import { getCustomerId } from './customer';

/** An order that was sent, but whose result is unknown. The server may have accepted it. */
interface UnconfirmedOrder {
  customerId: string;
  /** True if an online payment is due. */
  isOnline: boolean;
  /** ID of the payment that was started for the order, if known. */
  sid?: string;
  sentAt: number;
}

const { UNCONFIRMED_ORDER } = StorageKeys;

/** Time during which the server may still accept an order. A busy server may do so long after the request has timed out. */
const MAX_PROCESSING_MS = 5 * 60_000;

/** An order that the server has accepted, although its response was lost. `OpenAcceptedOrder` opens the next screen for it. */
export const [, acceptedOrderReadAtom, acceptedOrderWriteAtom] = readWriteAtoms<Pick<UnconfirmedOrder, 'isOnline' | 'sid'> | null>(null);
export const useAcceptedOrder = createValueHook(acceptedOrderReadAtom);

/** True while the request that sends the order is running. A cart that arrives in the meantime may be outdated. */
let isAwaitingResponse = false;

export function getUnconfirmedOrder(): UnconfirmedOrder | null {
  if (isAwaitingResponse) return null;
  const order = getObjectFromStorage(UNCONFIRMED_ORDER);
  return isRecord(order) && order.customerId === getCustomerId() ? (order as unknown as UnconfirmedOrder) : null;
}
export const isOrderUnconfirmed = (): boolean => getUnconfirmedOrder() !== null;

/** Stores an order on the device, because the app may be closed before the result of the order is known. */
export function saveUnconfirmedOrder(order: Pick<UnconfirmedOrder, 'isOnline' | 'sid'>): void {
  isAwaitingResponse = true;
  saveObjectToStorage(UNCONFIRMED_ORDER, { ...order, customerId: getCustomerId(), sentAt: Date.now() });
}
/** Call this when the response can no longer arrive. From then on, `resolveUnconfirmedOrder` checks each fetched cart. */
export function stopAwaitingResponse(): void {
  isAwaitingResponse = false;
}
export function clearUnconfirmedOrder(): void {
  stopAwaitingResponse();
  saveObjectToStorage(UNCONFIRMED_ORDER, null);
}

type Cart = Pick<CartModel, 'itemCount' | 'errorMessage'>;
/** Returns true if the cart is empty without an error message. With a message, it is empty because its products are sold out. */
export const isCartEmptied = ({ itemCount, errorMessage }: Cart): boolean => itemCount === 0 && !errorMessage;

/**
 * Finds out whether the server has accepted the order. When the server accepts an order, it empties the cart. If the fetched cart
 * still has items, the server may accept the order later, but only for a few minutes.
 * Read `order` before you request the cart. Another window may delete the stored order in the meantime, and this window would then
 * show an empty cart instead of the order.
 */
export function resolveUnconfirmedOrder(order: UnconfirmedOrder | null, cart: Cart): void {
  if (!order || (cart.itemCount > 0 && Date.now() - order.sentAt < MAX_PROCESSING_MS)) return;
  clearUnconfirmedOrder();
  if (isCartEmptied(cart)) store.set(acceptedOrderWriteAtom, { isOnline: order.isOnline, sid: order.sid });
}
