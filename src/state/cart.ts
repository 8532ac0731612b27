import { atom } from 'jotai';
import { useMemo } from 'react';

import { readWriteAtoms, reading, selecting, store, useAtomValue, writing } from '@/core/atoms';
import type { CartItemModel, CartModel } from '@/core/records/cart';

import { subscriptionPlansReadAtom } from './vip-config';

type Cart = CartModel | null;

/** The present cart; null until it was asked for. */
export const [__cartAtom, cartReadAtom, cartWriteAtom] = readWriteAtoms<Cart>(null);
export const useCartData = reading(cartReadAtom);
export const useGetCartAtom = useCartData;
export const useSetCartAtom = writing(cartWriteAtom);

export const useCartItemCount = selecting(cartReadAtom, (cart) => cart?.itemCount ?? 0);
export const useCartProducts = selecting(cartReadAtom, (cart) => cart?.products);
export const useGetVirtualCartItems = selecting(cartReadAtom, (cart) => cart?.invisibleProducts);
export const useAppliedCouponCode = selecting(cartReadAtom, (cart) => cart?.coupon ?? '');
export const useIsCartIsLoading = selecting(cartReadAtom, (cart) => cart === null);
export const useIsVirtualProductOnlyPurchase = selecting(cartReadAtom, (cart) => cart?.isVirtualProductOnlyPurchase ?? false);
export const useIsKlvdProductOnlyPurchase = selecting(cartReadAtom, (cart) => {
  const dailyLines = cart?.products.filter((line) => line.klv_daily_only).length ?? 0;
  return dailyLines > 0 && dailyLines === cart?.nonVirtualItemCount;
});

/** One field of a product's line. A card redraws only when that field changes. */
function useLine<Selected>(entityId: string, select: (line: CartItemModel | undefined) => Selected): Selected {
  const fieldAtom = useMemo(
    () => atom((get) => select(get(cartReadAtom)?.products.find((line) => line.entity_id === entityId))),
    // The selectors below never change.
    // oxlint-disable-next-line react/exhaustive-deps
    [entityId],
  );
  return useAtomValue(fieldAtom);
}
export const useGetCartItemId = (entityId: string) => useLine(entityId, (line) => line?.cart_item_id ?? '');
export const useItemQuantityInCart = (entityId: string) => useLine(entityId, (line) => line?.buy_qty || 0);
export const useIsItemInCart = (entityId: string) => useLine(entityId, Boolean);
/** For the moment of asking: a page that only asks now and then is not drawn again with every change of the cart. */
export const isItemInCart = (entityId: string): boolean =>
  store.get(cartReadAtom)?.products.some((line) => line.entity_id === entityId) ?? false;
export function useIsItemInCartCallback(): typeof isItemInCart {
  useCartProducts();
  return isItemInCart;
}

/** The membership plan in the cart: a line that the shop sells as one today. */
const planInCartAtom = atom((get) => {
  const lines = get(cartReadAtom)?.invisibleProducts;
  if (!lines) return null;
  const plans = get(subscriptionPlansReadAtom) ?? [];
  for (const line of lines) {
    const plan = plans.find(({ productId }) => String(productId) === line.entity_id);
    if (plan) return { line, price: Number(plan.price) || 0 };
  }
  return undefined;
});
/** Its line, if there is one; null while the cart is not known. */
export const useGetSubscriptionProductInCart = selecting(planInCartAtom, (plan) => plan && plan.line);
export const useIsSubscriptionProductInCart = selecting(planInCartAtom, Boolean);

/** A plan of former times brings nothing any more. But it is charged: every total knows it, and it can be taken out. */
export const chargedPlanAtom = atom((get) => {
  const [line] = get(cartReadAtom)?.invisibleProducts ?? [];
  return get(planInCartAtom) ?? (line && { line, price: line.cart_subtotal });
});
export const useChargedPlanLine = selecting(chargedPlanAtom, (plan) => plan?.line);

/** The amount that thresholds compare with: the goods and a membership plan. */
export const useGetCartTotal = reading(
  atom((get) => Number(((get(cartReadAtom)?._cartTotal || 0) + (get(chargedPlanAtom)?.price ?? 0)).toFixed(2))),
);
