import { Suspense, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useAuthNavigation } from '@/components/sign-in/use-auth-navigation';
import type { SubscriptionPlan } from '@/core/records/plan';
import { BorderRadius, FontWeights, Text, colors, typography } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';
import { usePlanActions } from '@/features/membership/use-plan-actions';
import { useCurrency } from '@/state/app-init';
import { useGetSubscriptionProductInCart } from '@/state/cart';
import { useActiveVipSubscriptionPlan, useSubscriptionPlans, useVipNotice } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

import { GoldGradient } from './gradients';

const onDark = { div: { color: colors.neutral.white, fontSize: 12, textAlign: 'center' } } as const;

export const LightHtml = ({ text }: { text: string }) => (
  <Suspense>
    <LazyHTML body={`<div>${text}</div>`} tagsStyles={onDark} enableProperListFormatting />
  </Suspense>
);

function PlanTile({ plan, isSelected, onPress }: { plan: SubscriptionPlan; isSelected: boolean; onPress: () => void }) {
  const currency = useCurrency();
  const { name, price, mrp, subText, productId } = plan;
  return (
    <View>
      <Pressable
        accessibilityRole="radio"
        aria-checked={isSelected}
        onPress={onPress}
        style={[styles.tile, isSelected && styles.selected]}
        testID={`vipPlan-${productId}`}
      >
        <Text style={styles.name}>{name}</Text>
        <View style={styles.prices}>
          <Text style={styles.price}>{`${currency}${price}`}</Text>
          {mrp ? <Text style={styles.mrp}>{`${currency}${mrp}`}</Text> : null}
        </View>
      </Pressable>
      {subText ? <LightHtml text={subText} /> : null}
    </View>
  );
}

interface Props {
  /** A member extends the plan that runs. */
  mode?: 'new' | 'renew';
  onAdded: () => void;
}

/** The plans for sale: one is chosen and put into the cart. */
export function SubscriptionPlanList({ mode = 'new', onAdded }: Props) {
  const plans = useSubscriptionPlans() ?? [];
  const labels = useSubscriptionLabels();
  const notice = useVipNotice();
  const { navigateToSignIn } = useAuthNavigation();
  const { addToCart } = usePlanActions({ signIn: navigateToSignIn });
  const inCart = useGetSubscriptionProductInCart()?.entity_id;
  const active = useActiveVipSubscriptionPlan()?.productId;
  const [chosen, setChosen] = useState<string | null>(null);
  const ids = plans.map(({ productId }) => String(productId));
  const selected = [chosen, inCart, mode === 'renew' ? String(active) : null].find((id) => id && ids.includes(id)) ?? ids[0];
  if (!selected) return null;
  const isInCart = selected === inCart;

  async function buy(planId: string): Promise<void> {
    if (await addToCart(planId)) onAdded();
  }
  return (
    <View style={styles.list}>
      {plans.map((plan) => (
        <PlanTile key={plan.productId} plan={plan} isSelected={String(plan.productId) === selected} onPress={() => setChosen(String(plan.productId))} />
      ))}
      {notice ? <LightHtml text={notice} /> : null}
      <GoldGradient style={[styles.buy, isInCart && styles.disabled]}>
        <Pressable accessibilityRole="button" disabled={isInCart} onPress={() => void buy(selected)} style={styles.buyPress} testID="subscriptionPlanBuyButton">
          <Text style={styles.buyText}>{isInCart ? 'Already in Cart' : mode === 'renew' ? labels.extendNow : labels.addToCart}</Text>
        </Pressable>
      </GoldGradient>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 12 },
  tile: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 16,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: BorderRadius.EXTRA_LARGE,
    backgroundColor: colors.subscription.brand,
  },
  selected: { borderColor: colors.subscription.gold },
  name: { ...typography.body.default, flexShrink: 1, fontWeight: FontWeights.MEDIUM, textTransform: 'capitalize', color: colors.neutral.white },
  prices: { alignItems: 'flex-end' },
  price: { ...typography.title.bold, color: colors.neutral.white },
  mrp: { ...typography.strokedPrice.small, color: colors.neutral.white },
  buy: { marginTop: 8, borderRadius: 12 },
  disabled: { opacity: 0.75 },
  buyPress: { minHeight: 52, alignItems: 'center', justifyContent: 'center' },
  buyText: { ...typography.title.bold, color: colors.subscription.gradient_bottom },
});
