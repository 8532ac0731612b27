import type { PaymentStatus } from './payment-status';

/** What the page of an unpaid order shows. */
export interface UnpaidOrder {
  view: 'loading' | 'waiting' | 'gaveUp' | 'main' | 'paid' | 'cancelled';
  /** The last status that was heard of. */
  status: PaymentStatus | null;
  /** The newest question has no answer: the shopper may have paid. */
  isUnknown: boolean;
  /** When the page began to wait for money that may still come. */
  waitingSince: number | null;
}

export const UNASKED: UnpaidOrder = { view: 'loading', status: null, isUnknown: false, waitingSince: null };

/** How long money is waited for: by the clock, as the phone may show the bank's app meanwhile. */
const isWaitOver = (since: number, { pollInterval, pollLimit }: PaymentStatus, now: number): boolean => now - since >= pollInterval * pollLimit;

/** A question without an answer doesn't lengthen the wait. */
function goOnWaiting({ waitingSince }: UnpaidOrder, status: PaymentStatus, isUnknown: boolean, now: number): UnpaidOrder {
  const since = waitingSince ?? now;
  return { view: isWaitOver(since, status, now) ? 'gaveUp' : 'waiting', status, isUnknown, waitingSince: since };
}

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

export function hearOfPayment(order: UnpaidOrder, heard: PaymentStatus | null, now: number): UnpaidOrder {
  if (!heard) {
    const awaited = order.view === 'waiting' || order.view === 'gaveUp' ? order.status : null;
    return awaited ? goOnWaiting(order, awaited, true, now) : { ...order, view: 'main', isUnknown: true };
  }
  const answer = withFormerWords(heard, order.status);
  if (answer.state === 'awaited') return goOnWaiting(order, answer, false, now);
  const view = answer.state === 'notReceived' ? 'main' : answer.state;
  return { view, status: answer, isUnknown: false, waitingSince: answer.isOther ? (order.waitingSince ?? now) : null };
}

/** In how many milliseconds the shop is to be asked again; null where no money is waited for. That may be while the page shows another order, too. */
export function getNextQuestion({ view, status, isUnknown, waitingSince }: UnpaidOrder, now: number): number | null {
  if (!status || waitingSince === null || isWaitOver(waitingSince, status, now)) return null;
  const mayCome = view === 'waiting' || (view === 'main' && status.isOther && !isUnknown);
  return mayCome ? status.pollInterval - ((now - waitingSince) % status.pollInterval) : null;
}
