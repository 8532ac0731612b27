import dayjs from 'dayjs';
import { StyleSheet, View } from 'react-native';

import { SubscriptionState } from '@/core/constants';
import { FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';
import { useBottomInset } from '@/design-system/bottom-inset';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { Image } from '@/design-system/image';
import { useCurrency } from '@/state/app-init';
import { closeMembershipSheet, useMembershipSheet, type SubscriptionBenefitProduct } from '@/state/membership-sheet';
import { useActiveSubscriptions, useIsActiveSubscriber, useSubscriptionState, useVipSavingsAmount } from '@/state/subscription';
import { useSubscriptionAssets } from '@/state/vip-config';
import { useSubscriptionLabels, useVipExpiryInfo } from '@/state/vip-texts';

import { GoldGradient, OrvaneGradient } from './gradients';
import { SubscriptionPlanAddedPopup } from './plan-added-popup';
import { SubscriptionPlanList } from './plan-list';

/** What a product costs everybody, and what a member has of it. */
function Benefit({ product }: { product: SubscriptionBenefitProduct }) {
  const currency = useCurrency();
  const { regularPrice, andYouGet, discountType } = useSubscriptionLabels();
  const { medium_image, sellingPrice, subscriptionPrice, benefit } = product;
  return (
    <View style={styles.benefit}>
      <Image source={{ uri: medium_image }} contentFit="cover" style={styles.picture} />
      <View style={styles.texts}>
        <Text style={styles.light}>{`${regularPrice}${sellingPrice}`}</Text>
        {benefit ? <Text style={styles.lightBold}>{`${andYouGet}${currency}${benefit}${discountType}`}</Text> : null}
        {subscriptionPrice ? (
          <GoldGradient style={styles.pill}>
            <Text style={styles.pillText}>{`${currency}${subscriptionPrice}`}</Text>
          </GoldGradient>
        ) : null}
      </View>
    </View>
  );
}

function PlansContent({ product }: { product?: SubscriptionBenefitProduct }) {
  const paddingBottom = useBottomInset() + ScreenSpacing.DEFAULT;
  const { offersImage } = useSubscriptionAssets();
  const isMember = useIsActiveSubscriber();
  return (
    <OrvaneGradient style={[styles.plans, { paddingBottom }]}>
      {product && <Benefit product={product} />}
      <DynamicHeightImage source={{ uri: offersImage }} fallbackAspectRatio={3.15} />
      {!isMember && <SubscriptionPlanList onAdded={closeMembershipSheet} />}
    </OrvaneGradient>
  );
}

function StatusContent() {
  const paddingBottom = useBottomInset() + ScreenSpacing.DEFAULT;
  const { sheetHeader } = useSubscriptionAssets();
  const { enjoyBenefits } = useSubscriptionLabels();
  const currency = useCurrency();
  const savings = Number(useVipSavingsAmount()) || 0;
  const [membership] = useActiveSubscriptions();
  const { totalDays, remainingDays } = useVipExpiryInfo();
  const { subscriptionState } = useSubscriptionState();
  const elapsed = totalDays ? Math.round(((totalDays - (remainingDays ?? 0)) / totalDays) * 100) : 0;
  return (
    <View style={{ paddingBottom }}>
      <DynamicHeightImage source={{ uri: sheetHeader }} fallbackAspectRatio={2.273} />
      <View style={styles.status}>
        <View style={styles.row}>
          <Text accessibilityRole="header" style={styles.heading}>
            Membership Status
          </Text>
          <GoldGradient style={styles.pill}>
            <Text style={styles.pillText}>Active</Text>
          </GoldGradient>
        </View>
        <View style={styles.row}>
          <Text style={styles.text}>Valid Until</Text>
          <Text style={styles.text}>{membership?.end_at ? dayjs(membership.end_at).format('MMM D, YYYY') : ''}</Text>
        </View>
        <View style={styles.track}>
          <View style={[styles.fill, { width: `${Math.min(100, Math.max(0, elapsed))}%` }]} />
        </View>
        <View style={styles.savings}>
          {savings > 0 && <Text style={styles.amount}>{`${currency}${savings}`}</Text>}
          <Text style={styles.text}>{savings > 0 ? 'saved with your membership' : enjoyBenefits}</Text>
        </View>
      </View>
      {subscriptionState === SubscriptionState.Extend && (
        <OrvaneGradient style={styles.plans}>
          <Text style={styles.lightBold}>Extend Your Plan</Text>
          <SubscriptionPlanList mode="renew" onAdded={closeMembershipSheet} />
        </OrvaneGradient>
      )}
    </View>
  );
}

/** The sheets of the membership and the word that a plan is in the cart; once, above all screens. */
export function MembershipSheets() {
  const sheet = useMembershipSheet();
  return (
    <>
      <AppSheet isOpen={sheet !== null} onClose={closeMembershipSheet}>
        {sheet?.kind === 'plans' && <PlansContent product={sheet.product} />}
        {sheet?.kind === 'status' && <StatusContent />}
      </AppSheet>
      <SubscriptionPlanAddedPopup />
    </>
  );
}

const styles = StyleSheet.create({
  plans: { gap: 16, padding: 20 },
  benefit: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  picture: { width: 96, height: 72, borderRadius: 8 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 4 },
  light: { ...typography.body.default, color: colors.neutral.white },
  lightBold: { ...typography.title.bold, color: colors.neutral.white },
  pill: { paddingVertical: 2, paddingHorizontal: 12, borderRadius: 12 },
  pillText: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.subscription.text_on_gold },
  status: { gap: 12, padding: ScreenSpacing.DEFAULT },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  heading: { ...typography.title.bold, fontSize: 18 },
  text: { ...typography.body.default, textAlign: 'center' },
  track: { height: 11, borderRadius: 8, overflow: 'hidden', backgroundColor: colors.gray.light },
  fill: { height: 11, borderRadius: 8, backgroundColor: colors.subscription.brand },
  savings: { alignItems: 'center', padding: 16, borderRadius: 16, backgroundColor: colors.vip.cart_background },
  amount: { ...typography.heading.default, fontSize: 28, lineHeight: 34, color: colors.subscription.brand },
});
