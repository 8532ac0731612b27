import { useState } from 'react';
import { Platform, Pressable, StyleSheet, View } from 'react-native';

import { useAuthNavigation } from '@/components/sign-in/use-auth-navigation';
import { trimPriceZeros } from '@/core/product-service';
import type { SubscriptionPlan } from '@/core/records/plan';
import { Button, ButtonSize, ButtonTypes, FontWeights, Spinner, Text, colors, typography } from '@/design-system';
import { SHADOW_EXTRA_LIGHT } from '@/design-system/tokens';
import { useSubscriptionCartActions } from '@/features/membership/use-subscription-cart-actions';
import { usePriceText } from '@/state/app-init';
import { useGetSubscriptionProductInCart } from '@/state/cart';
import { saveSelectedPlan, useMembershipSheet } from '@/state/membership-sheet';
import { useIsMembershipUnknown, useSubscriptionState } from '@/state/subscription';
import { useActiveVipSubscriptionPlan, useSubscriptionPlanStyles, useSubscriptionPlans, useVipNotice } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

import { GradientBorder } from './gradient-border';
import { GoldGradientLarge } from './gradients';
import { LightHtml } from './light-html';

/** Delay in milliseconds before the sign-in opens on Android, so that the sheet around the list can close first. */
const SHEET_CLOSING_MS = 600;

interface TileProps {
  plan: SubscriptionPlan;
  isSelected: boolean;
  isInColumn: boolean;
  isOnWhite: boolean;
  onPress: () => void;
}

function PlanTile({ plan, isSelected, isInColumn, isOnWhite, onPress }: TileProps) {
  const priceText = usePriceText(trimPriceZeros);
  const { plan_item_subtext: style } = useSubscriptionPlanStyles();
  const { name, price, mrp, subText, productId } = plan;
  const onWhite = isOnWhite && !isSelected && styles.onWhite;
  return (
    <View style={!isInColumn && styles.share}>
      <Pressable
        accessibilityRole="radio"
        aria-checked={isSelected}
        onPress={onPress}
        style={[
          styles.tile,
          isInColumn && styles.wide,
          isInColumn && isSelected && styles.selected,
          isOnWhite && styles.solid,
          isOnWhite && isSelected && styles.filled,
        ]}
        testID={`vipPlan-${productId}`}
      >
        {isSelected && !isOnWhite && <GradientBorder />}
        <Text style={[styles.name, isOnWhite && styles.solidText, onWhite]}>{name}</Text>
        <View style={[isInColumn ? styles.pricesAtEnd : styles.prices, isOnWhite && styles.mrpFirst]}>
          <Text style={[styles.price, isOnWhite && styles.solidText, onWhite]}>{priceText(price)}</Text>
          {mrp ? <Text style={[styles.mrp, isOnWhite && styles.solidMrp, onWhite]}>{priceText(mrp)}</Text> : null}
        </View>
      </Pressable>
      {subText ? <LightHtml isSmall isCentred isOnWhite={isOnWhite} text={subText} style={style} /> : null}
    </View>
  );
}

interface BuyButtonProps {
  isRenewal: boolean;
  title: string;
  isInCart: boolean;
  isBusy: boolean;
  onPress: () => void;
}

function BuyButton({ isRenewal, title, isInCart, isBusy, onPress }: BuyButtonProps) {
  const press = { disabled: isBusy || isInCart, onPress, testID: 'subscriptionPlanBuyButton' };
  return isRenewal ? (
    <Button
      {...press}
      size={ButtonSize.SMALL}
      type={ButtonTypes.OUTLINE}
      accentColor={colors.subscription.brand}
      title={title}
      titleStyle={styles.renewText}
      containerStyle={styles.renew}
    />
  ) : (
    <GoldGradientLarge style={[styles.buy, isInCart && !isBusy && styles.disabled]}>
      <Pressable {...press} accessibilityRole="button" aria-busy={isBusy} style={styles.buyPress}>
        {isBusy ? <Spinner size="small" color={colors.subscription.gradient_bottom} /> : <Text style={styles.buyText}>{title}</Text>}
      </Pressable>
    </GoldGradientLarge>
  );
}

interface Props {
  /** `renew` lets a member extend the membership, with the same plan or another one. */
  mode?: 'new' | 'renew';
  /** True if the plans are in a column, false if they are in a row. */
  columnView?: boolean;
  onAddToCart?: () => void;
  /** Called when the request to add the plan to the cart has finished, successfully or not. */
  onUpdateComplete?: () => void;
  /**
   * Disables the button during the request, instead of showing the full-screen loader. The sheet around the list has to
   * block other taps.
   */
  useInPlaceLoader?: boolean;
  /** Called before a guest is asked to sign in, to close the sheet around the list. */
  onLeave?: () => void;
}

