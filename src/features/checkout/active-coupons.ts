import { mutationOptions, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { Queries } from '@/core/constants';
import { asListOf, asRecord, asText } from '@/core/records/readers';
import { rejectIfCustomerChanged } from '@/state/customer';
import { queryClient } from '@/state/query-client';

export interface Coupon {
  code: string;
  description?: string;
  tnc?: string;
}
const asCoupon = asRecord<Coupon>({ code: asText, description: asText, tnc: asText }, ['code']);

export const getActiveCouponsApi = () =>
  Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/getActiveCoupons',
    params: appData.getRedOzazidMemberId() ? { external_member_id: appData.getRedOzazidMemberId() } : {},
    read: asRecord({ active_coupons: asListOf(asCoupon) }),
  });

export const getActiveCouponsQueryKey = () => [Queries.ACTIVE_COUPONS] as const;

const fetchCoupons = () => rejectIfCustomerChanged(getActiveCouponsApi());

/** Refetches the coupons when a screen opens, because they depend on the cart. */
export const useActiveCouponsQuery = () =>
  useQuery({ queryKey: getActiveCouponsQueryKey(), queryFn: fetchCoupons, staleTime: 0, gcTime: 0 });

const NONE: Coupon[] = [];
export const useActiveCoupons = (): Coupon[] => useActiveCouponsQuery().data?.active_coupons ?? NONE;
export const useCouponDataFromCode = (code: string): Coupon | undefined => useActiveCoupons().find((coupon) => coupon.code === code);

/** Refetches the coupons and updates the screens that show them. */
export const activeCouponsMutation = mutationOptions({
  mutationFn: fetchCoupons,
  onSuccess: (response) => void queryClient.setQueriesData({ queryKey: getActiveCouponsQueryKey() }, response),
});
