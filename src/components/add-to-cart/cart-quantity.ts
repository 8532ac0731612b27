import type { ProductModel } from '@/core/records/product';

/** Rounds away floating-point errors of quantities in kilograms: 0.3 - 0.1 must be 0.2. */
const roundQuantity = (quantity: number): number => Math.round(quantity * 1000) / 1000;

type Steps = Pick<ProductModel, 'qty_increments' | 'min_sale_qty'>;

export function increase(quantity: number, { qty_increments: step }: Steps): number {
  return roundQuantity(quantity + (step || 0));
}

/** Returns the next smaller quantity, or 0 if the cart item has to be removed. */
export function decrease(quantity: number, { qty_increments: step, min_sale_qty: minimum }: Steps): number {
  const next = roundQuantity(quantity - (step || 0));
  return next <= 0 || next < (minimum || 0) ? 0 : next;
}
