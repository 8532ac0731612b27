import { atom } from 'jotai';
import { useMemo } from 'react';

import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store, useAtomValue } from '@/core/atoms';
import type { CartItemModel, CartModel } from '@/core/records/cart';

import { subscriptionPlansReadAtom } from './vip-config';

type Cart = CartModel | null;

/** The current cart. Null until it has been fetched. `clearCartState` sets it back to null. */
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
  const dailyItems = cart?.products.filter((item) => item.klv_daily_only).length ?? 0;
  return dailyItems > 0 && dailyItems === cart?.nonVirtualItemCount;
});

/** Selects a single field of a cart item, so that a product card only re-renders when this field changes. */
function useCartItemField<Selected>(entityId: string, select: (item: CartItemModel | undefined) => Selected): Selected {
  const fieldAtom = useMemo(
    () => atom((get) => select(get(cartReadAtom)?.products.find((item) => item.entity_id === entityId))),
    // `select` is not a dependency: it may be a new function in each render, but it always selects the same field.
    // oxlint-disable-next-line react/exhaustive-deps
    [entityId],
  );
  return useAtomValue(fieldAtom);
}
export const useGetCartItemId = (entityId: string) => useCartItemField(entityId, (item) => item?.cart_item_id ?? '');
export const useItemQuantityInCart = (entityId: string) => useCartItemField(entityId, (item) => item?.buy_qty || 0);
export const useIsItemInCart = (entityId: string) => useCartItemField(entityId, Boolean);
/** Checks whether a product is in the cart at the moment of the call. Unlike a hook, this causes no re-render when the cart changes. */
export const isItemInCart = (entityId: string): boolean =>
  store.get(cartReadAtom)?.products.some((item) => item.entity_id === entityId) ?? false;
/** Returns `isItemInCart`, and re-renders the component when the products in the cart change. */
export function useIsItemInCartCallback(): typeof isItemInCart {
  useCartProducts();
  return isItemInCart;
}

/** The membership plan in the cart, if customers can still buy this plan. */
const planInCartAtom = atom((get) => {
  const items = get(cartReadAtom)?.invisibleProducts;
  if (!items) return null;
  const plans = get(subscriptionPlansReadAtom) ?? [];
  for (const item of items) {
    const plan = plans.find(({ productId }) => String(productId) === item.entity_id);
    if (plan) return { item, price: Number(plan.price) || 0 };
  }
  return undefined;
});
/** The cart item of a membership plan that customers can still buy. Undefined without such a plan, null before the cart is fetched. */
export const useGetSubscriptionProductInCart = createSelectorHook(planInCartAtom, (plan) => plan && plan.item);
export const useIsSubscriptionProductInCart = createSelectorHook(planInCartAtom, Boolean);

/**
 * The membership plan in the cart, even if the company no longer sells it. A discontinued plan has no benefits, but the customer
 * would still pay for it. Therefore, the total includes it and customers can remove it.
 */
export const chargedPlanAtom = atom((get) => {
  const [item] = get(cartReadAtom)?.invisibleProducts ?? [];
  return get(planInCartAtom) ?? (item && { item, price: item.cart_subtotal });
});
export const useChargedPlanItem = createSelectorHook(chargedPlanAtom, (plan) => plan?.item);

/** The total of the products and the membership plan. It is compared with limits, such as the one for free shipping. */
export const useGetCartTotal = createValueHook(
  atom((get) => Number(((get(cartReadAtom)?._cartTotal || 0) + (get(chargedPlanAtom)?.price ?? 0)).toFixed(2))),
);
