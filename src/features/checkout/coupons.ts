import { recordsOf } from '@/core/records/server-values';

import { useActiveCouponsQuery } from './active-coupons';

export interface Coupon {
  code: string;
  description?: string;
  tnc?: string;
}

export function useActiveCoupons(): Coupon[] {
  const { data } = useActiveCouponsQuery();
  const coupons = data?.active_coupons;
  return Array.isArray(coupons) ? recordsOf(coupons as Coupon[]).filter(({ code }) => typeof code === 'string') : [];
}
export const useCouponDataFromCode = (code: string): Coupon | undefined => useActiveCoupons().find((coupon) => coupon.code === code);
