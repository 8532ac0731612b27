import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { store } from '@/core/cells';
import type { Switch } from '@/core/records/server-values';
import { publishCart } from '@/features/cart/cart-api';
import { appDataReadAtom } from '@/state/app-init';
import { cartReadAtom } from '@/state/cart';

interface CouponAnswer {
  /** Why the code does not hold. */
  error?: unknown;
  success?: Switch;
  is_card_promotion?: Switch;
}

/** Without the bank's offers the shop takes coupons by its older rules. */
const getHeaders = (): Record<string, string> =>
  store.get(appDataReadAtom)?.feature_new_ngenius_pg?.is_active ? { 'X-NI-VERSION': '2.2' } : {};

export const couponApplication = mutationOptions({
  mutationFn({ couponCode }: { couponCode: string }) {
    const memberId = appData.getRedOzazidMemberId();
    return Api.get<CouponAnswer>({
      baseURL: apiEndpoints.getCartUrl(),
      endpoint: `/coupon/coupon_code/${encodeURIComponent(couponCode)}`,
      params: memberId ? { external_member_id: memberId } : {},
      headers: getHeaders(),
    });
  },
  onSuccess(answer, { couponCode }) {
    const cart = store.get(cartReadAtom);
    if (answer.success && cart) publishCart({ ...cart, coupon: couponCode });
  },
});
