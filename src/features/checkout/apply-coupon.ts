import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { store } from '@/core/atoms';
import { hasNoResponse, markNoResponse } from '@/core/errors';
import { asAnyRecord } from '@/core/records/readers';
import type { Flag } from '@/core/records/server-values';
import { to } from '@/core/result';
import { getCartMutation, publishCoupon } from '@/features/cart/cart-api';
import { appDataReadAtom } from '@/state/app-init';
import { rejectIfCustomerChanged } from '@/state/customer';
import { runQuietly } from '@/state/query-client';

import { cardsOnlyCouponWriteAtom } from './cards-only-coupon';

interface CouponResponse {
  /** Why the server rejected the coupon. */
  error?: unknown;
  success?: Flag;
  is_card_promotion?: Flag;
}

/** While bank offers are active, a request to apply a coupon needs version 2.2 in the `X-NI-VERSION` header, not the usual 3.0. */
const getHeaders = (): Record<string, string> =>
  store.get(appDataReadAtom)?.feature_new_ngenius_pg?.is_active ? { 'X-NI-VERSION': '2.2' } : {};

function applyCouponApi(couponCode: string): Promise<CouponResponse> {
  const memberId = appData.getRedOzazidMemberId();
  return Api.get<CouponResponse>({
    baseURL: apiEndpoints.getCartUrl(),
    endpoint: `/coupon/coupon_code/${encodeURIComponent(couponCode)}`,
    params: memberId ? { external_member_id: memberId } : {},
    headers: getHeaders(),
  });
}

/** Applies a coupon. If no usable response arrives, retries once: only the response says whether the coupon is for card payments. */
async function apply(couponCode: string): Promise<CouponResponse> {
  const call = () => to(rejectIfCustomerChanged(applyCouponApi(couponCode)));
  const [firstError, firstResponse] = await call();
  if (!firstError) return firstResponse;
  if (!hasNoResponse(firstError)) throw firstError;
  const [error, response] = await call();
  if (!error) return response;
  // The server may have applied the coupon anyway, so refetch the cart.
  await to(runQuietly(getCartMutation));
  throw markNoResponse(error);
}

export const applyCouponMutation = mutationOptions({
  mutationFn: ({ couponCode }: { couponCode: string }) => apply(couponCode),
  onSuccess({ success, is_card_promotion }, { couponCode }) {
    if (!success) return;
    store.set(cardsOnlyCouponWriteAtom, is_card_promotion ? couponCode : null);
    publishCoupon(couponCode);
  },
});

export const removeCouponMutation = mutationOptions({
  mutationFn: ({ couponCode }: { couponCode: string }) =>
    Api.get({
      baseURL: apiEndpoints.getCartUrl(),
      endpoint: `/coupon/remove/1/coupon_code/${encodeURIComponent(couponCode)}`,
      read: asAnyRecord,
    }),
  onSuccess: () => publishCoupon(''),
});
