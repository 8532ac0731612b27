import { AppStrings } from '@/core/app-strings';
import { asExactNumber } from '@/core/records/readers';
import type { Amount } from '@/core/records/server-values';

import { useFreeShippingMinAmount } from './app-init';
import { useIsKlvdProductOnlyPurchase } from './cart';
import { useHasActiveFreeShipping } from './customer';
import { useHasMembership } from './subscription';

/**
 * Checks whether shipping is free regardless of the cart total. This applies to members, to customers with a membership plan in
 * the cart, and to customers to whom the server grants it.
 */
export function useHasFreeShipping(): boolean {
  const isEntitled = useHasActiveFreeShipping();
  return useHasMembership() || isEntitled;
}

/**
 * Returns the cart total from which shipping is free. Null if there is no such limit, or if the cart contains only KLV Daily
 * products, to which the limit doesn't apply. Check `useHasFreeShipping` first, because this hook ignores it.
 */
export function useFreeShippingLimit(): Amount | null {
  const amount = useFreeShippingMinAmount();
  const hasOnlyDailyProducts = useIsKlvdProductOnlyPurchase();
  return amount && asExactNumber(amount) && !hasOnlyDailyProducts ? amount : null;
}

/** Returns free shipping as an offer for larger carts. "{X}" in the message is replaced with the missing amount. */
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
