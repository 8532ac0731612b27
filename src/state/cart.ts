import { atom, useAtomValue } from 'jotai';
import { useCallback, useMemo } from 'react';

import { cellFamily, reading, selecting, writing } from '@/core/cells';
import type { CartItemModel, CartModel } from '@/core/records/cart';

import { useGetSelectedVipPlan, useSubscriptionPlanProductIds } from './vip-config';

type Cart = CartModel | null;

/** The present cart; null until it was asked for. */
export const [__cartAtom, cartReadAtom, cartWriteAtom] = cellFamily<Cart>(null);
export const useCartData = reading(cartReadAtom);
export const useGetCartAtom = useCartData;
export const useSetCartAtom = writing(cartWriteAtom);

export const useCartItemCount = selecting(cartReadAtom, (cart) => cart?.itemCount ?? 0);
export const useCartProducts = selecting(cartReadAtom, (cart) => cart?.products);
export const useGetVirtualCartItems = selecting(cartReadAtom, (cart) => cart?.invisibleProducts);
export const useAppliedCouponCode = selecting(cartReadAtom, (cart) => cart?.coupon ?? '');
export const useIsCartIsLoading = selecting(cartReadAtom, (cart) => cart === null);
export const useIsVirtualProductOnlyPurchase = selecting(
  cartReadAtom,
  (cart) => cart?.isVirtualProductOnlyPurchase ?? false,
);
export const useIsKlvdProductOnlyPurchase = selecting(cartReadAtom, (cart) => {
  const dailyLines = cart?.products.filter((line) => line.klv_daily_only).length ?? 0;
  return dailyLines > 0 && dailyLines === cart?.nonVirtualItemCount;
});

/** One field of a product's line. A card redraws only when that field changes. */
function useLine<Selected>(entityId: string, select: (line: CartItemModel | undefined) => Selected): Selected {
  const cell = useMemo(
    () => atom((get) => select(get(cartReadAtom)?.products.find((line) => line.entity_id === entityId))),
    // The selectors below never change.
    // oxlint-disable-next-line react/exhaustive-deps
    [entityId],
  );
  return useAtomValue(cell);
}
export const useGetCartItemId = (entityId: string) => useLine(entityId, (line) => line?.cart_item_id ?? '');
export const useItemQuantityInCart = (entityId: string) => useLine(entityId, (line) => line?.buy_qty || 0);
export const useIsItemInCart = (entityId: string) => useLine(entityId, Boolean);
export function useIsItemInCartCallback(): (entityId: string) => boolean {
  const products = useCartProducts();
  return useCallback((entityId) => products?.some((line) => line.entity_id === entityId) ?? false, [products]);
}

/** The line of a membership plan, if there is one; null while the cart is not known. */
export function useGetSubscriptionProductInCart() {
  const planIds = useSubscriptionPlanProductIds();
  const lines = useGetVirtualCartItems();
  return lines ? lines.find((line) => planIds.includes(line.entity_id)) : null;
}
export const useIsSubscriptionProductInCart = (): boolean => Boolean(useGetSubscriptionProductInCart());

const useGoodsTotal = selecting(cartReadAtom, (cart) => cart?._cartTotal || 0);
/** The amount that thresholds compare with: the goods and a membership plan. */
export function useGetCartTotal(): number {
  const goods = useGoodsTotal();
  const lines = useGetVirtualCartItems() ?? [];
  const { getSelectedVipPlan } = useGetSelectedVipPlan('');
  const plan = lines.map((line) => getSelectedVipPlan(line.entity_id)?.selectedVipPlan).find(Boolean);
  return Number((goods + Number(plan?.price || 0)).toFixed(2));
}
