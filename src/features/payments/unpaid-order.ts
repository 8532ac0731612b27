import type { PaymentStatus } from './payment-status';

/** What the page of an unpaid order shows. */
export interface UnpaidOrder {
  view: 'loading' | 'waiting' | 'gaveUp' | 'main' | 'paid' | 'cancelled';
  /** The last status that was heard of. */
  status: PaymentStatus | null;
  /** The newest question has no answer: the shopper may have paid. */
  isUnknown: boolean;
  /** How often the shop was asked again for money that may still come. */
  polls: number;
}

export const UNASKED: UnpaidOrder = { view: 'loading', status: null, isUnknown: false, polls: 0 };

/** A question without an answer doesn't lengthen the wait. */
const goOnWaiting = ({ polls }: UnpaidOrder, status: PaymentStatus, isUnknown: boolean): UnpaidOrder => ({
  view: polls < status.pollLimit ? 'waiting' : 'gaveUp',
  status,
  isUnknown,
  polls,
});

/** What the shop has said and allowed holds on where its next answer on the same order leaves it out. */
function withFormerWords(answer: PaymentStatus, former: PaymentStatus | null): PaymentStatus {
  if (former?.orderId !== answer.orderId) return answer;
  return {
    ...answer,
    message: answer.message || former.message,
    isPayOnDelivery: answer.isPayOnDelivery || former.isPayOnDelivery,
    canEditCart: answer.canEditCart || former.canEditCart,
    canCancel: answer.canCancel ?? former.canCancel,
  };
}

export function hearOfPayment(order: UnpaidOrder, heard: PaymentStatus | null): UnpaidOrder {
  if (!heard) {
    const awaited = order.view === 'waiting' || order.view === 'gaveUp' ? order.status : null;
    return awaited ? goOnWaiting(order, awaited, true) : { ...order, view: 'main', isUnknown: true };
  }
  const answer = withFormerWords(heard, order.status);
  if (answer.state === 'awaited') return goOnWaiting(order, answer, false);
  const view = answer.state === 'notReceived' ? 'main' : answer.state;
  return { view, status: answer, isUnknown: false, polls: answer.isOther ? order.polls : 0 };
}

/** Every how many milliseconds the shop is to be asked again; null where no money is waited for. That may be while the page shows another order, too. */
export const getPollInterval = ({ view, status, isUnknown }: UnpaidOrder): number | null =>
  status && (view === 'waiting' || (view === 'main' && status.isOther && !isUnknown)) ? status.pollInterval : null;
