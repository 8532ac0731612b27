import type { UnpaidOrder } from './unpaid-order';

interface Rules {
  /** What the shop says of all orders. Its word on this very one comes first. */
  canCancelAnyOrder: boolean;
  /** Goods can go back into the cart instead. */
  canEditCart: boolean;
}

/** A payment that was waited for in vain may still arrive: its order stands. */
export const canCancelUnpaidOrder = ({ status, view }: UnpaidOrder, { canCancelAnyOrder, canEditCart }: Rules): boolean =>
  (status?.canCancel ?? canCancelAnyOrder) && !canEditCart && view !== 'gaveUp';
