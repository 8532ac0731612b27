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

export function hearOfPayment(order: UnpaidOrder, answer: PaymentStatus | null): UnpaidOrder {
  if (!answer) {
    const awaited = order.view === 'waiting' ? order.status : null;
    return awaited ? goOnWaiting(order, awaited, true) : { ...order, view: 'main', isUnknown: true };
  }
  if (answer.state === 'awaited') return goOnWaiting(order, answer, false);
  const view = answer.state === 'notReceived' ? 'main' : answer.state;
  return { view, status: answer, isUnknown: false, polls: answer.isOther ? order.polls + 1 : UNASKED.polls };
}

/** Whether money may come while the page stands: also where it shows another order than that of the payment. */
export const isAwaited = ({ view, status, isUnknown, polls }: UnpaidOrder): boolean =>
  view === 'waiting' || Boolean(view === 'main' && status?.isOther && !isUnknown && polls < status.pollLimit);
