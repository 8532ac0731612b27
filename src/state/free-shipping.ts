import { AppStrings } from '@/core/app-strings';
import { asExactNumber } from '@/core/records/readers';
import type { Amount } from '@/core/records/server-values';

import { useFreeShippingMinAmount } from './app-init';
import { useIsKlvdProductOnlyPurchase } from './cart';
import { useHasActiveFreeShipping } from './customer';
import { useHasMembership } from './subscription';

/** Who has free shipping whatever the cart costs: members, whoever buys a membership with it, and whom the shop grants it. */
export function useHasFreeShipping(): boolean {
  const isEntitled = useHasActiveFreeShipping();
  return useHasMembership() || isEntitled;
}

/** The cart total from which all others have it, as the shop writes it. Null where it sets none; daily goods alone never earn it. */
export function useFreeShippingLimit(): Amount | null {
  const amount = useFreeShippingMinAmount();
  const hasOnlyDailyGoods = useIsKlvdProductOnlyPurchase();
  return amount && asExactNumber(amount) && !hasOnlyDailyGoods ? amount : null;
}

/** The same among the offers that a growing cart unlocks; "{X}" stands for what is still missing. */
export function getFreeShippingOffer(amount: unknown) {
  const { AWAY_FROM_FREE_SHIPPING, FREE_SHIPPING } = AppStrings.cart;
  const threshold = asExactNumber(amount);
  return threshold
    ? {
        type: 'free_shipping',
        icon: null,
        threshold,
        message: `{X} ${AWAY_FROM_FREE_SHIPPING}`,
        successMessage: FREE_SHIPPING,
        offerText: 'FREE SHIPPING',
        klv_only: true,
        non_vip_only: true,
      }
    : null;
}
