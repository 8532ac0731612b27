import { decrease, increase } from './cart-quantity';

it.each([
  ['kilograms without stray fractions', increase(0.7, { qty_increments: 0.1, min_sale_qty: 0.1 }), 0.8],
  ['less, as long as the smallest sale allows', decrease(0.3, { qty_increments: 0.1, min_sale_qty: 0.2 }), 0.2],
  ['nothing below the smallest sale', decrease(0.5, { qty_increments: 0.5, min_sale_qty: 0.5 }), 0],
  ['nothing when the step leaves a rest too small', decrease(1, { qty_increments: 0.75, min_sale_qty: 0.5 }), 0],
])('a quantity change results in %s', (_, quantity, expected) => expect(quantity).toBe(expected));
