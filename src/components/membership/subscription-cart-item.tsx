import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useAuthNavigation } from '@/components/sign-in/use-auth-navigation';
import { AppStrings } from '@/core/app-strings';
import { SubscriptionState } from '@/core/constants';
import { formatCompactPrice } from '@/core/product-service';
import type { Amount } from '@/core/records/server-values';
import { BorderRadius, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { useSubscriptionCartActions } from '@/features/membership/use-subscription-cart-actions';
import { usePriceText } from '@/state/app-init';
import { useChargedPlanItem } from '@/state/cart';
import { useIsLoggedIn } from '@/state/customer';
import { openPlansSheet } from '@/state/membership-sheet';
import { useStableWhilePlanUpdates, useSubscriptionState, useVipResubscriptionPlan } from '@/state/subscription';
import {
  useActiveVipSubscriptionPlan,
  useGetSelectedVipPlan,
  useSubscriptionAssets,
  useSubscriptionPlans,
  useVipTitle,
} from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

import { GoldGradient, OrvaneGradient } from './gradients';

const { Promotion, InCart, Extend, Resubscribe } = SubscriptionState;

/** Returns title, name and price of the plan to show. */
function useSubscriptionCartDisplayData(state: SubscriptionState): { title?: string | null; name?: string; price?: Amount } {
  const title = useVipTitle();
  const inCart = useStableWhilePlanUpdates(useChargedPlanItem());
  const { selectedVipPlan } = useGetSelectedVipPlan(inCart?.entity_id ?? '');
  const offered = useVipResubscriptionPlan();
  const active = useActiveVipSubscriptionPlan();
  const [first] = useSubscriptionPlans() ?? [];
  if (state === InCart) return { title, ...(selectedVipPlan ?? { price: inCart?.cart_subtotal }) };
  if (state === Extend) return active ?? {};
  return { title, ...(state === Resubscribe ? offered?.plan : first) };
}

const RowButton = ({ title, onPress, testID }: { title: string; onPress: () => void; testID: string }) => (
  <Pressable accessibilityRole="button" hitSlop={8} onPress={onPress} style={styles.button} testID={testID}>
    <Text style={styles.buttonText}>{title}</Text>
  </Pressable>
);

interface Props {
  /** True to hide the delete button, for a cart that contains only the membership plan. */
  hideDeleteButton?: boolean;
  hidePromotion?: boolean;
}

/** Membership row among the cart items: the plan in the cart, or a plan that can be added or extended. */
export function SubscriptionCartItem({ hideDeleteButton = false, hidePromotion = false }: Props) {
  const { subscriptionState } = useSubscriptionState();
  const isLoggedIn = useIsLoggedIn();
  const planItem = useChargedPlanItem();
  const state = useStableWhilePlanUpdates(planItem && isLoggedIn ? InCart : subscriptionState);
  const plan = useSubscriptionCartDisplayData(state);
  const priceText = usePriceText(formatCompactPrice);
  const labels = useSubscriptionLabels();
  const { logo } = useSubscriptionAssets();
  const hasPlans = Boolean(useSubscriptionPlans()?.length);
  const { navigateToSignIn } = useAuthNavigation();
  const { deleteFromCart, extendSubscription, resubscribe } = useSubscriptionCartActions({ signIn: navigateToSignIn });
  const [isPopupOpen, setPopupOpen] = useState(false);
  if (state === SubscriptionState.None || (state === Promotion && hidePromotion)) return null;
  const changePlan = () => openPlansSheet();
  return (
    <OrvaneGradient style={styles.planItem}>
      <View style={styles.row}>
        <View style={styles.logo}>
          <DynamicHeightImage source={{ uri: logo }} fallbackAspectRatio={3.2} />
        </View>
        <View style={styles.texts}>
          <Text style={styles.title}>{plan.title}</Text>
          {state === Promotion ? (
            <Pressable accessibilityRole="button" hitSlop={8} onPress={changePlan} style={styles.choice} testID="choosePlan">
              <Text style={styles.name}>{plan.name}</Text>
              <Icon name="caret-down" size={12} color={colors.extras.gold} />
            </Pressable>
          ) : (
            <Text style={styles.name}>{plan.name}</Text>
          )}
        </View>
        <View style={styles.end}>
          {formatCompactPrice(plan.price) !== '' && <Text style={styles.title}>{priceText(plan.price)}</Text>}
          {state === Promotion && (
            <Pressable accessibilityRole="button" hitSlop={8} onPress={changePlan} testID="addPlanButton">
              <GoldGradient style={styles.add}>
                <Text style={styles.addText}>{labels.add}</Text>
              </GoldGradient>
            </Pressable>
          )}
        </View>
      </View>
      {state !== Promotion && (
        <View style={styles.buttons}>
          {state === InCart && !hideDeleteButton && (
            <RowButton title={labels.delete} onPress={() => setPopupOpen(true)} testID="deleteButton" />
          )}
          {state === InCart && hasPlans && <RowButton title={labels.changePlan} onPress={changePlan} testID="changePlanButton" />}
          {state === Resubscribe && <RowButton title={labels.addToCart} onPress={() => void resubscribe()} testID="addToCartButton" />}
          {state === Extend && <RowButton title={labels.extendNow} onPress={() => void extendSubscription()} testID="extendButton" />}
        </View>
      )}
      <ConfirmationPopup
        visible={isPopupOpen}
        title={AppStrings.cart.REMOVE_SUBSCRIPTION_TITLE}
        message={AppStrings.cart.REMOVE_SUBSCRIPTION_MESSAGE}
        okText={AppStrings.confirmation.YES}
        cancelText={AppStrings.confirmation.NO}
        onOkPress={() => {
          setPopupOpen(false);
          void deleteFromCart();
        }}
        onClose={() => setPopupOpen(false)}
      />
    </OrvaneGradient>
  );
}

const styles = StyleSheet.create({
  planItem: { gap: 12, padding: 12, borderRadius: BorderRadius.LARGE },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  logo: { width: '25%' },
  texts: { flex: 1 },
  title: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.neutral.white },
  name: { ...typography.body.small, color: colors.neutral.white },
  choice: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  end: { alignItems: 'flex-end', gap: 6 },
  add: { paddingVertical: 4, paddingHorizontal: 16, borderRadius: 14 },
  addText: { ...typography.body.small, fontWeight: FontWeights.BOLD, color: colors.subscription.text_on_gold },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12 },
  button: {
    paddingVertical: 4,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: `${colors.neutral.white}80`,
    borderRadius: BorderRadius.EXTRA_LARGE,
  },
  buttonText: { ...typography.body.small, color: colors.neutral.white },
});
