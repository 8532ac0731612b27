import { atom } from 'jotai';
import { useMemo } from 'react';

import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store, useAtomValue } from '@/core/atoms';
import type { CartItemModel, CartModel } from '@/core/records/cart';

import { subscriptionPlansReadAtom } from './vip-config';

type Cart = CartModel | null;

/** The current cart. Null until it has been fetched. */
export const [__cartAtom, cartReadAtom, cartWriteAtom] = readWriteAtoms<Cart>(null);
export const useCartData = createValueHook(cartReadAtom);
export const useGetCartAtom = useCartData;
export const useSetCartAtom = createSetterHook(cartWriteAtom);

export const useCartItemCount = createSelectorHook(cartReadAtom, (cart) => cart?.itemCount ?? 0);
export const useCartProducts = createSelectorHook(cartReadAtom, (cart) => cart?.products);
export const useGetVirtualCartItems = createSelectorHook(cartReadAtom, (cart) => cart?.invisibleProducts);
export const useAppliedCouponCode = createSelectorHook(cartReadAtom, (cart) => cart?.coupon ?? '');
export const useIsCartIsLoading = createSelectorHook(cartReadAtom, (cart) => cart === null);
export const useIsVirtualProductOnlyPurchase = createSelectorHook(cartReadAtom, (cart) => cart?.isVirtualProductOnlyPurchase ?? false);
export const useIsKlvdProductOnlyPurchase = createSelectorHook(cartReadAtom, (cart) => {
  const dailyLines = cart?.products.filter((line) => line.klv_daily_only).length ?? 0;
  return dailyLines > 0 && dailyLines === cart?.nonVirtualItemCount;
});

/** Selects a single field of a cart item, so that a product card only re-renders when this field changes. */
function useLine<Selected>(entityId: string, select: (line: CartItemModel | undefined) => Selected): Selected {
  const fieldAtom = useMemo(
    () => atom((get) => select(get(cartReadAtom)?.products.find((line) => line.entity_id === entityId))),
    // `select` is no dependency, because the selectors below never change.
    // oxlint-disable-next-line react/exhaustive-deps
    [entityId],
  );
  return useAtomValue(fieldAtom);
}
export const useGetCartItemId = (entityId: string) => useLine(entityId, (line) => line?.cart_item_id ?? '');
export const useItemQuantityInCart = (entityId: string) => useLine(entityId, (line) => line?.buy_qty || 0);
export const useIsItemInCart = (entityId: string) => useLine(entityId, Boolean);
/** Checks whether a product is in the cart at the moment of the call. Unlike a hook, this causes no re-render when the cart changes. */
export const isItemInCart = (entityId: string): boolean =>
  store.get(cartReadAtom)?.products.some((line) => line.entity_id === entityId) ?? false;
export function useIsItemInCartCallback(): typeof isItemInCart {
  useCartProducts();
  return isItemInCart;
}

/** The membership plan in the cart, if it is still on sale. */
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
/** The cart item of a membership plan that is still on sale, or undefined if there is none. Null until the cart has been fetched. */
export const useGetSubscriptionProductInCart = createSelectorHook(planInCartAtom, (plan) => plan && plan.line);
export const useIsSubscriptionProductInCart = createSelectorHook(planInCartAtom, Boolean);

/**
 * The membership plan in the cart, even if it is no longer on sale. Such a plan has no benefits but is still charged,
 * so every total includes it and customers can remove it.
 */
export const chargedPlanAtom = atom((get) => {
  const [line] = get(cartReadAtom)?.invisibleProducts ?? [];
  return get(planInCartAtom) ?? (line && { line, price: line.cart_subtotal });
});
export const useChargedPlanItem = createSelectorHook(chargedPlanAtom, (plan) => plan?.line);

/** The amount that is compared with thresholds, such as the free shipping limit: products plus membership plan. */
export const useGetCartTotal = createValueHook(
  atom((get) => Number(((get(cartReadAtom)?._cartTotal || 0) + (get(chargedPlanAtom)?.price ?? 0)).toFixed(2))),
);
