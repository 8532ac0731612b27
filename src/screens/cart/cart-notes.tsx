import { StyleSheet, View } from 'react-native';

import { SubscriptionState } from '@/core/constants';
import type { CartModel } from '@/core/records/cart';
import type { Amount } from '@/core/records/server-values';
import { useCartPromotion, useFreeShippingMinAmount, usePromotionCounter } from '@/state/app-init';
import { useGetCartTotal, useIsKlvdProductOnlyPurchase } from '@/state/cart';
import { useHasActiveFreeShipping } from '@/state/customer';
import { readThreshold, useCanShowProgressiveOffers } from '@/state/progressive-offers';
import { useSubscriptionState } from '@/state/subscription';

import { CartPromotion } from './cart-promotion';
import { EligibleForFreeShipping, FreeShippingMeter, PromotionCounter } from './meters';

const PLAN_STATES: SubscriptionState[] = [SubscriptionState.InCart, SubscriptionState.Updating];

/** The amount as the shop writes it; 0 is no target, nor is what is no number. */
const readTarget = (amount: unknown): Amount | null => (readThreshold(amount) ? (amount as Amount) : null);

/** The shop's target for this cart, where the footer doesn't tell of one already. */
function CartTarget() {
  const total = useGetCartTotal();
  const hasOnlyDailyGoods = useIsKlvdProductOnlyPurchase();
  const isEntitled = useHasActiveFreeShipping();
  const { subscriptionState, isActiveSubscriber } = useSubscriptionState();
  const promotion = usePromotionCounter();
  const target = readTarget(promotion?.target_amount);
  const limit = readTarget(useFreeShippingMinAmount());
  const isFreeForMember = isActiveSubscriber || PLAN_STATES.includes(subscriptionState);

  const canShipFreely = Boolean(limit) && !hasOnlyDailyGoods;
  return (
    <>
      {target ? (
        <PromotionCounter
          cartTotal={total}
          targetAmount={target}
          progressMessageTemplate={promotion?.progress_msg}
          successMessage={promotion?.success_msg}
        />
      ) : (
        limit && canShipFreely && !isEntitled && !isFreeForMember && <FreeShippingMeter limit={limit} totalAmount={total} />
      )}
      {isEntitled && (target || canShipFreely) && <EligibleForFreeShipping />}
    </>
  );
}

/** What the shop has to say about a cart with goods. */
export function CartNotes({ cart }: { cart: CartModel }) {
  const promotion = useCartPromotion();
  const hasOffers = useCanShowProgressiveOffers();
  if (cart.itemCount <= 0 || cart.isVirtualProductOnlyPurchase) return null;
  return (
    <View style={styles.notes}>
      <CartPromotion message={promotion?.info} urlKey={promotion?.url_key} />
      {!hasOffers && <CartTarget />}
    </View>
  );
}

const styles = StyleSheet.create({ notes: { gap: 8, marginBottom: 8 } });
