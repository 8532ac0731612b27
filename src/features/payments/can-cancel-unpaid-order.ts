import type { UnpaidOrder } from './unpaid-order';

interface Rules {
  /** True if unpaid orders can generally be cancelled. `canCancel` in the payment status of an order takes precedence. */
  canCancelAnyOrder: boolean;
  /** True if "Edit Cart" is enabled for the order. The customer then can't cancel the order. */
  canEditCart: boolean;
}

/**
 * Returns whether the customer can cancel an unpaid order. This isn't possible after the app has given up waiting for the
 * payment, because the payment may still succeed.
 */
export const canCancelUnpaidOrder = ({ status, view }: UnpaidOrder, { canCancelAnyOrder, canEditCart }: Rules): boolean =>
  (status?.canCancel ?? canCancelAnyOrder) && !canEditCart && view !== 'gaveUp';