/** Lets the customer select a membership plan and add it to the cart. */
export function SubscriptionPlanList({
  mode = 'new',
  columnView = false,
  onAddToCart,
  onUpdateComplete,
  useInPlaceLoader = false,
  onLeave,
}: Props) {
  const isRenewal = mode === 'renew';
  const plans = useSubscriptionPlans() ?? [];
  const labels = useSubscriptionLabels();
  const notice = useVipNotice();
  const { plan_list_notice: noticeStyle } = useSubscriptionPlanStyles();
  const { navigateToSignIn } = useAuthNavigation();
  function signIn(): void {
    onLeave?.();
    if (onLeave && Platform.OS === 'android') setTimeout(navigateToSignIn, SHEET_CLOSING_MS);
    else navigateToSignIn();
  }
  const { addToCart } = useSubscriptionCartActions({ signIn, onUpdateComplete, useInPlaceLoader });
  const isAddingToCart = useSubscriptionState().isVipAddToCardUpdating && useInPlaceLoader;
  const inCart = useGetSubscriptionProductInCart()?.entity_id;
  // While the membership status is loading, disable the button, so that a member doesn't buy a second membership.
  // Replacing a plan that is already in the cart is safe.
  const isBlocked = useIsMembershipUnknown() && !inCart;
  const active = useActiveVipSubscriptionPlan()?.productId;
  const savedId = useMembershipSheet()?.selectedPlanId;
  const first = plans.find(({ productId }) => String(productId) === savedId) ?? plans[0];
  const [selected, setSelected] = useState(inCart ?? String((isRenewal ? active : first?.productId) ?? ''));
  if (!plans.length) return null;
  const isInCart = selected === inCart;
  const title = isInCart ? 'Already in Cart' : isRenewal ? labels.extendNow : labels.addToCart;

  function select(planId: string): void {
    setSelected(planId);
    saveSelectedPlan(planId);
  }
  async function buy(): Promise<void> {
    if (await addToCart(selected)) onAddToCart?.();
  }
  return (
    <View style={styles.list}>
      <View accessibilityRole="radiogroup" style={columnView ? styles.column : styles.row}>
        {plans.map((plan) => (
          <PlanTile
            key={plan.productId}
            plan={plan}
            isInColumn={columnView}
            isOnWhite={isRenewal}
            isSelected={String(plan.productId) === selected}
            onPress={() => select(String(plan.productId))}
          />
        ))}
      </View>
      {notice ? <LightHtml isSmall isOnWhite={isRenewal} text={notice} style={noticeStyle} /> : null}
      {selected !== '' && (
        <BuyButton
          isRenewal={isRenewal}
          title={title}
          isInCart={isInCart}
          isBusy={isAddingToCart || isBlocked}
          onPress={() => void buy()}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 16, marginTop: 32 },
  column: { gap: 12 },
  row: { flexDirection: 'row', gap: 10 },
  share: { flex: 1 },
  // The transparent border makes room for the GradientBorder of the selected tile.
  tile: { gap: 4, padding: 8, borderWidth: 2, borderColor: 'transparent', borderRadius: 10, backgroundColor: colors.subscription.veil },
  wide: { minHeight: 72, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 14 },
  selected: { minHeight: 70 },
  solid: {
    alignItems: 'center',
    padding: 10,
    borderWidth: 1,
    borderColor: colors.subscription.brand,
    backgroundColor: colors.neutral.white,
  },
  filled: { backgroundColor: colors.subscription.brand, ...SHADOW_EXTRA_LIGHT },
  solidText: { fontSize: 14, fontWeight: FontWeights.BOLD },
  solidMrp: { fontSize: 10, fontWeight: FontWeights.MEDIUM },
  onWhite: { color: colors.subscription.brand },
  name: {
    ...typography.body.default,
    fontSize: 13,
    flexShrink: 1,
    fontWeight: FontWeights.MEDIUM,
    textTransform: 'capitalize',
    color: colors.neutral.white,
  },
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', columnGap: 6 },
  mrpFirst: { flexDirection: 'row-reverse' },
  pricesAtEnd: { alignItems: 'flex-end', gap: 2 },
  price: { ...typography.title.bold, fontSize: 15, color: colors.neutral.white },
  mrp: { ...typography.strokedPrice.small, fontSize: 12, color: colors.neutral.white },
  buy: { marginVertical: 16, borderRadius: 12 },
  renew: { width: '50%', height: 47, alignSelf: 'center', marginVertical: 16, borderWidth: 2, borderRadius: 25 },
  renewText: { fontSize: 14, fontWeight: FontWeights.BOLD, color: colors.subscription.brand },
  disabled: { opacity: 0.75 },
  buyPress: { minHeight: 52, alignItems: 'center', justifyContent: 'center' },
  buyText: { ...typography.title.bold, color: colors.subscription.gradient_bottom },
});
