import { StyleSheet, View } from 'react-native';

import type { CartModel } from '@/core/records/cart';
import { asExactNumber } from '@/core/records/readers';
import { useCartPromotion, usePromotionCounter } from '@/state/app-init';
import { useGetCartTotal } from '@/state/cart';
import { useHasActiveFreeShipping } from '@/state/customer';
import { useFreeShippingLimit, useHasFreeShipping } from '@/state/free-shipping';
import { useCanShowProgressiveOffers } from '@/state/progressive-offers';
import { useSubscriptionState } from '@/state/subscription';

import { CartPromotion } from './cart-promotion';
import { EligibleForFreeShipping, FreeShippingMeter, PromotionCounter } from './meters';

/**
 * Progress towards the promotion target, or else towards free shipping.
 * The promotion target does not apply to a cart with only a membership plan.
 */
function CartTarget({ hasProducts }: { hasProducts: boolean }) {
  const total = useGetCartTotal();
  const promotion = usePromotionCounter();
  const freeShippingLimit = useFreeShippingLimit();
  const hasFreeShipping = useHasFreeShipping();
  const isEntitled = useHasActiveFreeShipping();
  const { isVipAddToCardUpdating } = useSubscriptionState();
  const target = promotion?.target_amount;
  const hasTarget = hasProducts && target !== undefined && Boolean(asExactNumber(target));
  return (
    <>
      {hasTarget ? (
        <PromotionCounter
          cartTotal={total}
          targetAmount={target}
          progressMessageTemplate={promotion?.progress_msg}
          successMessage={promotion?.success_msg}
        />
      ) : (
        freeShippingLimit &&
        !hasFreeShipping &&
        !isVipAddToCardUpdating && <FreeShippingMeter limit={freeShippingLimit} totalAmount={total} />
      )}
      {isEntitled && (hasTarget || freeShippingLimit) && <EligibleForFreeShipping />}
    </>
  );
}

/** Promotion message and progress bar above a filled cart. With progressive offers, the progress bar is in the footer instead. */
export function CartNotes({ cart }: { cart: CartModel }) {
  const promotion = useCartPromotion();
  const hasOffers = useCanShowProgressiveOffers();
  const hasProducts = !cart.isVirtualProductOnlyPurchase;
  if (cart.itemCount <= 0) return null;
  return (
    <View style={styles.notes}>
      {hasProducts && <CartPromotion message={promotion?.info} urlKey={promotion?.url_key} />}
      {!hasOffers && <CartTarget hasProducts={hasProducts} />}
    </View>
  );
}

const styles = StyleSheet.create({ notes: { gap: 8, marginBottom: 8 } });
