import type { PaymentStatus } from './payment-status';

/** The state of the screen for an unpaid order. */
export interface UnpaidOrder {
  view: 'loading' | 'waiting' | 'gaveUp' | 'main' | 'paid' | 'cancelled';
  /** The last status that the server returned. */
  status: PaymentStatus | null;
  /** True if the last request didn't return the payment status. The customer may have paid already. */
  isUnknown: boolean;
  /** Number of times the status was requested again while waiting for the payment. */
  polls: number;
}

export const INITIAL_STATE: UnpaidOrder = { view: 'loading', status: null, isUnknown: false, polls: 0 };

/** Keeps waiting until the maximum number of requests is reached. Failed requests count as well, so that the wait doesn't get longer. */
const continueWaiting = ({ polls }: UnpaidOrder, status: PaymentStatus, isUnknown: boolean): UnpaidOrder => ({
  view: polls < status.pollLimit ? 'waiting' : 'gaveUp',
  status,
  isUnknown,
  polls,
});

/**
 * Keeps the message and the permissions of the previous response if the new response for the same order omits them. An omitted
 * `isPayOnDelivery` or `canEditCart` is read as false, so these two stay true for the order once they were true.
 */
function keepPreviousTexts(response: PaymentStatus, previous: PaymentStatus | null): PaymentStatus {
  if (previous?.orderId !== response.orderId) return response;
  return {
    ...response,
    message: response.message || previous.message,
    isPayOnDelivery: response.isPayOnDelivery || previous.isPayOnDelivery,
    canEditCart: response.canEditCart || previous.canEditCart,
    canCancel: response.canCancel ?? previous.canCancel,
  };
}

/** Returns the new state of the screen after a request for the payment status. `received` is null if the status is unknown. */
export function applyPaymentStatus(order: UnpaidOrder, received: PaymentStatus | null): UnpaidOrder {
  if (!received) {
    const awaited = order.view === 'waiting' || order.view === 'gaveUp' ? order.status : null;
    return awaited ? continueWaiting(order, awaited, true) : { ...order, view: 'main', isUnknown: true };
  }
  const response = keepPreviousTexts(received, order.status);
  if (response.state === 'awaited') return continueWaiting(order, response, false);
  const view = response.state === 'notReceived' ? 'main' : response.state;
  return { view, status: response, isUnknown: false, polls: response.isOther ? order.polls : 0 };
}

/**
 * Returns the polling interval in milliseconds, or null to stop polling. The app polls in the `waiting` view. It also polls in the
 * `main` view if the last response was about a different order than the one that the customer is paying, because that payment may
 * still succeed.
 */
export const getPollInterval = ({ view, status, isUnknown }: UnpaidOrder): number | null =>
  status && (view === 'waiting' || (view === 'main' && status.isOther && !isUnknown)) ? status.pollInterval : null;
