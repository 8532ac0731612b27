import type { PaymentStatus } from './payment-status';

/** What the page of an unpaid order shows. */
export interface UnpaidOrder {
  view: 'loading' | 'waiting' | 'gaveUp' | 'main' | 'paid' | 'cancelled';
  /** The last status that was heard of. */
  status: PaymentStatus | null;
  /** The newest question has no answer: the shopper may have paid. */
  isUnknown: boolean;
  /** How often an awaited payment was asked for again. */
  polls: number;
}

export const UNASKED: UnpaidOrder = { view: 'loading', status: null, isUnknown: false, polls: -1 };

/** Waits for a payment only so long; a question without an answer counts as one, too. */
function goOnWaiting({ polls }: UnpaidOrder, status: PaymentStatus, isUnknown: boolean): UnpaidOrder {
  const next = polls + 1;
  return { view: next >= status.pollLimit ? 'gaveUp' : 'waiting', status, isUnknown, polls: next };
}

/** The shop tells of the newest unpaid order. Once it names an older one, ours is no longer unpaid. */
const isSettled = (orderId: string, answer: PaymentStatus): boolean => answer.orderId !== '' && Number(answer.orderId) < Number(orderId);

/** `begunFor` is the order that the payment was begun for, as far as it is known: it may be paid before the first question. */
export function hearOfPayment(order: UnpaidOrder, answer: PaymentStatus | null, begunFor = ''): UnpaidOrder {
  const awaited = order.view === 'waiting' ? order.status : null;
  if (!answer) {
    return awaited ? goOnWaiting(order, awaited, true) : { ...order, view: 'main', isUnknown: true };
  }
  const orderId = order.view === 'loading' ? begunFor : (awaited?.orderId ?? '');
  if (isSettled(orderId, answer)) return { view: 'paid', status: { ...answer, orderId }, isUnknown: false, polls: UNASKED.polls };
  if (answer.state === 'awaited') return goOnWaiting(order, answer, false);
  const view = answer.state === 'notReceived' ? 'main' : answer.state;
  return { view, status: answer, isUnknown: false, polls: UNASKED.polls };
}
