import { decrease, increase } from './cart-quantity';

it.each([
  ['an increase causes no floating-point errors in kilograms', increase(0.7, { qty_increments: 0.1, min_sale_qty: 0.1 }), 0.8],
  ['a decrease can reach the minimum quantity', decrease(0.3, { qty_increments: 0.1, min_sale_qty: 0.2 }), 0.2],
  ['a decrease from the minimum quantity removes the item', decrease(0.5, { qty_increments: 0.5, min_sale_qty: 0.5 }), 0],
  ['a decrease to less than the minimum quantity removes the item', decrease(1, { qty_increments: 0.75, min_sale_qty: 0.5 }), 0],
])('%s', (_, quantity, expected) => expect(quantity).toBe(expected));
