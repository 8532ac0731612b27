import { decrease, increase } from './cart-quantity';

it.each([
  ['causes no floating-point errors in kilograms', increase(0.7, { qty_increments: 0.1, min_sale_qty: 0.1 }), 0.8],
  ['can reach the minimum quantity', decrease(0.3, { qty_increments: 0.1, min_sale_qty: 0.2 }), 0.2],
  ['removes the item if the quantity was at the minimum', decrease(0.5, { qty_increments: 0.5, min_sale_qty: 0.5 }), 0],
  ['removes the item if the next smaller quantity is below the minimum', decrease(1, { qty_increments: 0.75, min_sale_qty: 0.5 }), 0],
])('a quantity change %s', (_, quantity, expected) => expect(quantity).toBe(expected));
