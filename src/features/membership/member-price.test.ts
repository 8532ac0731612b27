import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';

import { getMemberAmountOfCartItem, getMemberPrice, getMemberPriceOfCartItem } from './member-price';

test.each([
  ['the cashback, even if there is also a discount', 40, 25, 40, 40],
  ['the discount if there is no cashback', 0, 25, 460, 25],
  ['zero without cashback and discount', 0, 0, 0, 0],
])('the benefit for members is %s', (_, cashback, discount, amount, benefit) => {
  const cartItem = {
    vip_price_subtotal: 460,
    vip_price_cashback_subtotal: cashback,
    vip_price_discount_subtotal: discount,
  } as CartItemModel;
  const product = {
    in_stock: true,
    subscriptionPrice: 460,
    subscriptionCashback: cashback,
    subscriptionDiscount: discount,
  } as ProductModel;
  expect(getMemberAmountOfCartItem(cartItem)).toBe(amount);
  expect([getMemberPriceOfCartItem(cartItem), getMemberPrice(product)]).toEqual([
    { price: 460, benefit },
    { price: 460, benefit },
  ]);
});
