import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { StorageKeys } from '@/core/constants';
import type { CartModel } from '@/core/records/cart';
import { isRecord } from '@/core/records/server-values';
import { getObjectFromStorage, saveObjectToStorage } from '@/core/storage';

import { getCustomerId } from './customer';

/** An order that was sent, and whose answer nobody has: the shop may have taken it. */
interface UnansweredOrder {
  customerId: string;
  /** Money is due through a gateway. */
  isOnline: boolean;
  /** The payment that was begun for it, as far as it is known. */
  sid?: string;
  sentAt: number;
}

const { UNANSWERED_ORDER } = StorageKeys;

/** A busy shop may take an order long after the app has given up waiting for the answer. */
const LATEST_MS = 5 * 60_000;

/** The order that turned out to be taken; the app leads there. */
export const [, takenOrderReadAtom, takenOrderWriteAtom] = readWriteAtoms<Pick<UnansweredOrder, 'isOnline' | 'sid'> | null>(null);
export const useTakenOrder = createValueHook(takenOrderReadAtom);

/** The shop still works on the order: a cart that comes meanwhile may be older than its answer. */
let isAwaitingAnswer = false;

export function getUnansweredOrder(): UnansweredOrder | null {
  if (isAwaitingAnswer) return null;
  const order = getObjectFromStorage(UNANSWERED_ORDER);
  return isRecord(order) && order.customerId === getCustomerId() ? (order as unknown as UnansweredOrder) : null;
}
export const isOrderUnanswered = (): boolean => getUnansweredOrder() !== null;

/** Before the order goes out: an app that is closed meanwhile has no answer either. */
export function saveUnansweredOrder(order: Pick<UnansweredOrder, 'isOnline' | 'sid'>): void {
  isAwaitingAnswer = true;
  saveObjectToStorage(UNANSWERED_ORDER, { ...order, customerId: getCustomerId(), sentAt: Date.now() });
}
/** No answer will come any more: from now on each cart that is asked for tells. */
export function stopAwaitingAnswer(): void {
  isAwaitingAnswer = false;
}
export function forgetUnansweredOrder(): void {
  stopAwaitingAnswer();
  saveObjectToStorage(UNANSWERED_ORDER, null);
}

type Cart = Pick<CartModel, 'itemCount' | 'errorMessage'>;
export const isCartEmptied = ({ itemCount, errorMessage }: Cart): boolean => itemCount === 0 && !errorMessage;

/**
 * A cart that the shop has emptied tells that it took the order; a full one only that it hasn't yet. The order is the
 * one that stood unanswered when the cart was asked for: another window may have had its answer meanwhile.
 */
export function resolveUnansweredOrder(order: UnansweredOrder | null, cart: Cart): void {
  if (!order || (cart.itemCount > 0 && Date.now() - order.sentAt < LATEST_MS)) return;
  forgetUnansweredOrder();
  if (isCartEmptied(cart)) store.set(takenOrderWriteAtom, { isOnline: order.isOnline, sid: order.sid });
}
