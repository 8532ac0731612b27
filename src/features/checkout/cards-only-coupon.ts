import { useIsFocused } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';

import { Queries } from '@/core/constants';
import { useCartCoupon, useOrderCoupon } from '@/state/coupon-mark';
import { runToTheEnd } from '@/state/payment-lock';
import { runMutation } from '@/state/query-client';

import { applyCouponMutation } from './apply-coupon';
import { PaymentCodes, type PaymentMethod } from './payment-methods';

/** The discount of some coupons is for card payments: no cash with them, nor with one of which nobody knows yet. */
const allow = (methods: PaymentMethod[], { isForCards }: { isForCards?: boolean }): PaymentMethod[] =>
  isForCards === false ? methods : methods.filter(({ code }) => code !== PaymentCodes.CASH_ON_DELIVERY);

/** The ways to pay that the coupon of the placed order allows. */
export const useMethodsForOrder = (methods: PaymentMethod[] = []) => allow(methods, useOrderCoupon());

/**
 * The ways to pay that the coupon of the cart allows. One that another phone has applied is applied once more: the shop
 * tells at no other time whether it is for cards.
 */
export function useMethodsForCart(methods: PaymentMethod[] = []) {
  const coupon = useCartCoupon();
  const { isFetching, isError, refetch } = useQuery({
    queryKey: [Queries.COUPON_MARK, coupon.code],
    queryFn: () => runToTheEnd(() => runMutation(applyCouponMutation, { couponCode: coupon.code })),
    enabled: useIsFocused() && coupon.isForCards === undefined,
    retry: false,
    gcTime: 0,
  });
  return { allowed: allow(methods, coupon), isAsking: isFetching, hasFailed: isError && !isFetching && coupon.isForCards === undefined, askAgain: refetch };
}
