import type { Price } from '../money';

/** The membership plans. `mrp` is the price before the discount. */
export const plans: { id: string; name: string; months: number; price: Price; mrp: Price }[] = [
  { id: '9001', name: '3 months', months: 3, price: { IN: 149, AE: 19, OM: 1.9 }, mrp: { IN: 299, AE: 39, OM: 3.9 } },
  { id: '9002', name: '12 months', months: 12, price: { IN: 449, AE: 59, OM: 5.9 }, mrp: { IN: 999, AE: 129, OM: 12.9 } },
];
