import { StyleSheet, View } from 'react-native';

import { FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useBottomSheetNavigationRestore } from '@/design-system/bottom-sheet-restore';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { Image } from '@/design-system/image';
import { useCurrency } from '@/state/app-init';
import { closeMembershipSheet, reopenMembershipSheet, useMembershipSheet, type SubscriptionBenefitProduct } from '@/state/membership-sheet';
import { useIsActiveSubscriber, useIsEligibleForSubscriptionBenefit } from '@/state/subscription';
import { useSubscriptionAssets } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

import { GoldGradient, OrvaneGradient } from './gradients';
import { MembershipPage } from './membership-page';
import { SubscriptionPlanAddedPopup } from './plan-added-popup';
import { SubscriptionPlanList } from './plan-list';
import { StatusContent } from './status-content';
import { TermsLink } from './terms-link';

/** What a product costs everybody, and what a member has of it. */
function Benefit({ product }: { product: SubscriptionBenefitProduct }) {
  const currency = useCurrency();
  const { regularPrice, andYouGet, discountType } = useSubscriptionLabels();
  const isUnlocked = useIsEligibleForSubscriptionBenefit();
  const { medium_image, sellingPrice, subscriptionPrice, benefit } = product;
  return (
    <View style={styles.benefit}>
      <Image source={{ uri: medium_image }} contentFit="cover" style={styles.picture} />
      <View style={styles.texts}>
        <Text style={styles.gold}>{`${regularPrice}${sellingPrice}`}</Text>
        {benefit ? <Text style={styles.gold}>{`${andYouGet}${currency}${benefit}${discountType}`}</Text> : null}
        {subscriptionPrice ? (
          <GoldGradient style={styles.pill}>
            <Text style={styles.pillText}>{`${currency}${subscriptionPrice}`}</Text>
            {!isUnlocked && <Icon name="lock-closed" size={14} color={colors.subscription.brand} />}
          </GoldGradient>
        ) : null}
      </View>
    </View>
  );
}

function PlansContent({ product, onEnd }: { product?: SubscriptionBenefitProduct; onEnd: () => void }) {
  const paddingBottom = useBottomInset() + ScreenSpacing.DEFAULT;
  const { offersImage } = useSubscriptionAssets();
  const { termsApply } = useSubscriptionLabels();
  const isMember = useIsActiveSubscriber();
  return (
    <OrvaneGradient style={[styles.plans, { paddingBottom }]}>
      {product && <Benefit product={product} />}
      <DynamicHeightImage source={{ uri: offersImage }} fallbackAspectRatio={3.15} />
      {!isMember && <SubscriptionPlanList onEnd={onEnd} />}
      {!product && <TermsLink title={termsApply} testID="termsPopup" />}
    </OrvaneGradient>
  );
}

function MembershipContent({ onAdded }: { onAdded: () => void }) {
  const paddingBottom = useBottomInset() + ScreenSpacing.DEFAULT;
  return (
    <OrvaneGradient style={[styles.membership, { paddingBottom }]}>
      <MembershipPage onAdded={onAdded} />
    </OrvaneGradient>
  );
}

/** The sheets of the membership and the word that a plan is in the cart; once, above all screens. */
export function MembershipSheets() {
  const sheet = useMembershipSheet();
  const { handleManualClose } = useBottomSheetNavigationRestore({
    type: 'membership',
    isOpen: sheet !== null,
    data: sheet,
    openBottomSheet: reopenMembershipSheet,
    closeBottomSheet: closeMembershipSheet,
  });
  const isDark = sheet?.kind !== 'status';
  return (
    <>
      <AppSheet isOpen={sheet !== null} onClose={handleManualClose} backgroundColor={isDark ? colors.subscription.background_dark : undefined}>
        {sheet?.kind === 'plans' && <PlansContent product={sheet.product} onEnd={handleManualClose} />}
        {sheet?.kind === 'status' && <StatusContent onEnd={handleManualClose} />}
        {sheet?.kind === 'membership' && <MembershipContent onAdded={handleManualClose} />}
      </AppSheet>
      <SubscriptionPlanAddedPopup />
    </>
  );
}

const styles = StyleSheet.create({
  plans: { gap: 16, padding: 20 },
  membership: { minHeight: 480, paddingTop: 24 },
  benefit: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  picture: { width: 120, height: 80, borderRadius: 8 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 4 },
  gold: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.subscription.gold },
  pill: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingVertical: 4, paddingHorizontal: 12, borderRadius: 14 },
  pillText: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.subscription.text_on_gold },
});
