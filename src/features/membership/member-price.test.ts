import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';

import { getMemberAmountOfLine, getMemberPrice, getMemberPriceOfLine } from './member-price';

test.each([
  ['money back', 40, 25, 40, 40],
  ['a lower price', 0, 25, 460, 25],
  ['nothing', 0, 0, 0, 0],
])('benefit that members see: %s', (_, cashback, discount, amount, benefit) => {
  const line = { vip_price_subtotal: 460, vip_price_cashback_subtotal: cashback, vip_price_discount_subtotal: discount } as CartItemModel;
  const product = {
    in_stock: true,
    subscriptionPrice: 460,
    subscriptionCashback: cashback,
    subscriptionDiscount: discount,
  } as ProductModel;
  expect(getMemberAmountOfLine(line)).toBe(amount);
  expect([getMemberPriceOfLine(line), getMemberPrice(product)]).toEqual([
    { price: 460, benefit },
    { price: 460, benefit },
  ]);
});
