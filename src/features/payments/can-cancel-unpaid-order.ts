import type { UnpaidOrder } from './unpaid-order';

interface Rules {
  /** The server's setting for all orders. A setting for this order takes precedence. */
  canCancelAnyOrder: boolean;
  /** The customer can put the products back into the cart instead. */
  canEditCart: boolean;
}

/** An order can't be cancelled after the app has given up waiting for its payment, because the payment may still succeed. */
export const canCancelUnpaidOrder = ({ status, view }: UnpaidOrder, { canCancelAnyOrder, canEditCart }: Rules): boolean =>
  (status?.canCancel ?? canCancelAnyOrder) && !canEditCart && view !== 'gaveUp';
